// The seat that the player himself has.
#pragma once

namespace lumora {

bool in_trusteeship();  // the server plays for him until he cancels it

}  // namespace lumora
