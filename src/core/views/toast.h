// Short words that rise over the running scene and fade: "房号已复制". Each new one pushes the older ones up.
#pragma once

namespace lumora {

// A text that is still shown is not shown twice.
void show_finish_tip(const std::string& text, double seconds = 1.5);

void drop_finish_tips();  // before a picture of the screen is taken

}  // namespace lumora
