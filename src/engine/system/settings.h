// The small values that outlive a restart, each under a text key. A value is safe on return from the call
// that stores it, even if the process is killed right after. Owned by the engine; everybody reaches it by
// settings().
#pragma once

namespace lumora {

class setting_store {
public:
    // The file is made with the first value, for its user alone.
    explicit setting_store(std::filesystem::path file);
    ~setting_store();
    setting_store(const setting_store&) = delete;

    // A missing key reads as zero, false or empty. Whatever kind was stored, each of them reads it: the
    // integer 1 is also the text "1", the number 1.0 and true.
    std::int64_t integer(const std::string& key) const;
    double number(const std::string& key) const;
    bool flag(const std::string& key) const;
    std::string text(const std::string& key) const;
    bool has(const std::string& key) const;

    void set_integer(const std::string& key, std::int64_t value);
    void set_number(const std::string& key, double value);
    void set_flag(const std::string& key, bool value);
    void set_text(const std::string& key, std::string value);

    // Stores these texts in one step, and leaves no earlier value of any key on the disk.
    void overwrite(const std::map<std::string, std::string>& texts);

    // Forgets all values but those of these keys, in one step: the file never lacks one of them.
    void clear(const std::set<std::string>& but = {});

private:
    void load();
    void take_in_others();
    void store(const std::string& key, std::string value);
    bool append(const std::string& record);
    bool rewrite();
    const std::string& stored(const std::string& key) const;

    std::filesystem::path file;
    bool complete = true;  // the file holds all values
    std::unordered_map<std::string, std::string> values;
};

setting_store& settings();

}  // namespace lumora
