// Players' heads in the pictures of one view. Addresses and files may still be on their way; each head shows
// once it is there, and at once when it is there already. Owned by the view.
#pragma once

#include "engine/scene/image.h"

namespace lumora {

class portraits {
public:
    explicit portraits(node& owner) : owner(owner) {}

    // The usual head until the player's own is there, both cut round. Another player may take the
    // picture.
    void show(image& head, int user);

    // Asks for a head alone; ui_notify_headimg_download_success brings it, now or later.
    void request(int user);

    void uninit() { hears = false; }  // the owner hears nothing any more

private:
    void listen();

    node& owner;
    std::vector<std::pair<handle<image>, int>> shown;  // and whose they are
    std::set<int> load_head_uid_list;                  // whose address isn't known yet
    bool hears = false;
};

// The picture cut round, in its ring, fitted into the place of another node. Null without a picture.
node* api_create_circle_ImageView(const std::string& picture, node& place, node* parent);

}  // namespace lumora
