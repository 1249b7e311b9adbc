#include "widgets/dormant/qr_node.h"

#include "engine/drawing/bitmap.h"
#include "engine/scene/picture.h"
#include "engine/system/files.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

struct qr_codes : with_engine {
    const std::string link = "https://hall.test/club?id=600001";

    // As a scanner would: the middle of each module, within a light border of four.
    std::vector<std::vector<bool>> scanned(const std::string& file) const {
        const bitmap seen = decode_picture(read_whole((folder / file).string()).value());
        const int side = int(encode_qr(link).size());
        const auto middle = [&](int module) { return (2 * module + 9) * seen.width / (2 * (side + 8)); };
        std::vector<std::vector<bool>> rows(side);
        for (int y = 0; y < side; ++y)
            for (int x = 0; x < side; ++x)
                rows[y].push_back(seen.pixels[middle(y) * seen.width + middle(x)].r < 128);
        return rows;
    }
};

TEST_F(qr_codes, can_be_read_from_their_file_and_from_their_sprite) {
    ASSERT_EQ(QRDrawNode::createQRPng(link), "qrCode.png");
    EXPECT_EQ(scanned("qrCode.png"), encode_qr(link));

    const auto code = QRDrawNode::createQRDrawNode(link);
    EXPECT_EQ(code->cloneQRSprite()->size(), extent{}) << "it has no width yet";
    code->set_size({200, 200});
    code->setQRString(code->getQRString());
    node sheet;
    sheet.adopt(code->cloneQRSprite()).set_position({100, 100});
    ASSERT_TRUE(the_screen().draw_to_file(sheet, {200, 200}, folder / "sprite.png"));
    EXPECT_EQ(scanned("sprite.png"), encode_qr(link));
}

}  // namespace
}  // namespace lumora
