"""The friends' circles: tables seen from above, what their lobby can do, and the marks in their lists."""
from kit.colours import BROWN, CREAM, GOLD, GOLD_LIGHT, INK, JADE, JADE_EDGE, LOST, MAT, RED, SAND, SAND_EDGE
from kit.draw import circle, group, line, path, rect, shadow, text
from kit.people import head
from kit.signs import sign
from kit.things import picture
from theme.buttons import EDGE

# Where heads sit around the table, by how many play; names stand below them.
SEATS = {2: ((44, 92), (246, 92)), 3: ((44, 62), (246, 62), (145, 172)),
         4: ((44, 46), (246, 46), (44, 146), (246, 146))}


def pictures():
    yield from tables()
    yield from buttons()
    yield from empty()
    yield from marks()


def tables():
    for players, seats in SEATS.items():
        top = 96 if players != 3 else 76
        felt = (rect(83, top - 46, 124, 106, 30, "#0A2C35", fill_opacity=0.2) +
                rect(83, top - 50, 124, 100, 30, "#A8693B") +
                rect(90, top - 43, 110, 86, 24, JADE_EDGE) + rect(90, top - 43, 110, 82, 24, MAT))
        chairs = "".join(circle(x, y + 4, 31, "#0A2C35", fill_opacity=0.2) + circle(x, y, 31, CREAM) +
                         circle(x, y, 26.5, "#8DB8B0") +
                         line(f"M{x - 9} {y}H{x + 9}M{x} {y - 9}V{y + 9}", CREAM, 4, stroke_opacity=0.75)
                         for x, y in seats)
        yield picture(f"club_item_node{players}.png", 290, 230, felt + chairs)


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
                  text(142, 32.5, "微信邀请", 28, CREAM, 800))
    yield picture("club_bt_search.png", 56, 56, circle(28, 28, 26, JADE) + sign("search", 28, 28, 0.66))


def empty():
    """Two large cards for who has no circle yet."""
    house = (path("M-70 10L0 -56L70 10Z", RED, stroke=RED, stroke_width=14, stroke_linejoin="round") +
             rect(-54, 8, 108, 84, 8, CREAM) +
             rect(-16, 40, 32, 52, 6, JADE_EDGE) + rect(24, 26, 20, 20, 4, GOLD_LIGHT) +
             rect(-44, 26, 20, 20, 4, GOLD_LIGHT))
    door = (rect(-60, -58, 120, 150, 14, "#A8693B") + rect(-48, -46, 96, 138, 8, "#FFE9A8") +
            path("M-48 -46L-4 -26V104L-48 92Z", RED) +
            circle(-14, 36, 5, GOLD_LIGHT))
    builders = head("boy", -78, 92, 30, CREAM, 5) + head("gran", 78, 92, 30, CREAM, 5)
    guests = head("qing", 10, 84, 30, CREAM, 5) + head("uncle", 76, 92, 30, CREAM, 5)
    for name, fill, colours, title, words, shown in (
            ("create", "url(#gold)", (BROWN, "#5F4118"), "创建亲友圈", "自己当圈主，叫上牌友", house + builders),
            ("join", "url(#jade)", (CREAM, "#DCEFE5"), "加入亲友圈", "输入圈号，熟人一桌", door + guests)):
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
