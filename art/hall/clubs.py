"""The friends' circles: tables seen from above, what their lobby can do, and the marks in their lists."""
from hall.ways import friends_table
from kit.colours import (BROWN, CREAM, CREAM_SIDE, GOLD, GOLD_LIGHT, INK, JADE, JADE_EDGE, JADE_LIGHT, LOST, RED,
                         RED_EDGE, SAND, SAND_EDGE, SHADOW)
from kit.draw import circle, ellipse, group, line, path, rect, shadow, text
from kit.people import head
from kit.signs import sign
from kit.things import picture
from theme.buttons import EDGE

# The corners of a table where heads sit, by how many play; names stand above and below them.
CORNERS = ((44, 62), (246, 62), (44, 122), (246, 122))
SEATS = {2: (CORNERS[0], CORNERS[3]), 3: CORNERS[:3], 4: CORNERS}


def pictures():
    yield from tables()
    yield from buttons()
    yield from empty()
    yield from marks()


def tables():
    """Each on a card of 290 x 204, whose foot carries the rule."""
    card = (rect(0, 4, 290, 204, 24, SHADOW, fill_opacity=0.12) + rect(0, 0, 290, 204, 24, CREAM) +
            path("M0 176H290V180A24 24 0 0 1 266 204H24A24 24 0 0 1 0 180Z", CREAM_SIDE))
    felt = (rect(78, 42, 134, 103, 28, JADE_EDGE) + rect(78, 42, 134, 98, 28, JADE_LIGHT) +
            rect(84, 48, 122, 86, 23, JADE))
    for players, seats in SEATS.items():
        chairs = "".join(circle(x, y, 27, SAND) + line(f"M{x - 9} {y}H{x + 9}M{x} {y - 9}V{y + 9}", SAND_EDGE, 4)
                         for x, y in seats)
        yield picture(f"club_item_node{players}.png", 290, 208, card + felt + chairs)


def buttons():
    for name, which in {"set": "edit", "del": "delete"}.items():
        yield picture(f"club_btn_floor_{name}.png", 56, 56, circle(28, 28, 26, INK, fill_opacity=0.86) +
                      sign(which, 28, 28, 0.64))
    yield picture("club_btn_floor_refresh.png", 96, 96, circle(48, 51, 36, INK, fill_opacity=0.25) +
                  circle(48, 47, 36, CREAM) +
                  sign("refresh", 48, 47, 0.88, JADE, JADE))
    for name, which, words in (("club_gl", "settings", "管理"), ("record", "records", "战绩"), ("player", "members", "成员"),
                               ("yaoqing", "invite", "邀请")):
        yield picture(f"club_bt_{name}.png", 76, 80, sign(which, 38, 27, 0.94) + text(38, 65, words, 21, CREAM, 500))
    yield picture("club_bt_quck_invite.png", 228, 72, rect(0, EDGE, 228, 66, 33, JADE_EDGE) +
                  rect(0, 0, 228, 66, 33, "url(#jade)") +
                  text(150, 32.5, "微信邀请", 26, CREAM, 800))
    yield picture("club_bt_search.png", 56, 56, circle(28, 28, 26, JADE) + sign("search", 28, 28, 0.66))


def tea_house():
    """Where a circle meets, from its ridge 60 above to its step 98 below."""
    roof = (path("M-96 8C-72 4 -54 -14 -46 -46H46C54 -14 72 4 96 8C92 18 84 22 74 22H-74C-84 22 -92 18 -96 8Z", RED) +
            line("M-26 -40L-38 18M0 -40V18M26 -40L38 18", RED_EDGE, 3) + rect(-54, -58, 108, 14, 7, RED_EDGE))
    door = "".join(rect(x, 50, 21, 42, 3, JADE_EDGE) + rect(x + 5, 55, 11, 18, 2, GOLD_LIGHT) for x in (-22, 1))
    sign_ = rect(-26, 25, 52, 20, 5, JADE_EDGE) + text(0, 34.5, "茶馆", 15, CREAM, 900)
    lanterns = "".join(line(f"M{x} 20V28", RED_EDGE, 2.4) + ellipse(x, 39, 10, 12, RED) +
                       rect(x - 5, 26, 10, 4, 1.5, GOLD) + rect(x - 5, 48, 10, 4, 1.5, GOLD) for x in (-43, 43))
    return rect(-60, 20, 120, 74, 3, CREAM) + door + sign_ + lanterns + roof + rect(-72, 90, 144, 9, 4, SAND_EDGE)


def empty():
    """For a circle without tables, and two large cards for who has no circle yet."""
    yield picture("club_tea_house.png", 240, 200, rect(0, 0, 240, 200, 24, SAND) + group(tea_house(), 120, 80))
    founders = tea_house() + head("boy", -82, 86, 28, CREAM, 5) + head("gran", 82, 86, 28, CREAM, 5)
    table = friends_table(0, 24, 1.44, ("gran", "uncle", "boy", None))
    for name, fill, colours, title, words, shown in (
            ("create", "url(#gold)", (BROWN, "#5F4118"), "创建亲友圈", "自己当圈主，叫上牌友", founders),
            ("join", "url(#jade)", (CREAM, "#DCEFE5"), "加入亲友圈", "输入圈ID，熟人一桌", table)):
        card = shadow(0, 0, 360, 380, 32) + rect(0, 0, 360, 380, 32, fill) + group(shown, 180, 116, 1.06)
        words_ = text(180, 290, title, 42, colours[0], 900) + text(180, 334, words, 22, colours[1])
        yield picture(f"club_empty_btn_{name}.png", 380, 404, group(card + words_, 10, 6))


def marks():
    yield picture("club_im_club_select.png", 64, 32, rect(0, 1, 64, 30, 15, JADE) +
                  text(32, 15.5, "当前", 20, CREAM, 700))
    yield picture("club_img_my_create.png", 84, 32, rect(0, 1, 84, 30, 15, SAND) +
                  text(42, 15.5, "我创建的", 18, BROWN, 700))
    yield picture("club_im_point.png", 16, 16, circle(8, 8, 7.5, CREAM) + circle(8, 8, 5.5, LOST))
    yield picture("club_im_tip_me.png", 44, 44, path("M0 18A18 18 0 0 1 18 0H44L0 44Z", JADE) +
                  text(15, 15, "我", 19, CREAM, 900))
    yield picture("club_bt_new_tips.png", 48, 26, rect(0, 0, 48, 26, 13, RED) + text(24, 12.5, "新", 18, CREAM, 700))
    yield picture("club_fun_point1.png", 20, 20, circle(10, 10, 8, GOLD))
    yield picture("club_fun_point2.png", 20, 20, circle(10, 10, 6.5, SAND_EDGE))
