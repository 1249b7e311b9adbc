"""What the lobby's dialogs show: records, rankings, mail, goods, sign-in and tasks."""
from cards.suits import HEARTS, SPADES
from hall.ways import card, tile
from kit.colours import (BROWN, BROWN_SOFT, CREAM, CREAM_SIDE, GOLD, GOLD_EDGE, GOLD_LIGHT, INK, JADE, JADE_EDGE, LIGHT,
                         LINE, LOST, NEAR_SEA, RED, RED_EDGE, SAND, SAND_EDGE, WON)
from kit.draw import circle, clipped, ellipse, frame, glow, group, line, path, rect, ring, shadow, text
from kit.things import picture
from kit.treasures import coin, coin_pile, room_card, ticket
from tiles import bodies, marks

GREY = "#8A8F8B"


def pictures():
    yield from records()
    yield from rankings()
    yield from mail()
    yield from goods()
    yield from sign_in()


def round_stamp(words, colour):
    rings = ring(0, 0, 32, colour, 4) + ring(0, 0, 26, colour, 1.6)
    return group(rings + text(0, -0.5, words, 36, colour, 900), 40, 40, turn=-10)


def records():
    for name, words, colour in (("hall_ying", "赢", WON), ("hall_shu", "输", LOST), ("hall_ping", "平", GREY)):
        yield picture(f"{name}.png", 80, 80, round_stamp(words, colour))
    for name, words, ground, edge, colour in (("ying", "胜", RED, GOLD, CREAM),
                                              ("shu", "败", "#6F8B98", "#B9C9CF", CREAM)):
        yield picture(f"record_coin_{name}.png", 80, 80, circle(40, 40, 35, edge) + circle(40, 40, 30, ground) +
                      text(40, 39, words, 38, colour, 900))
    for name, ground, edge in (("sheng", "#FFF4D6", "#EBCF8F"), ("bai", "#F3F3EC", "#D5DBD4")):
        yield picture(f"jbczj_{name}_tietu.png", 1000, 110, rect(1, 1, 998, 108, 22, ground) +
                      frame(0, 0, 1000, 110, 22, edge, 2))
    yield picture("jbczj_mj_fa.png", 60, 80, tile(3, 6, 30, 40, 52), bodies.DEFS)
    yield picture("jbczj_pk_a.png", 60, 80, card("A", SPADES, 30, 40, 58))
    yield picture("jbczj_mj_icon.png", 44, 44, tile(3, 5, 15, 21, 22, -8) + tile(1, 2, 29, 23, 22, 8), bodies.DEFS)
    yield picture("jbczj_pk_icon.png", 44, 44, card("K", HEARTS, 28, 22, 27, 12) + card("A", SPADES, 16, 22, 27, -10))
    yield picture("hall_record_null.png", 260, 220, sleeping_tile() + text(130, 196, "暂无记录", 26, BROWN_SOFT, 700),
                  bodies.DEFS)


def sleeping_tile():
    """Nothing has happened yet: a tile lies down and dreams."""
    face = (line("M22 44Q28 50 34 44M44 44Q50 50 56 44", BROWN, 3.6) + ellipse(39, 60, 4, 5, BROWN) +
            circle(17, 56, 5, "#F3C9A2") + circle(61, 56, 5, "#F3C9A2"))
    lying = group(group(bodies.face_up(76, 112, 12, bodies.CLOTHS[1]) + face, -38, -56), 118, 104, 1.05, -14)
    dreams = "".join(text(x, y, "z", size, JADE, 900) for x, y, size in ((176, 58, 24), (198, 36, 32), (226, 16, 40)))
    return ellipse(130, 166, 84, 9, CREAM_SIDE) + lying + dreams


def rankings():
    medals = ((GOLD, GOLD_EDGE, GOLD_LIGHT), ("#C3CCD0", "#8D9AA0", "#DFE6E8"), ("#D59A6A", "#A2683B", "#E9BD97"))
    for place, (metal, edge, light) in enumerate(medals, 1):
        ribbons = path("M14 0H30L36 30H22ZM50 0H34L28 30H42Z", RED) + path("M32 12L42 30H22Z", RED_EDGE)
        yield picture(f"club_rank_{place}.png", 64, 72, ribbons + circle(32, 46, 24, edge) + circle(32, 44, 24, metal) +
                      circle(32, 44, 18, light) + text(32, 43.5, place, 27, BROWN, 900))


def letter(opened):
    if opened:
        return (path("M5 22L30 3L55 22V46H5Z", SAND_EDGE) + rect(11, 9, 38, 30, 3, "#FFF") +
                line("M18 17H42M18 24H36", LINE, 3) +
                path("M5 23L30 38L55 23V44A4 4 0 0 1 51 48H9A4 4 0 0 1 5 44Z", SAND))
    return (rect(4, 6, 52, 40, 7, JADE_EDGE) + rect(4, 4, 52, 40, 7, JADE) + line("M9 10L30 27L51 10", CREAM, 4) +
            circle(30, 27, 6.5, GOLD))


def mail():
    yield picture("hall_mail_icon.png", 60, 50, letter(False))
    yield picture("hall_mail_read.png", 60, 50, letter(True))
    yield picture("hall_mail_img_read.png", 60, 30, rect(0, 1, 60, 28, 14, SAND) +
                  text(30, 14.5, "已读", 19, BROWN_SOFT, 700))
    yield picture("hall_mail_empty.png", 300, 240, mailbox() + text(150, 216, "暂无邮件", 26, BROWN_SOFT, 700))
    slots = {"fk": room_card(45, 46, 60), "coin": coin_pile(30, 62, 3, 36) + coin(54, 44, 22), "hb": ticket(45, 45, 62)}
    for name, gift in slots.items():
        yield picture(f"mail_img_{name}.png", 90, 90, rect(1, 1, 88, 88, 18, "#FFF") +
                      frame(0, 0, 90, 90, 18, LINE, 2.5) + gift)


def mailbox():
    """Open and empty, its flag down: only a sparrow has come."""
    post = rect(-10, -64, 20, 64, 4, "#A8693B") + ellipse(0, 1, 80, 8, CREAM_SIDE)
    box = (path("M-80 -59V-115A40 40 0 0 1 -40 -155H56A40 40 0 0 1 96 -115V-59Z", JADE) +
           path("M-80 -59V-115A40 40 0 0 1 0 -115V-59Z", JADE_EDGE) +
           path("M-68 -71V-113A28 28 0 0 1 -12 -113V-71Z", "#0C4239") + rect(-84, -65, 184, 10, 5, JADE_EDGE))
    flag = line("M28 -96H66", RED, 7) + rect(25, -99, 16, 24, 3, RED) + circle(68, -96, 6, JADE_EDGE)
    return group(post + box + flag + group(marks.sparrow(), 22, -200, 0.54), 146, 188, 0.86)


def goods():
    yield picture("shop_item_1.png", 250, 284, goods_card("url(#gold)", GOLD_EDGE))
    yield picture("shop_item_2.png", 250, 284, goods_card("url(#jade)", JADE_EDGE))
    yield picture("shop_vip_tip.png", 84, 40,
                  path("M0 6A6 6 0 0 1 6 0H78A6 6 0 0 1 84 6V26A6 6 0 0 1 78 32H18L8 40V32H6A6 6 0 0 1 0 26Z", RED) +
                  text(42, 15.5, "VIP优惠", 18, CREAM, 900))
    yield picture("shop_pay_fangka.png", 260, 200, ellipse(130, 176, 100, 12, CREAM_SIDE) +
                  room_card(170, 74, 130, 14) +
                  room_card(104, 88, 134, -10) + room_card(136, 122, 146, 2))
    yield picture("shop_pay_coin.png", 260, 200, ellipse(130, 178, 104, 12, CREAM_SIDE) + coin_pile(62, 160, 4, 84) +
                  coin_pile(196, 162, 6, 84) +
                  coin(130, 98, 58) + coin_pile(130, 170, 2, 84))


def goods_card(plate, edge):
    """230 x 260, and the plate for its price along the foot."""
    body = (rect(0, 0, 230, 260, 0, "#FFF") + rect(0, 194, 230, 66, 0, plate) +
            rect(0, 192, 230, 3, 0, edge, fill_opacity=0.5))
    return group(shadow(0, 0, 230, 260, 26) + clipped(body, rect(0, 0, 230, 260, 26, "#000"), "card") +
                 frame(0, 0, 230, 260, 26, LINE, 2), 10, 6)


def day_card(head, body, edge):
    card_ = rect(0, 0, 140, 230, 0, body) + rect(0, 0, 140, 46, 0, head)
    return clipped(card_, rect(0, 0, 140, 230, 20, "#000"), "day") + frame(0, 0, 140, 230, 20, edge, 3)


def sign_in():
    yield picture("activity_poster_mask.png", 370, 240, rect(0, 0, 370, 240, 14, "#FFF"))
    yield picture("sign_nor.png", 140, 230, day_card(NEAR_SEA, "#FFF", NEAR_SEA))
    yield picture("sign_sel.png", 140, 230, day_card(GOLD, "#FFF0C4", GOLD_EDGE))
    yield picture("sign_got.png", 140, 230, rect(8, 48, 124, 81, 0, "#FFF", fill_opacity=0.8) +
                  circle(70, 90, 32, JADE) +
                  line("M54 91L66 103L87 79", CREAM, 8))
    yield picture("sign_total_nor.png", 250, 150, rect(0, 6, 250, 144, 24, "#0E3742") +
                  rect(0, 0, 250, 144, 24, NEAR_SEA))
    yield picture("sign_total_sel.png", 250, 150, rect(0, 6, 250, 144, 24, GOLD_EDGE) +
                  rect(0, 0, 250, 144, 24, "url(#gold)"))
    reward = coin_pile(32, 54, 3, 44) + coin(58, 36, 22) + gift(126, 38)
    yield picture("sign_total_img1.png", 170, 70, reward)
    yield picture("sign_total_img.png", 170, 70, ellipse(85, 36, 84, 34, "url(#shine)") + reward,
                  glow("shine", "#FFFFFFE0", "#FFF3C900"))
    yield picture("sign_plus_w.png", 24, 24, line("M5 12H19M12 5V19", "#FFF", 4.4))
    yield picture("sign_plus_k.png", 24, 24, line("M5 12H19M12 5V19", RED_EDGE, 4.4))
    yield picture("sign_total_get.png", 40, 40, circle(20, 20, 18, CREAM) + line("M11 21L18 27L29 14", JADE, 5))
    yield picture("task_im_coin.png", 44, 44, coin(22, 21, 18.5))
    yield picture("task_im_ticket.png", 44, 44, ticket(22, 21, 42))
    yield picture("cheat_img_icon.png", 160, 160, radar())


def gift(x, y):
    return group(rect(-25, -6, 50, 32, 5, RED) + rect(-29, -16, 58, 13, 4, "#D95F47") + rect(-5, -16, 10, 42, 0, GOLD) +
                 line("M0 -18C-6 -32 -24 -32 -21 -23C-19 -18 -8 -18 0 -18C8 -18 19 -18 21 -23C24 -32 6 -32 0 -18",
                      GOLD, 5), x, y)


def radar():
    """Turns slowly; its beam looks for players who play together."""
    return (circle(80, 80, 76, INK) + ring(80, 80, 70, LIGHT, 3) + ring(80, 80, 46, LIGHT, 2, stroke_opacity=0.5) +
            ring(80, 80, 22, LIGHT, 2, stroke_opacity=0.5) +
            line("M80 14V146M14 80H146", LIGHT, 2, stroke_opacity=0.35) +
            path("M80 80V10A70 70 0 0 1 140.600 45Z", LIGHT, fill_opacity=0.6) + circle(80, 80, 6, CREAM) +
            circle(112, 58, 5, GOLD_LIGHT) + circle(48, 104, 4, CREAM))
