#!/usr/bin/python3
"""Composes the island map (2048 by 2048), and the same in snow: island.py CONTENT MAP.png WINTER.png

Takes terrain pieces and landmarks from assets/pictures/, and the places from the map documents of all subjects. The coast, the regions and the paths are
written below as plain points; everything between them grows by itself, the same at every run.
"""
import os, random, sys
import xml.etree.ElementTree as xml
import numpy as np
from PIL import Image, ImageDraw, ImageFilter
import pictures as drawing
from pictures import around, moved

SIZE = 2048
COAST = [(585, 870), (630, 790), (690, 715), (780, 672), (900, 656), (985, 705), (1080, 765), (1210, 800), (1320, 795), (1430, 815), (1490, 862), (1488, 940),
         (1510, 992), (1570, 1000), (1622, 960), (1632, 890), (1690, 872), (1735, 950), (1730, 1100), (1700, 1260), (1620, 1345), (1490, 1340), (1370, 1335), (1300, 1350),
         (1240, 1400), (1260, 1460), (1340, 1540), (1410, 1660), (1370, 1800), (1230, 1860), (1080, 1810), (975, 1720), (955, 1630), (992, 1580), (968, 1552),
         (945, 1580), (880, 1612), (790, 1622), (704, 1600), (672, 1530), (690, 1440), (655, 1380), (690, 1300), (660, 1220), (640, 1130), (662, 1060), (640, 980), (575, 940)]
ISLETS = [(470, 1470, 26), (430, 1150, 20), (1190, 690, 30), (1770, 1420, 26), (1840, 960, 22), (386, 790, 40), (1435, 590, 120)]
# Ground of its own: colours from dark to light, centre, size.
REGIONS = [(("lime", "straw", "dune"), 975, 1030, 150, 80), (("fern", "pine", "fern"), 655, 905, 105, 80),
           (("flint", "rock", "ash"), 812, 1268, 120, 70), (("flint", "rock", "ash"), 1110, 925, 130, 80),
           (("lime", "grass", "grass"), 896, 1205, 110, 70),
           (("flint", "rock", "ash"), 1240, 950, 90, 60), (("fern", "fern", "grass"), 1236, 1110, 100, 66),
           (("lime", "sprout", "lime"), 1136, 1416, 84, 60), (("lime", "grass", "lime"), 1390, 905, 100, 66)]
HIGH = [(812, 1230, 110, 66), (1140, 900, 150, 76), (1124, 1184, 84, 44), (870, 850, 130, 50), (1010, 1240, 60, 50)]
# Left empty for what events draw there themselves: centre and diameter.
FREE = [(1500, 1200, 320), (1230, 1680, 320), (1065, 1630, 150), (1040, 1096, 150), (1665, 710, 240), (386, 750, 330), (1435, 550, 420), (1500, 1500, 300),
        (1268, 1166, 96), (1136, 1466, 130), (880, 1590, 120)]         # and three for what stands behind
PATHS = [[(716, 1410), (760, 1370), (806, 1316), (870, 1330), (946, 1384)], [(806, 1316), (850, 1250), (896, 1206), (820, 1190), (756, 1166)],
         [(896, 1206), (960, 1130), (976, 1040), (1050, 990), (1106, 968)], [(976, 1040), (940, 960), (916, 908), (850, 940), (786, 978), (720, 930), (656, 908)],
         [(960, 1130), (1040, 1100), (1180, 1190), (1330, 1210), (1500, 1200)], [(946, 1384), (1050, 1440), (1070, 1560), (1160, 1660), (1230, 1680)],
         # The round of the post: the clearing, the ruins and the garden; the jungle, the falls, the valley and the bay; the two shores.
         [(1180, 1190), (1150, 1250), (1096, 1292), (1160, 1336), (1236, 1322)], [(1096, 1292), (1070, 1370), (1090, 1440), (1136, 1466)],
         [(1180, 1190), (1236, 1158), (1306, 1110), (1310, 1040), (1246, 1004)], [(1310, 1040), (1350, 990), (1390, 960), (1450, 930), (1490, 912)],
         [(916, 908), (1000, 860), (960, 790), (890, 748), (810, 760), (736, 756)], [(946, 1384), (940, 1450), (886, 1566), (820, 1590), (766, 1596)],
         # The seasons' own ways.
         [(1500, 1200), (1570, 1200), (1630, 1182)], [(1230, 1680), (1300, 1620), (1320, 1578)], [(1230, 1680), (1200, 1760), (1210, 1836)]]
BEACHES = [(716, 1420, 76, 46), (965, 1424, 60, 40), (1010, 1500, 40, 60), (1290, 1480, 40, 70), (640, 1060, 34, 60), (1630, 1060, 70, 40), (1130, 1836, 90, 34), (1400, 1330, 90, 26),
           (810, 1560, 170, 96), (885, 690, 96, 44), (1545, 1005, 80, 34)]
# What becomes of the ground when it has snowed. Sand, rock and paths stay where the wind and people's feet sweep them.
SNOWED = {"grass": "foam", "lime": "foam", "sprout": "foam", "fern": "mint", "pine": "mint", "ash": "foam", "shell": "foam"}
SHADED = 64                                      # a colour's place in the palette plus this: the same colour in the shade

luck = random.Random(11)


def spread(small):
    """A small picture of bytes as a soft field over the whole map."""
    return np.asarray(small.convert("F").resize((SIZE, SIZE), Image.BICUBIC))


def noise(cells):
    """A soft field between -1 and 1, with this many hills across the map."""
    return spread(Image.frombytes("L", (cells + 4, cells + 4), bytes(luck.randrange(256) for _ in range((cells + 4) ** 2)))) / 127.5 - 1


def spots(areas, blur):
    """A field that is 1 inside the given ovals and fades outside them."""
    small = Image.new("L", (SIZE // 4, SIZE // 4))
    pen = ImageDraw.Draw(small)
    for x, y, rx, ry in areas:
        pen.ellipse([(x - rx) / 4, (y - ry) / 4, (x + rx) / 4, (y + ry) / 4], fill=255)
    return spread(small.filter(ImageFilter.GaussianBlur(blur / 4))) / 255


def wider(mask, by):
    """The mask and everything within so many pixels of it, corners too."""
    for dx, dy in ((1, 0), (0, 1)):
        line, reach = mask, 0
        while reach < by:                                           # each round doubles what it has seen
            step = min(by - reach, reach + 1)
            line = line | moved(line, dx * step, dy * step) | moved(line, -dx * step, -dy * step)
            reach += step
        mask = line
    return mask


def narrower(mask, by):
    return ~wider(~mask, by)


def lower(mask, by):
    return moved(mask, 0, -by)


def read(content, pictures):
    """Name and place of each marker, subject by subject. A place that nobody has drawn ends the build."""
    subjects = [line.split()[0] for line in open(os.path.join(content, "subjects.txt")) if line.strip() and line[0] != "#"]
    places, missing = [], []
    for document in (os.path.join(content, subject, "map.xml") for subject in subjects):
        text = open(document, encoding="utf-8-sig").read() if os.path.exists(document) else "<map/>"
        for spot in xml.fromstring(text.encode()).iter("object"):
            name = spot.get("name")
            places.append((name, int(spot.get("x")) + 4, int(spot.get("y")) + 40))
            if name and name not in pictures.sources:
                line = text.count("\n", 0, text.index(f'"{name}"')) + 1
                missing.append(f"{os.path.relpath(document)}:{line}: {name} has no landmark; draw a picture of that name")
    if missing:
        sys.exit("\n".join(missing))
    return places


def snowed(thing, colour):
    """The picture with snow on what is open to the sky, thicker on larger things. Outlines stay, what is as thin as a flag, and the words on signs."""
    solid = (thing > 0) & (thing != colour("shadow") + 1)
    over, under, top = np.zeros(thing.shape, int), np.zeros(thing.shape, int), thing.copy()
    for row in range(1, len(thing)):                                # how much of it lies over and under each pixel, and what is uppermost
        over[row] = np.where(solid[row] & solid[row - 1], over[row - 1] + 1, 0)
        under[-row - 1] = np.where(solid[-row - 1] & solid[-row], under[-row] + 1, 0)
        top[row] = np.where(over[row] > 1, top[row - 1], thing[row])
    thick = min(8, 2 + len(thing) // 12) + np.round(np.sin(np.arange(thing.shape[1]) * 0.9))
    thick = np.where(np.isin(top, [colour("sail") + 1, colour("cream") + 1]), 2, thick)
    covered = np.logical_and.reduce([solid, *around(solid), over <= thick, under > thick])
    return np.where(covered, np.where(over == thick, colour("mint") + 1, colour("foam") + 1), thing).astype(np.uint8)


def in_snow(name, pictures, colour):
    """The same for a landmark. One that is put together from others, such as a row of houses, has snow on each of them."""
    whole = pictures[name].places()
    parts = [words for words in (line.split() for _, line in pictures.sources[name][1:]) if words and words[0][0] != "#"]
    if any(part[0] != "use" for part in parts):
        return snowed(whole, colour)
    for _, part, x, y, *flip in parts:
        x, y, thing = int(x), int(y), snowed(pictures[part].places(), colour)[:, ::-1 if flip else 1]
        room = whole[y:y + len(thing), x:x + thing.shape[1]]
        room[thing > 0] = thing[thing > 0]
    return whole


def main(content, file, winter_file):
    pictures = drawing.Pictures()
    colour = list(pictures.kit.colours).index
    places = read(content, pictures)

    # Land: the coast line, blurred, roughened by noise of three sizes.
    small = Image.new("L", (SIZE // 4, SIZE // 4))
    pen = ImageDraw.Draw(small)
    pen.polygon([(x / 4, y / 4) for x, y in drawing.curve(COAST, True)], fill=255)
    for x, y, r in ISLETS:
        pen.ellipse([(x - r * 1.5) / 4, (y - r) / 4, (x + r * 1.5) / 4, (y + r) / 4], fill=255)
    n1, n2, n3, n4 = noise(14), noise(40), noise(110), noise(300)
    land = spread(small.filter(ImageFilter.GaussianBlur(7))) / 255 + n1 * 0.14 + n2 * 0.17 + n3 * 0.06
    shelf = spread(small.filter(ImageFilter.GaussianBlur(16))) / 255 + n1 * 0.05 + n2 * 0.035 + n3 * 0.012

    out = np.full((SIZE, SIZE), colour("deep") + 1, np.uint8)

    def paint(name, mask):
        out[mask] = colour(name) + 1

    paint("abyss", n1 * 0.22 + n2 * 0.08 - spots([(1090, 1180, 860, 800)], 150) > -0.42)
    for name, level in (("tide", 0.12), ("lagoon", 0.20), ("mint", 0.36)):
        paint(name, shelf > level)
    paint("lagoon", (shelf > 0.36) & (n2 + n3 > 0.55))              # deeper holes
    shore = land > 0.40
    paint("foam", wider(shore, 3))
    paint("mint", wider(shore, 2) & ~wider(shore, 1))
    paint("tan", shore)
    paint("straw", land > 0.43)
    paint("dune", land > 0.475)
    paint("shell", (land > 0.50) & (n3 + n4 * 0.6 > 0.55))

    # Grass stands a step above the sand: its lower edge shows earth.
    grass = land - spots(BEACHES, 14) * 0.5 + n4 * 0.03 > 0.60
    paint("amber", lower(grass, 5) & ~grass)
    paint("umber", lower(grass, 3) & ~grass)
    paint("grass", grass)
    paint("lime", grass & (n2 * 0.5 + n3 * 0.6 + n4 * 0.25 > 0.22))
    paint("fern", grass & (n2 * -0.7 - n3 * 0.5 - n4 * 0.25 > 0.56))
    for (dark, middle, light), x, y, rx, ry in REGIONS:
        field = spots([(x, y, rx, ry)], 24) + n2 * 0.25 + n3 * 0.2
        region = grass & (field > 0.45)
        paint(dark, region)
        paint(middle, region & (field > 0.52))
        paint(light, region & (field * 0.5 + n3 * 0.5 + n4 * 0.4 > 0.62))

    # Paths, trodden by people who disagreed about the way.
    track = Image.new("L", (SIZE, SIZE))
    pen = ImageDraw.Draw(track)
    for path in PATHS:
        pen.line([(x + 9 * luck.uniform(-1, 1) ** 3, y) for x, y in drawing.curve(path, False)], fill=255, width=7, joint="curve")
    track = (np.asarray(track.filter(ImageFilter.GaussianBlur(2))) / np.float32(255) + n3 * 0.3 + n4 * 0.2 > 0.5) & grass
    paint("tan", lower(track, 1))
    paint("straw", track)

    # High ground with a rock face towards the viewer.
    clear = spots([(x, y, d / 2, d / 2) for x, y, d in FREE], 8)
    high = (spots(HIGH, 20) + n2 * 0.22 + n3 * 0.2 - clear * 2.0 > 0.5) & (land > 0.72)
    high = wider(narrower(high, 2), 2)
    face = np.logical_or.reduce([lower(high, i) for i in range(2, 20, 2)]) & ~high
    grain = np.asarray(Image.fromarray(noise(500)).resize((SIZE, SIZE * 6), Image.NEAREST).crop((0, 0, SIZE, SIZE)))
    paint("fern", grass & lower(face, 5) & ~high)
    paint("flint", face)
    paint("rock", face & (grain > -0.05))
    paint("ash", face & (grain > 0.45))
    paint("slate", face & ~lower(face, -2))
    paint("slate", lower(high, 1) & ~high)
    paint("lime", high & ~lower(high, -3))
    paint("sprout", high & ~lower(high, -1))

    # Everything that stands: landmarks first, then trees wherever nothing needs the room.
    things = []
    taken = Image.new("L", (SIZE, SIZE))
    pen = ImageDraw.Draw(taken)
    for x, y, d in FREE:
        pen.ellipse([x - d / 2, y - d / 2, x + d / 2, y + d / 2], fill=255)
    for name, x, y in places:
        pen.ellipse([x - 8, y - 4, x + 40, y + 44], fill=255)
    for name, x, y in places:
        if name:
            w, h = pictures[name].w, pictures[name].h
            left, top = x + 16 - w // 2, y + 8 - h
            pen.rectangle([left - 6, top + 22, left + w + 6, y + 18], fill=255)
            things.append((y + 8, left, top, name))
    busy = (np.asarray(taken) > 0) | wider(track, 4) | face
    wood = n1 * 0.55 + n2 * 0.45 + land * 0.5
    on_grass, on_sand = narrower(grass, 2), land > 0.5
    rocky, dry, wet = (spots([r[1:] for r in part], 10) > 0.5 for part in ([r for r in REGIONS if r[0][0] == "flint"], REGIONS[:1], REGIONS[1:2]))

    def stand(name, x, y):
        things.append((y, x - pictures[name].w // 2, y - pictures[name].h + 2, name))

    for row in range(20, SIZE - 20, 13):
        for column in range(20, SIZE - 20, 17):
            x, y = column + luck.randrange(-7, 8), row + luck.randrange(-5, 6)
            roll, free = luck.random(), not busy[y, x]
            if on_grass[y, x]:
                if free and rocky[y, x]:
                    stand(luck.choice(("rock_1", "rock_2", "rock_2", "pebbles")), x, y) if roll < 0.16 else None
                elif free and dry[y, x]:
                    stand(luck.choice(("tuft", "tuft", "bush", "pebbles")), x, y) if roll < 0.2 else None
                elif free and wood[y, x] > 0.30 and roll < 0.93:
                    stand(luck.choice(("tree_3", "tree_3", "tree_2") if wet[y, x] or wood[y, x] > 0.75 else ("tree_1", "tree_1", "tree_2", "tree_2", "tree_3", "palm_2")), x, y)
                elif free and roll < 0.16:
                    stand(luck.choice(("bush", "tree_2", "flowers", "bramble")), x, y)
                elif roll < 0.10:
                    stand(luck.choice(("tuft", "tuft", "flowers")), x, y)
            elif on_sand[y, x]:
                if free and roll < 0.13:
                    stand(luck.choice(("palm_1", "palm_2", "palm_1", "pebbles", "rock_2")), x, y)
            elif shelf[y, x] > 0.42 and free and roll < 0.012:
                stand("reef_rock", x, y)
            elif shelf[y, x] < 0.30 and roll < 0.045:
                stand("wave" if roll < 0.025 else "wave_small", x, y)
    things.sort(key=lambda t: t[:3])
    art = {name: pictures[name].places() for name in {t[3] for t in things}}
    shadow = colour("shadow") + 1
    values = pictures.kit.values.astype(int)
    shade = (values[:, :3] * (255 - values[shadow, 3]) + values[shadow, :3] * values[shadow, 3]) // 255
    palette = np.pad(values[:, :3], ((0, SHADED - len(values)), (0, 0))).astype(np.uint8).tobytes() + shade.astype(np.uint8).tobytes()

    def save(ground, art, file):
        for y, left, top, name in things:
            thing = art[name][max(0, -top):SIZE - top, max(0, -left):SIZE - left]
            below = ground[max(0, top):max(0, top) + thing.shape[0], max(0, left):max(0, left) + thing.shape[1]]
            solid = (thing > 0) & (thing != shadow)
            below[solid] = thing[solid]
            below[thing == shadow] |= SHADED
        image = Image.fromarray(ground, "P")
        image.putpalette(palette)
        os.makedirs(os.path.dirname(file), exist_ok=True)
        image.save(file)

    frozen = np.arange(SHADED, dtype=np.uint8)
    for name, snow in SNOWED.items():
        frozen[colour(name) + 1] = colour(snow) + 1
    save(frozen[out], {name: in_snow(name, pictures, colour) for name in art}, winter_file)
    save(out, art, file)


if __name__ == "__main__":
    if len(sys.argv) != 4:
        sys.exit(__doc__)
    main(*sys.argv[1:])
