#!/usr/bin/python3
"""Draws the picture sources of assets/pictures/. How to write one: docs/art.md.

    tools/pictures.py NAME ...   these pictures, or all of a file, enlarged side by side: build/look.png
    tools/pictures.py            everything, the same way

The build packs them with atlas.py.
"""
import math, os, sys
import numpy as np
from PIL import Image

HOME = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
SOURCES = os.path.join(HOME, "assets", "pictures")
LIGHT = (-0.46, -0.62, 0.636)                    # from the upper left, a little in front
BAYER = np.array(((0, 8, 2, 10), (12, 4, 14, 6), (3, 11, 1, 9), (15, 7, 13, 5)))
SHAPES = {"box", "oval", "poly", "blob", "line", "limb"}
STEPS = 5                                        # outline, shade, base, light, glint


class Palette:
    """Colours and materials. A pixel is a number: STEPS * (place of its material) + step; 0 to 4 are see-through."""

    def __init__(self, path=os.path.join(SOURCES, "palette.txt")):
        self.colours, self.letters, self.materials = {}, {}, {}
        for words in (line.split() for line in open(path) if line.strip() and not line.startswith("#")):
            if words[0] == "material":
                self.materials[words[1]] = words[2:]
            else:
                digits = words[2][1:] + ("" if len(words[2]) > 7 else "ff")
                self.colours[words[1]] = tuple(int(digits[i:i + 2], 16) for i in (0, 2, 4, 6))
                self.letters[words[0]] = words[1]
        assert not set(self.colours) & set(self.materials), set(self.colours) & set(self.materials)
        ramps = [("", [None] * STEPS), *self.materials.items()]
        self.first = {name: STEPS * place for place, (name, _) in enumerate(ramps)}
        self.plain = {}                          # where a single colour stands, so that it can grow lighter and darker
        for name, ramp in ramps[1:]:
            for step, colour in enumerate(ramp):
                self.plain.setdefault(colour, self.first[name] + step)
        for colour in self.colours:
            if colour not in self.plain:
                self.plain[colour] = STEPS * len(ramps)
                ramps.append((colour, [colour] * STEPS))
        self.shadow = self.plain["shadow"]
        names = [None, *self.colours]            # for pictures with a palette: 0 is see-through, then the colours in order
        self.place = np.array([names.index(colour) for _, ramp in ramps for colour in ramp], np.uint8)
        self.values = np.array([(0, 0, 0, 0), *self.colours.values()], np.uint8)


def dice(x, y, seed=0):
    """A number from 0 to 1 for each pixel, the same at every run."""
    n = (x * 374761393 + y * 668265263 + seed * 974634777) & 0xffffffff
    n = ((n ^ (n >> 13)).astype(np.uint64) * np.uint64(1274126177)).astype(np.int64) & 0xffffffff
    return ((n ^ (n >> 16)) & 0xffff) / 65536


def soft(x, y, size):
    """Dice that change smoothly over a distance."""
    x, y = x / size, y / size
    cx, cy = np.floor(x).astype(np.int64), np.floor(y).astype(np.int64)
    fx, fy = ((f * f * (3 - 2 * f)) for f in (x - cx, y - cy))
    top = dice(cx, cy, 7) * (1 - fx) + dice(cx + 1, cy, 7) * fx
    return top * (1 - fy) + (dice(cx, cy + 1, 7) * (1 - fx) + dice(cx + 1, cy + 1, 7) * fx) * fy


def curve(points, closed):
    """A smooth line through the points."""
    n, out = len(points), []
    for i in range(n if closed else n - 1):
        p = [points[(i + k) % n] if closed else points[min(max(i + k, 0), n - 1)] for k in (-1, 0, 1, 2)]
        for s in range(8):
            t = s / 8
            out.append(tuple(0.5 * (2 * p[1][c] + (p[2][c] - p[0][c]) * t
                             + (2 * p[0][c] - 5 * p[1][c] + 4 * p[2][c] - p[3][c]) * t * t
                             + (3 * p[1][c] - p[0][c] - 3 * p[2][c] + p[3][c]) * t ** 3) for c in (0, 1)))
    return out if closed else out + [points[-1]]


# --- shapes: arrays of h rows and w columns, true inside ------------------------------------------------------------
# Coordinates are pixel edges: 'box 0 0 1 1' is the first pixel.

def box(v, w, h):
    x, y, bw, bh = v[:4]
    r = v[4] if len(v) > 4 else 0
    mask = np.zeros((h, w), bool)
    mask[max(0, int(y)):max(0, int(y + bh)), max(0, int(x)):max(0, int(x + bw))] = True
    if r:
        py, px = np.ogrid[0.5:h, 0.5:w]
        dx, dy = np.maximum(np.maximum(x + r - px, px - (x + bw - r)), 0), np.maximum(np.maximum(y + r - py, py - (y + bh - r)), 0)
        mask &= dx * dx + dy * dy <= r * r
    return mask


def oval(v, w, h):
    x, y, bw, bh = v
    py, px = np.ogrid[0.5:h, 0.5:w]
    return ((px - x - bw / 2) / (bw / 2)) ** 2 + ((py - y - bh / 2) / (bh / 2)) ** 2 <= 1


def polygon(points, w, h):
    """Every row counts the edges to the left of a pixel: an odd number is inside."""
    (x0, y0), (x1, y1) = np.array(points, float).T[:, :, None], np.roll(np.array(points, float), -1, 0).T[:, :, None]
    rows = np.arange(0.5, h)
    with np.errstate(divide="ignore", invalid="ignore"):
        cuts = x0 + (rows - y0) * (x1 - x0) / (y1 - y0)
    edge, row = np.nonzero((y0 <= rows) != (y1 <= rows))
    column = np.clip(np.ceil(cuts[edge, row] - 0.5), 0, w).astype(int)
    return np.cumsum(np.bincount(row * (w + 1) + column, minlength=h * (w + 1)).reshape(h, w + 1), 1)[:, :w] % 2 == 1


def stroke(widths, points, w, h):
    """A line whose width runs from the first to the second of the widths."""
    mask, reach = np.zeros((h, w), bool), max(widths) / 2 + 1
    for i, ((x0, y0), (x1, y1)) in enumerate(zip(points, points[1:])):
        top, left = max(0, int(min(y0, y1) - reach)), max(0, int(min(x0, x1) - reach))
        qy, qx = np.ogrid[top + 0.5:min(h, int(max(y0, y1) + reach) + 1), left + 0.5:min(w, int(max(x0, x1) + reach) + 1)]
        qx, qy, dx, dy = qx - x0, qy - y0, x1 - x0, y1 - y0
        t = np.clip((qx * dx + qy * dy) / ((dx * dx + dy * dy) or 1), 0, 1)
        width = widths[0] + (widths[1] - widths[0]) * (i + t) / max(1, len(points) - 1)
        near = (qx - t * dx) ** 2 + (qy - t * dy) ** 2 <= width * width / 4 + 0.01
        mask[top:top + near.shape[0], left:left + near.shape[1]] |= near
    return mask


def shape(kind, v, w, h):
    if kind == "box":
        return box(v, w, h)
    if kind == "oval":
        return oval(v, w, h)
    widths, v = ((0, 0), v) if kind in ("poly", "blob") else ((v[0], v[0]), v[1:]) if kind == "line" else (v[:2], v[2:])
    points = list(zip(v[::2], v[1::2]))
    if kind in ("poly", "blob"):
        return polygon(curve(points, True) if kind == "blob" else points, w, h)
    return stroke(widths, curve(points, False) if kind == "limb" and len(points) > 2 else points, w, h)


def moved(a, dx, dy):
    """The same picture with every pixel's right (or lower …) neighbour in its place; nothing beyond the edges."""
    h, w = a.shape
    out = np.zeros_like(a)
    out[max(0, -dy):min(h, h - dy), max(0, -dx):min(w, w - dx)] = a[max(0, dy):min(h, h + dy), max(0, dx):min(w, w + dx)]
    return out


def around(a):
    return [moved(a, *by) for by in ((-1, 0), (1, 0), (0, -1), (0, 1))]


def depth(mask, reach):
    """How far each pixel lies from the edge of its shape, up to reach."""
    n = int(reach) + 1
    row, inner = np.zeros(mask.shape), mask
    for k in range(1, n + 1):                                       # along the row
        row += inner
        inner = mask & moved(mask, k, 0) & moved(mask, -k, 0) & inner
    best = row ** 2
    for dy in range(1, n + 1):
        best = np.minimum(best, dy * dy + np.minimum(moved(row, 0, dy), moved(row, 0, -dy)) ** 2)
    return np.where(mask, np.minimum(np.sqrt(best) - 0.5, reach), 0)


def thin(mask, rows):
    """Leaves out ever more pixels towards the upper edge, so that the colour above shines through."""
    out, run, h, w = mask.copy(), np.zeros(mask.shape[1]), *mask.shape
    for y in range(h):
        run = np.where(mask[y] & mask[y - 1], run + 1, 0) if y else run
        out[y] &= run >= rows * (np.resize(BAYER[y % 4], w) + 0.5) / 16
    return out


TEXTURES = {                                     # steps to add at a pixel; n is the size of the pattern
    "planks": lambda x, y, n: -1 * ((y % n == n - 1) | (dice(x // 5, y // n) < 0.10) & (y % n == n // 2)),
    "boards": lambda x, y, n: -1 * ((x % n == n - 1) | (dice(x // n, y // 4) < 0.10) & (x % n == n // 2)),
    "bricks": lambda x, y, n: np.where((y % n == n - 1) | ((x + (y // n % 2) * n) % (2 * n) == 0), -1, 1 * (dice((x + (y // n % 2) * n) // (2 * n), y // n) < 0.2)),
    "specks": lambda x, y, n: np.where(dice(x, y) < 1 / n, -1, 1 * (dice(x, y, 1) < 0.6 / n)),
    "leaves": lambda x, y, n: np.array((1, 0, 0, -1))[(dice((x + y // 2) // n, (y + (x // n) % 2) // 2, 3) * 4).astype(int)],
    "weave":  lambda x, y, n: np.where((x + y) % n == 0, -1, 1 * ((x - y) % n == 0)),
    "stripes": lambda x, y, n: -1 * (x // n % 2 + 0 * y),
    "bands":  lambda x, y, n: -1 * (y // n % 2 + 0 * x),
    "patches": lambda x, y, n: (lambda v: 1 * (v > 0.66) - 1 * (v < 0.22))(0.7 * soft(x, y * 1.8, n) + 0.3 * soft(x, y * 1.8, n / 3)),
}


class Picture:
    def __init__(self, name, w, h, kit):
        self.name, self.w, self.h, self.kit = name, w, h, kit
        self.pivot, self.slice, self.pixels = (0, 0), (0, 0, 0, 0), np.zeros((h, w), np.int16)

    def paint(self, material, mask, o):
        """Fills the mask with light and shade, and draws its outline round it."""
        filled = self.pixels > 0
        if o.get("inside"):
            mask = mask & filled
        if not mask.any():
            return
        rows, columns = np.nonzero(mask.any(1))[0], np.nonzero(mask.any(0))[0]
        top, left = max(0, rows[0] - 1), max(0, columns[0] - 1)     # only where the shape is
        part = np.s_[top:rows[-1] + 2, left:columns[-1] + 2]
        mask, filled, pixels = mask[part], filled[part], self.pixels[part]
        steps = self.lit(mask, o.get("round", 2.0))
        if not o.get("bare"):
            edge = np.logical_or.reduce(around(mask)) & ~mask
            if o.get("soft"):
                edge &= ~filled
            if o.get("inside"):
                edge &= filled
            pixels[edge] = self.kit.first[material]
        if "tex" in o:
            y, x = np.mgrid[top:top + mask.shape[0], left:left + mask.shape[1]]
            steps = np.maximum(1, steps + TEXTURES[o["tex"][0]](x, y, o["tex"][1]))
        tone = o.get("tone", 0)
        pixels[mask] = (self.kit.first[material] + np.clip(steps + tone, 0 if tone < -1 else 1, 4))[mask]

    @staticmethod
    def lit(mask, reach):
        """How light the pixels of a shape are that curves away towards its edge."""
        if not reach:
            return np.full(mask.shape, 2)
        d = depth(mask, reach)
        for _ in range(2 if reach > 2 else 0):                      # softens the creases
            d = np.where(mask, (4 * d + sum(around(d))) / 8, 0)
        left, right, above, below = around(d)
        gx, gy = right - left, below - above
        length = np.hypot(gx, gy)
        length[length == 0] = 1
        t = 1 - np.minimum(1, d / reach)
        lit = -gx / length * t * LIGHT[0] - gy / length * t * LIGHT[1] + np.sqrt(np.maximum(0, 1 - t * t)) * LIGHT[2]
        steps = 1 + (lit >= 0.36) + (lit >= 0.83) + (lit >= (0.975 if reach > 2 else 2))
        if reach > 2:                                               # no lonely pixels: they join the most common neighbour
            near = around(np.where(mask, steps, 0))
            count = np.stack([sum(1 * (n == step) for n in near) for step in range(1, 5)])
            alone = (count.sum(0) > 2) & (np.take_along_axis(count, steps[None] - 1, 0)[0] == 0)
            steps = np.where(alone, count.argmax(0) + 1, steps)
        return steps

    def paste(self, other, x, y, flip=False):
        art = other.pixels[:, ::-1] if flip else other.pixels
        art = art[max(0, -y):self.h - y, max(0, -x):self.w - x]
        room = self.pixels[max(0, y):max(0, y) + art.shape[0], max(0, x):max(0, x) + art.shape[1]]
        shown = (art > 0) & ((art != self.kit.shadow) | (room == 0))
        room[shown] = art[shown]

    def tint(self, mask, by):
        at = mask & (self.pixels % STEPS > 0)
        self.pixels[at] += np.clip(self.pixels[at] % STEPS + by, 1, 4) - self.pixels[at] % STEPS

    def dot(self, x, y, pixel):
        if not (0 <= x < self.w and 0 <= y < self.h):
            raise ValueError(f"{x} {y} is outside")
        self.pixels[y, x] = pixel

    def places(self):
        """The pixels as places in the palette."""
        return self.kit.place[self.pixels]

    def image(self):
        return Image.fromarray(self.kit.values[self.places()], "RGBA")


# --- reading ----------------------------------------------------------------------------------------------------------

def number(word):
    try:
        return float(word)
    except ValueError:
        return None


def figure(words, pic):
    """The pixels that a line speaks of, and its options."""
    mask, options, i, sign = np.zeros((pic.h, pic.w), bool), {}, 0, "+"
    while i < len(words):
        word = words[i]
        i += 1
        if word in ("+", "-", "&"):
            sign = word
        elif word in SHAPES:
            v = []
            while i < len(words) and number(words[i]) is not None:
                v.append(number(words[i]))
                i += 1
            new = shape(word, v, pic.w, pic.h)
            mask = mask | new if sign == "+" else mask & new if sign == "&" else mask & ~new
        elif word == "tex":
            options["tex"] = (words[i], int(words[i + 1]))
            i += 2
        elif word in ("round", "tone", "fade"):
            options[word] = int(words[i]) if word == "tone" else number(words[i])
            i += 1
        elif word == "flat":
            options["round"] = 0
        elif word == "mirror":
            mask = mask | mask[:, ::-1]
        elif word in ("soft", "bare", "inside"):
            options[word] = True
        else:
            raise ValueError("unknown word " + word)
    return mask, options


def draw(name, lines, pictures):
    """Carries out the lines of one picture."""
    kit, pic, grid = pictures.kit, None, None
    for place, line in lines:
        words = line.split("#")[0].split() if not line.lstrip().startswith("|") else [line.strip()]
        if not words:
            continue
        try:
            if words[0].startswith("|"):                            # a row of a letter grid
                x, y = grid
                for i, letter in enumerate(words[0].strip("|")):
                    if letter in kit.letters:
                        pic.dot(x + i, y, kit.plain[kit.letters[letter]])
                    elif letter == "-":
                        pic.dot(x + i, y, 0)
                grid = (x, y + 1)
            elif words[0] == "picture":
                pic = Picture(name, int(words[2]), int(words[3]), kit)
                for option, count in (("pivot", 2), ("slice", 4)):
                    if option in words:
                        at = words.index(option) + 1
                        setattr(pic, option, tuple(int(n) for n in words[at:at + count]))
            elif words[0] == "grid":
                grid = (int(words[1]), int(words[2]))
            elif words[0] == "use":
                pic.paste(pictures[words[1]], int(words[2]), int(words[3]), "flip" in words)
            elif words[0] == "dots":
                v = [int(n) for n in words[2:]]
                for x, y in zip(v[::2], v[1::2]):
                    pic.dot(x, y, kit.plain[words[1]])
            else:
                mask, options = figure(words[1:], pic)
                if words[0] in ("shade", "light"):
                    pic.tint(mask, options.get("tone", 1) * (-1 if words[0] == "shade" else 1))
                elif words[0] == "clear":
                    pic.pixels[mask] = 0
                elif words[0] in kit.materials:
                    pic.paint(words[0], mask, options)
                else:                                               # a plain colour, without light or outline
                    if options.get("fade"):
                        mask = thin(mask, options["fade"])
                    if options.get("inside"):
                        mask = mask & (pic.pixels > 0)
                    if words[0] == "shadow":
                        mask = mask & (pic.pixels == 0)
                    pic.pixels[mask] = kit.plain[words[0]]
        except (IndexError, KeyError, ValueError, TypeError, AttributeError) as e:
            sys.exit(f"{place}: {e!r}: {line.strip()}")
    return pic


class Pictures(dict):
    """Name to picture; each is drawn when first asked for, so that 'use' works in any order."""

    def __init__(self, folder=SOURCES):
        self.kit, self.sources, self.files = Palette(os.path.join(folder, "palette.txt")), {}, {}
        for file in sorted(f for f in os.listdir(folder) if f.endswith(".pic")):
            for count, line in enumerate(open(os.path.join(folder, file)), 1):
                if line.startswith("picture "):
                    name = line.split()[1]
                    if name in self.sources:
                        sys.exit(f"{file}:{count}: {name} is there twice")
                    lines, self.files[name] = self.sources.setdefault(name, []), file[:-4]
                if self.sources:
                    lines.append((f"{file}:{count}", line))

    def __missing__(self, name):
        self[name] = draw(name, self.sources[name], self)
        return self[name]


# --- looking ----------------------------------------------------------------------------------------------------------

def sheet(images, scale, width=1400, gap=8):
    """Pictures side by side on shelves, enlarged."""
    x = y = row = gap
    places = []
    for image in images:
        w, h = image.width * scale, image.height * scale
        if x + w + gap > width:
            x, y, row = gap, y + row + gap, 0
        places.append((image, x, y))
        x, row = x + w + gap, max(row, h)
    out = Image.new("RGBA", (width, y + row + gap), (201, 183, 160, 255))
    for image, px, py in places:
        out.alpha_composite(image.resize((image.width * scale, image.height * scale), Image.NEAREST), (px, py))
    return out


def main(wanted):
    pictures = Pictures()
    names = [n for a in wanted or [""] for n, file in pictures.files.items() if n.startswith(a) or file == a]
    if not names:
        sys.exit("no such picture: " + " ".join(wanted))
    images = [pictures[n].image() for n in names]
    big, small = sheet(images, 4 if wanted else 2), sheet(images, 1)
    both = Image.new("RGBA", (big.width, big.height + small.height))
    both.paste(big, (0, 0))
    both.paste(small, (0, big.height))
    out = os.path.join(HOME, "build", "look.png")
    os.makedirs(os.path.dirname(out), exist_ok=True)
    both.save(out)
    print(out)


if __name__ == "__main__":
    main(sys.argv[1:])
