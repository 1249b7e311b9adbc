// A text as a QR code that fills the node's width, light border included, so that it can be scanned on any
// ground.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

class QRDrawNode final : public node {
public:
    // Drawn for the width that the node has now. A text that is too long for a code is logged and leaves it
    // blank.
    void setQRString(const std::string& text);
    const std::string& getQRString() const { return mQRString; }

    void draw(canvas& on) override;

private:
    std::string mQRString;
    std::vector<rect> dark;  // modules side by side in a row are one
    float side = 0;
};

// The modules of a code, row by row from the top; empty when the text doesn't fit into any.
std::vector<std::vector<bool>> encode_qr(const std::string& text);

}  // namespace lumora
