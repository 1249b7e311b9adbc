/*
 * Climbs to the top of the node tree before looking, so that a club view on another branch is
 * found too.
 */
#include "club/open_club.h"

#include "club/lobby/club_view.h"

namespace lumora {

void open_club_view(node& root) {
    node* scene = &root;
    while (scene->parent()) scene = scene->parent();
    if (!scene->find<club_view>(club_view::class_name)) open<club_view>(root);
}

}  // namespace lumora
