// The center server: it pushes, and listens.
#include "stand_in/clubs/clubs.h"

namespace lumora {

void serve_center(stand_in_hall& hall) {
    hall.center.receive("/client/", [&hall](const std::shared_ptr<socket_guest>& guest) {
        guest->on_text = [&hall, from = std::weak_ptr(guest)](const std::string& frame) {
            hall.told_to_center.push_back(nlohmann::json::parse(frame));
            hear_of_visit(hall, from, hall.told_to_center.back());
        };
    });
}

}  // namespace lumora
