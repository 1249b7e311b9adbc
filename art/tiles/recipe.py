"""Strips of mahjong tiles, from which tables cut single ones: eleven views, three cloths, two face designs."""
from kit.things import picture
from tiles.bodies import CLOTHS, DEFS
from tiles.strips import FACES, SIGNS, VIEWS, strip

FOLDERS = {1: "game_res/game_old/mahjong/res/{cloth}/mj_cloth", 2: "game_res/game_old/10000100/mahjong/{cloth}"}


def things():
    for design, face in FACES.items():
        for number, cloth in CLOTHS.items():
            folder = FOLDERS[design].format(cloth=number)
            for name, tile in VIEWS.items():
                yield picture(f"{folder}/{name}.png", tile.width * (len(SIGNS) + 1), tile.height,
                              strip(tile, cloth, face), DEFS)
