"""The colours of the house. Gold marks the next step, whose turn it is, or who won; only coins and lamps share it.

Layouts name them too, in small letters (theme/recipe.py).
"""

GOLD, GOLD_LIGHT, GOLD_EDGE = "#F5B93C", "#FBD06B", "#C98A17"
JADE, JADE_LIGHT, JADE_EDGE, JADE_DEEP = "#1E7561", "#2B8C74", "#12574A", "#0C4239"
RED, RED_EDGE = "#C8452F", "#93301F"
WON, LOST = "#E95E5E", "#04945C"                        # scores on cream

CREAM, CREAM_SIDE, LINE = "#FFF8EA", "#F5E9D0", "#E3D2B0"
CREAM_EDGE = "#D9C7A2"                                  # below a cream button on felt or sky
SAND, SAND_EDGE = "#EBDBBB", "#CDB78D"                  # neutral buttons on cream
FIELD_LINE = "#BFA981"
BROWN, BROWN_SOFT = "#4A3423", "#7F6650"                # text on cream and on gold

INK, INK_SOFT = "#123F49", "#4C6C70"                    # text on sky
NEAR_SEA, SHADOW = "#174A56", "#0A2C35"
VEIL = "#08262EA8"                                      # before what lies behind a dialog
LIGHT = "#74BFB3"                                       # the one light dot of each sign

FELT, FELT_LOW, WELL = "#175F4F", "#0F4A3E", "#0B3A32"
FELT_TEXT = "#CFE6DA"                                   # second text on felt; the first is cream

TILE, TILE_LOW, TILE_EDGE = "#FFFEF8", "#FAF3E1", "#DCCDA9"
TILE_BACK, TILE_BACK_LIGHT = "#2C9470", "#54B392"
MARK_INK, MARK_RED, MARK_GREEN, MARK_BLUE = "#1B2F3C", "#C23B2A", "#1F7D4F", "#1F4E79"   # on tiles and cards
CARD, CARD_EDGE = "#FFFDF6", "#CDBE9C"

SKY = "#8FBDC2", "#CFDCCB", "#F7DDB4", "#F6C596"
HILL_FAR, HILL_NEAR = "#A9C6BC", "#7BABA8"
SEA, SEA_LOW = "#8DBDB7", "#3F858D"

SANS, SERIF = "Noto Sans CJK SC", "Noto Serif CJK SC"
