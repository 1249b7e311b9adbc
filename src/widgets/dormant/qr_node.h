// A text as a QR code that fills the node's width, light border included, so that it can be scanned on any
// ground.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

class image;

class QRDrawNode final : public node {
public:
    // A new node has no width: what it is to show needs a size, and its text again.
    static std::unique_ptr<QRDrawNode> createQRDrawNode(const std::string& text = {});
    // The code as a small picture in the writable folder. Its name there; empty when it can't be written.
    static std::string createQRPng(const std::string& text = {});

    // Drawn for the width that the node has now. A text that is too long for a code is logged and leaves it
    // blank.
    void setQRString(const std::string& text);
    const std::string& getQRString() const { return mQRString; }

    // What the node shows as a picture of its own, a pixel a unit. The node is left with its centre on its
    // position, in the middle of a square of its width.
    std::unique_ptr<image> cloneQRSprite();

    void draw(canvas& on) override;

private:
    std::string mQRString;
    std::vector<rect> dark;  // modules side by side in a row are one
    float side = 0;
};

// The modules of a code, row by row from the top; empty when the text doesn't fit into any.
std::vector<std::vector<bool>> encode_qr(const std::string& text);

}  // namespace lumora
