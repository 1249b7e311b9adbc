"""The ways in: large cards that say in words and picture where a press leads. Gold is the first of them."""
from cards import faces
from cards.suits import CLUBS, DIAMONDS, HEARTS, SPADES
from kit.colours import BROWN, BROWN_SOFT, CREAM, JADE, JADE_EDGE, JADE_LIGHT, TILE
from kit.draw import circle, clipped, group, line, path, rect, ring, shadow, text
from kit.people import head
from kit.things import picture
from kit.treasures import coin, coin_pile
from tiles import marks
from tiles.bodies import CLOTHS, DEFS as TILE_DEFS, face_up

MARGIN = 10         # around the card, for its shadow
LARGE, SMALL = (382, 190), (382, 130)


def tile(suit, rank, x, y, width, turn=0):
    """A mahjong tile with its face up, around its middle."""
    body = face_up(76, 112, 12, CLOTHS[1]) + marks.classic(suit, rank)
    return group(group(body, -38, -56), x, y, width / 76, turn)


def card(rank, suit, x, y, width, turn=0):
    """A playing card around its middle."""
    return group(group(faces.face(rank, suit), -75, -93), x, y, width / 150, turn)


def fan(cards, x, y, width, spread=14):
    """Cards held in a hand whose wrist lies below x, y."""
    first = -spread * (len(cards) - 1) / 2
    return "".join(group(card(rank, suit, 0, -width * 1.15, width), x, y, turn=first + spread * place)
                   for place, (rank, suit) in enumerate(cards))


def friends_table(x, y, scale=1, friends=("gran", "uncle", "boy", "qing")):
    """Friends around a table, seen from above. None is a place that waits for somebody."""
    wall = "".join(group(rect(-16, -25, 32, 8, 2, TILE), turn=turn) for turn in (0, 90, 180, 270))
    places = (-56, -39), (56, -39), (-56, 41), (56, 41)
    seats = "".join(head(who, *place, 22, CREAM, 5) if who else free_place(*place)
                    for who, place in zip(friends, places))
    return group(circle(0, 5, 50, JADE_EDGE) + circle(0, 0, 50, JADE_LIGHT) + circle(0, 0, 41, JADE) + wall + seats,
                 x, y, scale)


def free_place(x, y):
    return (circle(x, y, 27, JADE_EDGE) +
            ring(x, y, 22, CREAM, 2.8, stroke_dasharray="6.2 4.2", stroke_linecap="round") +
            line(f"M{x - 8} {y}H{x + 8}M{x} {y - 8}V{y + 8}", CREAM, 3.6))


def way(size, fill, title, words, colours, shown, inlay=""):
    """Title and words at the left, what is shown at the right; nothing sticks out of the card."""
    width, height = size
    inside = clipped(inlay + shown, rect(0, 0, width, height, 30, "#000"), "card")
    middle = height / 2 if size == SMALL else 66
    lettering = text(28, middle - 18, title, 40, colours[0], 900, "start") + text(28, middle + 23, words, 20,
                                                                                  colours[1], 500, "start")
    return shadow(0, 0, width, height, 30) + rect(0, 0, width, height, 30, fill) + inside + lettering


def way_button(name, size, *more):
    width, height = size
    return picture(name, width + 2 * MARGIN, height + 2 * MARGIN, group(way(size, *more), MARGIN, MARGIN - 2),
                   TILE_DEFS)


def pictures():
    light = path("M-290 90L382 -70V170Z", "#FFF0BF", fill_opacity=0.45)
    yield way_button("hall_join_btn.png", LARGE, "url(#gold)", "加入房间", "输入房号，坐下就打", (BROWN, "#5F4118"),
                     tile(3, 5, 237, 139, 50, -6) + tile(3, 7, 343, 139, 50, 6) + tile(3, 6, 290, 132, 50), light)
    yield way_button("hall_create_btn.png", LARGE, "url(#jade)", "创建房间", "麻将、斗地主、锄大地", (CREAM, "#DCEFE5"),
                     fan((("10", DIAMONDS), ("J", SPADES), ("Q", HEARTS), ("K", CLUBS), ("A", SPADES)), 284, 236, 74,
                         13))
    yield way_button("hall_club_btn.png", SMALL, CREAM, "亲友圈", "熟人一桌", (BROWN, BROWN_SOFT),
                     friends_table(290, 64, 0.84))
    yield way_button("hall_quick_btn.png", SMALL, CREAM, "快速开始", "", (BROWN, BROWN_SOFT),
                     coin_pile(252, 98, 4, 76) + circle(314, 66, 48, CREAM) + coin(314, 66, 43))
