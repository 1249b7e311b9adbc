// The center server: it pushes, and listens.
#include "stand_in/hall.h"

namespace lumora {

void serve_center(stand_in_hall& hall) {
    hall.center.receive("/client/", [&hall](const std::shared_ptr<socket_guest>& guest) {
        guest->on_text = [&hall](const std::string& frame) {
            hall.told_to_center.push_back(nlohmann::json::parse(frame));
        };
    });
}

}  // namespace lumora
