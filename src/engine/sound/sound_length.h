// How long a sound lasts, read from its own bytes: by that the client knows when it ends, with a sound card
// or without. Nothing for what is no sound.
#pragma once

namespace lumora {

std::optional<double> sound_length(std::string_view bytes);

}  // namespace lumora
