#!/usr/bin/python3
"""Packs the pictures of assets/pictures/ into atlas pages: atlas.py FOLDER

FOLDER gets sprites_0.png, sprites_1.png … and the table sprites.txt, which src/engine/draw/pictures/Sprites.h explains. Each sprite's
edge is repeated once around it, so that neighbours never shine through. The game's icons become files of their own, icon_16.png
and so on. Only pictures that changed are drawn: the others come from FOLDER/../pictures.npz.
"""
import hashlib, os, sys
import numpy as np
from PIL import Image
import pictures as drawing

SIDE = 2048                                      # what every phone can hold
LARGE = 256                                      # higher ones are backgrounds: they get pages of their own
FIRST = ("title", "anim")                        # what is seen while the game loads: it waits for no other page
ICONS = "icon"                                   # for the window and the desktop, who know no atlas
VISITORS = ("garden", "weald", "hunt", "isles", "pirates", "seasons", "trade", "scenery") # not there every day, and neither are their pages


def drawn(cache):
    """All pictures with their pixels. One that looks the same by its lines, and those of the pictures in it, is not drawn again."""
    sources = drawing.Pictures()
    tools = b"".join(open(path, "rb").read() for path in (drawing.__file__, os.path.join(drawing.SOURCES, "palette.txt")))
    before, keys = {}, {}
    try:
        with np.load(cache) as old:
            before = dict(old)
    except (OSError, ValueError):
        pass

    def key(name):
        if name not in keys:
            lines = [line for _, line in sources.sources[name]]
            used = [line.split()[1] for line in lines if line.startswith("use ")]
            keys[name] = hashlib.sha1(tools + "".join(lines + [key(n) for n in used if n in sources.sources]).encode()).hexdigest()
        return keys[name]

    now = {key(name): before.get(key(name)) for name in sources.sources}
    for name in sources.sources:
        if now[key(name)] is None:
            now[key(name)] = sources[name].places()
    if now.keys() != before.keys():
        np.savez(cache + ".new.npz", **now)
        os.replace(cache + ".new.npz", cache)
    return sources, {name: now[key(name)] for name in sources.sources}


def packed(pixels, files):
    """Pages, and where each picture lies: shelf upon shelf, the highest first."""
    def kind(name):
        return 0 if files[name] in FIRST else 1 + 2 * (files[name] in VISITORS) + (pixels[name].shape[0] > LARGE)

    pages, places = [], {}
    x = y = shelf = SIDE
    page_kind = None
    for name in sorted(pixels, key=lambda n: (kind(n), -pixels[n].shape[0], n)):
        h, w = pixels[name].shape
        if x + w + 2 > SIDE:
            x, y = 0, y + shelf
            shelf = h + 2
        if y + h + 2 > SIDE or page_kind != kind(name):
            pages.append(np.zeros((SIDE, SIDE), np.uint8))
            x, y, shelf, page_kind = 0, 0, h + 2, kind(name)
        pages[-1][y:y + h + 2, x:x + w + 2] = np.pad(pixels[name], 1, "edge")
        places[name] = len(pages) - 1, x + 1, y + 1
        x += w + 2
    return pages, places


def cut(page):
    """Without the empty room to the right and below, in sizes that every driver likes."""
    rows, columns = np.nonzero(page.any(1))[0][-1] + 2, np.nonzero(page.any(0))[0][-1] + 2
    return page[:-(-rows // 4) * 4, :-(-columns // 4) * 4]


def plain(pixels, left, top, right, bottom):
    """Whether the middle part between the borders is the same all along its width, all along its height, and of one colour."""
    h, w = pixels.shape
    columns, rows = pixels[:, left:w - right], pixels[top:h - bottom]
    middle = columns[top:h - bottom]
    return [int(bool((part == first).all())) for part, first in ((columns, columns[:, :1]), (rows, rows[:1]), (middle, middle[:1, :1]))]


def main(folder):
    os.makedirs(folder, exist_ok=True)
    sources, pixels = drawn(os.path.join(folder, "..", "pictures.npz"))
    kit, table = sources.kit, []

    def save(pixels, name):
        image = Image.fromarray(pixels, "P")
        image.putpalette(kit.values[:, :3].tobytes())
        image.save(os.path.join(folder, name + ".png"), transparency=kit.values[:, 3].tobytes())
        return f"{name}.png {image.width} {image.height}"

    for name in [name for name, file in sources.files.items() if file == ICONS]:
        save(pixels.pop(name), name)
    pages, places = packed(pixels, sources.files)

    def line(name):
        head = sources.sources[name][0][1].split("#")[0].split()
        pivot, (left, top, right, bottom) = (head[head.index(word) + 1:][:count] if word in head else [0] * count for word, count in (("pivot", 2), ("slice", 4)))
        (h, w), (_, x, y) = pixels[name].shape, places[name]
        middle = plain(pixels[name], *map(int, (left, top, right, bottom))) if "slice" in head else ()
        return " ".join(map(str, (f"{sources.files[name]}/{name}", x, y, w, h, *pivot, left, bottom, right, top, *middle)))

    for number, page in enumerate(pages):
        names = sorted(name for name in places if places[name][0] == number)
        table += ["page " + save(cut(page), f"sprites_{number}"), *map(line, names)]
    with open(os.path.join(folder, "sprites.txt"), "w") as file:
        file.write("\n".join(table) + "\n")


if __name__ == "__main__":
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    main(sys.argv[1])
