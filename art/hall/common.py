"""What several screens of the hall share: treasures, marks, switches, heads, digits, and the buttons of the login."""
from kit.colours import (BROWN, CREAM, CREAM_SIDE, FIELD_LINE, INK, JADE, LIGHT, RED, SAND, SAND_EDGE, SEA,
                         SHADOW)
from kit.draw import circle, ellipse, frame, glow, gradient, group, line, path, rect, ring, shadow, text
from kit.harbour import boat
from kit.signs import sign
from kit.things import picture
from kit.treasures import coin, coin_pile, room_card, ticket
from theme.buttons import EDGE, RANKS

LOAD = "common/load_img/"
LIGHT_RAYS = (gradient("ray", "#FBD06B00", (0.3, "#FBD06B18"), (0.6, "#FBD06B58"), "#FBD06BE0") +
              glow("halo", "#FFF3C9C0", "#FFF3C900"))


def pictures():
    yield from blanks()
    yield from treasures()
    yield from marks()
    yield from heads()
    yield from launch()
    yield from login()


def blanks():
    """Two sheets are loaded though nobody asks for anything in them."""
    for sheet in "common/sprite_frame/join_room", "common/game_old/common/resources/resources":
        yield picture("img_blank.png", 6, 6, "", sheet=sheet)


def treasures():
    yield picture("fly_icon_fk.png", 48, 48, room_card(24, 24, 44))
    yield picture("fly_icon_coin.png", 48, 48, coin(24, 23, 20.5))
    yield picture("fly_icon_hb.png", 48, 48, ticket(24, 23, 45))
    yield picture("hall_mail_im_fk.png", 140, 140, room_card(84, 60, 92, 12) + room_card(66, 80, 104, -6))
    yield picture("hall_mail_im_coin.png", 140, 140, coin_heap())
    yield picture("im_ticket.png", 140, 140, ticket(82, 46, 100, -8) + ticket(60, 88, 106, -8))
    rays = "".join(group(path("M0 0L-17 -175H17Z", "url(#ray)"), 175, 175, 1, 30 * turn) for turn in range(12))
    yield picture("hall_hb_light.png", 350, 350, circle(175, 175, 110, "url(#halo)") + rays, LIGHT_RAYS)


def coin_heap():
    return (coin_pile(40, 112, 3, 56) + coin_pile(100, 116, 4, 60) + coin_pile(70, 112, 3, 60) + coin(70, 62, 38) +
            coin_pile(68, 124, 2, 56))


def marks():
    yield picture("c2_small_red_point.png", 20, 20, circle(10, 10, 9, CREAM) + circle(10, 10, 7, RED))
    yield picture("club_redpoint.png", 30, 30, circle(15, 15, 15, CREAM) + circle(15, 15, 12.5, RED))
    yield picture("hall_bangding.png", 36, 36, circle(18, 18, 17, JADE) +
                  line("M10 18.5L16 24.500L26.500 12.500", CREAM, 4.6))
    for name, on in (("c2_open.png", True), ("c2_close.png", False)):
        yield picture(name, 110, 46, switch(on))
    yield picture("hall_plus_btn.png", 44, 44, circle(22, 22, 17, JADE) + line("M15 22H29M22 15V29", CREAM, 3.6))
    yield picture("invite_img_add.png", 90, 90, circle(45, 45, 41, CREAM, fill_opacity=0.16) +
                  ring(45, 45, 41, SAND, 3.5, stroke_dasharray="10.5 7.6", stroke_linecap="round") +
                  line("M45 31V59M31 45H59", SAND, 5.5))
    yield picture("hall_board.png", 320, 76, group(shadow(0, 0, 300, 56, 28) + rect(0, 0, 300, 56, 28) +
                                                   sign("sound", 32, 28, 0.62, JADE, JADE), 10, 6))
    yield picture("hall_rank_arrow.png", 24, 16, path("M4 3H20L12 13Z", JADE, stroke=JADE, stroke_width=3,
                                                      stroke_linejoin="round"))
    yield picture("shop_pay_wechat.png", 60, 60, wechat(30, 30))
    yield picture("shop_pay_alipay.png", 60, 60, rect(3, 3, 54, 54, 14, "#2F7EC7") +
                  text(30, 29.5, "支", 36, "#FFF", 900))
    yield picture("c_close.png", 40, 40, frame(3, 3, 34, 34, 10, FIELD_LINE, 3) + rect(6, 6, 28, 28, 7, "#FFF"))
    yield picture("c_open.png", 40, 40, rect(3, 3, 34, 34, 10, JADE) + line("M12 20.5L18 27L28.5 13.5", CREAM, 4.6))
    yield picture("create_help_btn.png", 40, 40, circle(20, 20, 16, SAND) +
                  line("M15.6 16.4A4.6 4.6 0 1 1 21.600 20.900Q20 22 20 24", BROWN, 3.2) + circle(20, 28.6, 2.2, BROWN))


def switch(on):
    ground, knob = (JADE, 86) if on else (SAND_EDGE, 24)
    return (rect(1, 2, 108, 42, 21, ground) + circle(knob, 24.5, 17, SHADOW, fill_opacity=0.18) +
            circle(knob, 23, 17, CREAM))


def wechat(x, y, scale=1, bubble="#3BA55D", eyes="#FFF"):
    """Two speech bubbles."""
    large = (ellipse(-7, -6, 20, 16.5, bubble) + path("M-21 2L-22 15L-10 9Z", bubble) +
             circle(-14, -9, 2.6, eyes) + circle(-1, -9, 2.6, eyes))
    small = (ellipse(12, 9, 16.5, 13.5, bubble, stroke=eyes, stroke_width=3) + path("M19 19L24 26L11 21Z", bubble) +
             circle(7, 7, 2.2, eyes) + circle(17, 7, 2.2, eyes))
    return group(large + small, x, y, scale)


def heads():
    face = circle(64, 50, 23, CREAM) + path("M18 128C18 96 38 82 64 82S110 96 110 128Z", CREAM)
    yield picture(f"{LOAD}common/hall_head_default.png", 128, 128, rect(0, 0, 128, 128, 0, SEA) + face +
                  circle(56, 49, 2.8, INK) + circle(72, 49, 2.8, INK) + line("M58 59Q64 64 70 59", INK, 2.6))
    yield picture(f"{LOAD}common/hall_headimg.png", 128, 128, circle(64, 64, 63, "#FFF"))
    yield picture(f"{LOAD}common/hall_headbg.png", 140, 140, ring(70, 70, 65.5, CREAM_SIDE, 6))


def launch():
    """The boat sails on the line of progress; the filling is cut off where it has got to."""
    yield picture(f"{LOAD}launch_bar_bg.png", 1224, 14, rect(0, 0, 1224, 14, 7, "#0E3742"))
    yield picture(f"{LOAD}launch_bar.png", 1224, 14, rect(0, 0, 1224, 14, 7, LIGHT))
    yield picture(f"{LOAD}launch_boat.png", 56, 50, group(boat(CREAM), 28, 37, 0.65))
    yield picture(f"{LOAD}launch_clear.png", 90, 90, circle(45, 34, 28, INK, fill_opacity=0.82) +
                  sign("broom", 45, 34, 0.82) +
                  text(45, 76, "清除缓存", 20, INK, 700))
    yield picture(f"{LOAD}c_tips_bg.png", 800, 62, rect(0, 0, 800, 62, 31, "#123F49F0"))
    yield picture("common/resources/img_blank.png", 8, 8, "")
    digits = "".join(text(14 + 28 * place, 20, sign_, 40, "#FFF", 700) for place, sign_ in enumerate("+,-./0123456789"))
    yield picture("common/resources/digits.png", 420, 40, digits)


def login():
    way, lead, cream = ((RANKS[rank].face, RANKS[rank].edge) for rank in ("way", "lead", "cream"))
    buttons = {"wx": (*way, wechat(0, 0, 0.92, CREAM, JADE), "微信登录", CREAM),
               "apple": ("#1B1F22", "#000", sign("person", 0, 0, 0.86, "#FFF"), "通过Apple登录", "#FFF"),
               "channel": (*lead, sign("person", 0, 0, 0.86, BROWN), "账号登录", BROWN),
               "qq": ("#2F7EB5", "#1F5A85", sign("chat", 0, 0, 0.86, "#FFF", "#9CC7E4"), "QQ登录", "#FFF"),
               "guest": (*cream, sign("person", 0, 0, 0.86, BROWN), "游客登录", BROWN)}
    for name, looks in buttons.items():
        yield picture(f"{LOAD}login_{name}.png", 356, 116, login_button(*looks))
    yield picture(f"{LOAD}login_Inputbox.png", 200, 79, rect(0, 7, 200, 64, 18, FIELD_LINE) +
                  rect(3, 10, 194, 58, 15, "#FFF"))


def login_button(face, edge, mark, words, colour):
    """340 x 88 with its shadow; sign and words stand in its middle together."""
    width = 34 * sum(0.56 if letter.isascii() else 1 for letter in words)
    left = (340 - width - 58) / 2
    return group(shadow(0, 0, 340, 92, 46, 1.2) + rect(0, EDGE, 340, 88, 44, edge) + rect(0, 0, 340, 88, 44, face) +
                 group(mark, left + 20, 44) + text(left + 58, 44, words, 34, colour, 800, "start"), 8, 4)

