#include "widgets/dormant/qr_node.h"

#include "engine/drawing/bitmap.h"
#include "engine/scene/image.h"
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
        for (int y = -4; y < side + 4; ++y)
            for (int x = -4; x < side + 4; ++x) {
                const bool dark = seen.pixels[middle(y) * seen.width + middle(x)] == color{0, 0, 0};
                if (std::min(x, y) >= 0 && std::max(x, y) < side)
                    rows[y].push_back(dark);
                else
                    EXPECT_FALSE(dark) << file << " " << x << "," << y;
            }
        return rows;
    }
};

// A transposed code looks right and reads wrong. Above the lower left finder one module is always dark, and
// in this text the one that mirrors it is light.
TEST_F(qr_codes, stand_upright) {
    const auto rows = encode_qr(link);
    EXPECT_TRUE(rows[rows.size() - 8][8]);
    EXPECT_FALSE(rows[8][rows.size() - 8]);
}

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
