/*
 * Turns the text of a visit into numbered lines of words. words_of splits one line; read_script
 * counts the lines, puts the number into an error and drops those without words; read_script_file
 * adds the file's name and puts the lines of a part where its include stood. Input that can't be
 * read or split ends in std::invalid_argument.
 */
#include "visit/script.h"

#include <fstream>
#include <iostream>

namespace lumora {

namespace {

std::vector<script_word> words_of(std::string_view line) {
    std::vector<script_word> words;
    for (std::size_t at = 0; at < line.size();) {
        if (line[at] == ' ' || line[at] == '\t') {
            ++at;
        } else if (line[at] == '#') {
            break;
        } else if (line[at] == '"' || line[at] == '\'') {
            // The same kind of quote must close it, so '{"a": 1}' is one word and keeps its double
            // quotes.
            const std::size_t end = line.find(line[at], at + 1);
            if (end == line.npos) throw std::invalid_argument("a quote is left open");
            words.push_back({std::string(line.substr(at + 1, end - at - 1)), true});
            at = end + 1;
        } else {
            // Quotes and # count at the start of a word alone: a#b and it's stay bare words.
            const std::size_t end = std::min(line.find_first_of(" \t", at), line.size());
            words.push_back({std::string(line.substr(at, end - at))});
            at = end;
        }
    }
    return words;
}

std::string read_all(const std::filesystem::path& path) {
    std::ifstream file(path);
    // The name "-" need not open as a file, since standard input is read in its place.
    if (!file && path != "-") throw std::invalid_argument("can't read " + path.string());
    std::ostringstream text;
    text << (path == "-" ? std::cin : file).rdbuf();
    return text.str();
}

}  // namespace

std::vector<script_line> read_script(std::string_view text) {
    std::vector<script_line> script;
    std::istringstream lines{std::string(text)};
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        // Blank lines and remarks count too, so the number agrees with an editor's.
        ++number;
        try {
            if (auto words = words_of(line); !words.empty())
                script.push_back({number, line, std::move(words)});
        } catch (const std::exception& wrong) {
            throw std::invalid_argument("line " + std::to_string(number) + ": " + wrong.what());
        }
    }
    return script;
}

std::vector<script_line> read_script_file(const std::filesystem::path& file) {
    std::vector<script_line> script;
    for (script_line& line : read_script(read_all(file))) {
        line.file = file.string();
        // words[0] exists because read_script keeps no line without words. A part's own includes
        // are looked for beside that part.
        if (line.words[0].text == "include" && line.words.size() == 2)
            std::ranges::move(read_script_file(file.parent_path() / (line.words[1].text + ".part")),
                              std::back_inserter(script));
        else
            script.push_back(std::move(line));
    }
    return script;
}

}  // namespace lumora
