"""Packs pictures into a sheet: one PNG, and beside it the list that tells where each frame lies."""
import json

from PIL import Image

LARGEST = 2048  # what every phone takes as one texture
BORDER = 1      # each frame repeats its outermost pixels, so that scaling never draws its neighbour in


def place(sizes, width):
    """Puts the tallest first, each as low as it fits: the skyline is a list of (x, y, width) from the left."""
    skyline = [(0, 0, width)]
    spots = {}
    for name, (w, h) in sorted(sizes.items(), key=lambda item: (-item[1][1], -item[1][0], item[0])):
        y, x = min(filter(None, (rest_on(skyline, index, w, width) for index in range(len(skyline)))))
        spots[name] = (x, y)
        skyline = raise_skyline(skyline, x, y + h, w)
    return spots, max(y for _, y, _ in skyline)


def rest_on(skyline, index, w, width):
    """How high a frame lies that starts at this step of the skyline; None if it would stand out at the right."""
    x = skyline[index][0]
    if x + w > width:
        return None
    return max(y for left, y, step in skyline[index:] if left < x + w), x


def raise_skyline(skyline, x, top, w):
    steps = []
    for left, y, step in skyline:
        before, behind = min(left + step, x) - left, left + step - max(left, x + w)
        if before > 0:
            steps.append((left, y, before))
        if left == x:
            steps.append((x, top, w))
        if behind > 0:
            steps.append((left + step - behind, y, behind))
    return steps


def smallest(sizes):
    """Tries widths in steps and keeps the layout with the fewest pixels."""
    widest = max(w for w, _ in sizes.values())
    layouts = [(width, *place(sizes, width)) for width in range(-(-widest // 8) * 8, LARGEST + 1, 40)]
    fitting = [layout for layout in layouts if layout[2] <= LARGEST]
    if not fitting:
        raise ValueError(f"{len(sizes)} frames do not fit into {LARGEST} x {LARGEST}")
    width, spots, height = min(fitting, key=lambda layout: (layout[0] * layout[2], abs(layout[0] - layout[2])))
    return spots, (width, height)


def with_border(frame):
    """The frame, one pixel larger on each side."""
    w, h = frame.size
    bordered = Image.new("RGBA", (w + 2 * BORDER, h + 2 * BORDER))
    for dx, dy in ((0, 0), (2, 0), (0, 2), (2, 2), (1, 0), (1, 2), (0, 1), (2, 1), (1, 1)):
        bordered.paste(frame, (dx * BORDER, dy * BORDER))
    return bordered


def pack(frames, picture_path, list_path, picture_name):
    """frames: name to path of its PNG."""
    pictures = {name: with_border(Image.open(path).convert("RGBA")) for name, path in frames.items()}
    spots, size = smallest({name: picture.size for name, picture in pictures.items()})
    sheet = Image.new("RGBA", size)
    for name, picture in pictures.items():
        sheet.paste(picture, spots[name])
    sheet.save(picture_path, "PNG")

    rectangles = {name: [spots[name][0] + BORDER, spots[name][1] + BORDER,
                         picture.width - 2 * BORDER, picture.height - 2 * BORDER]
                  for name, picture in sorted(pictures.items())}
    lines = ",\n".join(f"  {json.dumps(name)}: {rectangle}" for name, rectangle in rectangles.items())
    with open(list_path, "w", encoding="utf-8") as file:
        file.write(f'{{"picture": {json.dumps(picture_name)}, "frames": {{\n{lines}}}}}\n')
