#include "activities/install.h"

#include "activities/share_document.h"

namespace lumora {

void install_activities(module_hooks&) { enter_share_document_route(); }

}  // namespace lumora
