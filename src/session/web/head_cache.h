// Where players' pictures are to be had. Screens know only ids; the addresses are asked for in small batches,
// and each is told once to all who wait. Lives as long as the client, as `HeadCacheMgr`.
#pragma once

#include "engine/system/clock.h"
#include "session/events.h"

namespace lumora {

class head_cache {
public:
    head_cache();
    ~head_cache();

    // Asks for the address when it isn't known; whether ui_notify_update_new_head_url will tell it.
    bool await_address(int user);
    std::string getHeadUrlByID(int user);  // empty until known
    void setHeadDataSuc(int user, const std::string& url);
    std::string at_hand(int user);  // the file that was shown last; empty before, and once it is gone

    // The screen has changed: what is on its way may be asked for again, and what was refused. After a
    // log-out nobody waits for any of it.
    void clearAllRequestIng();

    // Addresses whose pictures came and can't be shown. Each row with such a player would fetch them anew.
    std::set<std::string> refused;

private:
    struct head_data {
        std::string head_url, file;
        bool hasLoading = false;  // the address is known
        int requestNum = 0;
        bool requestIng = false;  // on its way
    };

    void checkDelayRequest();
    void checkRequestHeadList();
    void hear(const http_response& answer);

    std::map<int, head_data> head_datas;
    std::map<int, double> need_request_list;  // and when each was last wanted
    frame_clock::handle batch = 0;
    subscription answers, arrivals;
};

inline head_cache* HeadCacheMgr = nullptr;

// Makes sure that the picture lies in the folder for heads, and tells where by
// ui_notify_headimg_download_success; a player without an address has the common one.
void download_headimg(int user, const std::string& url);

}  // namespace lumora
