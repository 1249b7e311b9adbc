// Base of the data objects that fetch one zip archive and unpack it beside itself: the older updater and a
// game's package. What has come of a download that was cut off stays, and the next goes on from there.
// Nothing that is unpacked is run or searched for.
#pragma once

#include "core/app/data.h"
#include "host/device/lifeline.h"

namespace lumora {

inline constexpr const char* unpacking_text = "下载完成,正在解压文件,请稍等....";

class archive_data : public data {
public:
    ~archive_data() override;
    void uninit() override;

    // The prefix and the address's last part. Empty for an address that climbs out of its folder, or doesn't
    // end in a name with an extension.
    std::string get_file_name(const std::string& url) const;
    void removeDownloadFile(const std::string& url) const;  // whole or in part

protected:
    // The folder lies in the writable one.
    explicit archive_data(std::filesystem::path folder, std::string prefix = {});

    // The host carries one download at a time: another's that is still under way has failed by this.
    void fetch(const std::string& url);

    virtual void progressed(int percent) = 0;  // of the download, and from 0 again of the unpacking
    virtual void downloaded() = 0;
    virtual void download_failed() = 0;
    virtual void unpacked() = 0;    // the archive is gone; may end the object
    virtual void start_over() = 0;  // it was broken and is gone, and the player has been told

    lifeline life;  // ends with uninit()

private:
    void unpack(const std::string& url);
    void hang_up();
    std::function<void(double)> progress_report();

    std::filesystem::path folder;
    std::string prefix;

    static inline archive_data* downloading = nullptr;
};

}  // namespace lumora
