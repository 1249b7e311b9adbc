// The client's exchanges with the web API and with those who keep pictures. Each answer is an event that
// carries the id its request was started under; everybody hears all of them.
#pragma once

#include "core/app/notify_center.h"

namespace lumora {

// One event comes for each request, but none for an address that isn't of the web, nor for an answer of no
// bytes. After a time-out its text is empty, and no late answer follows.
void http_request(http_event request);

// By requests of this id the server books something, though they are GETs: none is repeated when its connection
// ends without an answer. POSTs never are.
void never_repeat(const std::string& event_name);

// The downloads below store a picture that is complete and can be decoded, or nothing at all. When their time
// is over, that is told like the time-out of any other request, and nothing else is.

void http_download_request(head_download request);  // ui_notify_headimg_download_success, or no word

struct picture_download {
    std::string event_name;
    std::string url;
    std::filesystem::path save_to;
    double timeout = 10;
};

// A picture to share, with the words that go with it: `title`, `content`, `app_url` and `img_path`, which is
// empty in the failure.
void http_share_download_request(picture_download request, std::string title, std::string content,
                                 std::string app_url);
// `img_path`. The failure lists "下载失败", or is empty where the picture came and could not be written.
void http_download_imcode_request(picture_download request);
// `img_path` and `product_id`.
void http_download_im_withid_request(picture_download request, int product_id);

}  // namespace lumora
