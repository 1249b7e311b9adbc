// Texts that are too faint to read, measured in the pixels of a saved picture. Words that are part of a
// drawing are beyond it.
#pragma once

namespace lumora {

class node;

// "A has a contrast of 2.4", for each that stays below 3. The picture must be that of the scene as it stands.
std::vector<std::string> find_faint(const node& scene, const std::filesystem::path& picture);

}  // namespace lumora
