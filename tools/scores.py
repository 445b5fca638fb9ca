#!/usr/bin/python3
"""Plays the text scores of assets/sounds/. How to write one: docs/sound.md.

    tools/scores.py look            lengths and loudness of all sounds
    tools/scores.py look NAME ...   of these; also build/NAME.wav and build/look.png: loudness curve above, spectrum over time
                                    below, 60 Hz to 16 kHz
    tools/scores.py read NAME ...   music on paper: how loud each voice is where it plays, and every semitone rub that lasts
    tools/scores.py build FOLDER    for the game: FOLDER/*.ogg and the table sounds.txt with their lengths in seconds;
                                    plays only what changed
"""
import glob, hashlib, os, re, subprocess, sys, wave
from concurrent.futures import ProcessPoolExecutor
from multiprocessing import Pool
import numpy as np

HOME = os.path.dirname(os.path.dirname(os.path.abspath(__file__)))
SOURCES = os.path.join(HOME, "assets", "sounds")
RATE = 44100
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
NAMES = "C C# D D# E F F# G G# A A# B".split()


def semitones(name):
    """D4 -> 62, A4 -> 69."""
    m = re.fullmatch(r"([A-G])([#b]?)(\d)", name)
    if not m:
        raise ValueError("not a note: " + name)
    return STEPS[m[1]] + {"#": 1, "b": -1, "": 0}[m[2]] + 12 * int(m[3]) + 12


def hertz(note):
    return 440 * 2 ** ((note - 69) / 12)


def noise(count, seed):
    """The same white noise on every machine: splitmix64 of the sample's number, as -1 to 1."""
    with np.errstate(over="ignore"):
        z = (np.arange(1, count + 1, dtype=np.uint64) + np.uint64(seed * 1000003)) * np.uint64(0x9E3779B97F4A7C15)
        z = (z ^ z >> np.uint64(30)) * np.uint64(0xBF58476D1CE4E5B9)
        z = (z ^ z >> np.uint64(27)) * np.uint64(0x94D049BB133111EB)
        return (z >> np.uint64(11)).astype(float) / 2 ** 52 - 1


# --- one layer of an instrument -----------------------------------------------------------------------------------

def phase(pitch):
    return 2 * np.pi * np.cumsum(pitch) / RATE


def ring(values, pitch, t, seed):
    """Struck things: partials of ratio, level and seconds until silence (at A4; lower notes ring longer)."""
    p, out = phase(pitch), np.zeros(len(t))
    stretch = (440 / pitch[0]) ** 0.5
    for ratio, level, fade in zip(*[iter(values)] * 3):
        if ratio * pitch.max() < 16000:
            out += level * np.exp(-6.9 * t / (fade * stretch)) * np.sin(ratio * p)
    return out


def fm(values, pitch, t, seed):
    """A sine shaken by another: ratio, depth and seconds until the shaking has gone."""
    ratio, depth, fade = values
    p = phase(pitch)
    return np.sin(p + depth * np.exp(-6.9 * t / fade) * np.sin(ratio * p))


def reed(values, pitch, t, seed):
    """Harmonics up to a number, each weaker by a power; the third value is the distance of two ranks in cents."""
    count, tilt, cents = values
    out = np.zeros(len(t))
    for side in (-0.5, 0.5):
        p = phase(pitch) * 2 ** (side * cents / 1200) + side
        for k in range(1, int(count) + 1):
            if k * pitch.max() < 14000:
                out += np.sin(k * p + k * k) / k ** tilt / 2
    return out


def pluck(values, pitch, t, seed):
    """Karplus-Strong: one period runs round a loop that dulls it. Seconds until silence (at A4), dulling, tilt."""
    fade, dull, tilt = values
    period = RATE / pitch[0]
    whole, part = int(period), period - int(period)
    delays = np.array([-1, 0, 1, 2.0])                              # Lagrange: a delay of 1 + part samples
    late = [np.prod([(part - d) / (e - d) for d in delays if d != e]) for e in delays]
    taps = np.convolve([dull / 2, 1 - dull, dull / 2], late) * 10 ** (-3 * period / RATE / (fade * (440 / pitch[0]) ** 0.5))
    back = whole - 2
    head, shape = whole + 6, np.zeros(whole + 6)
    for k in range(1, int(min(7000, RATE / 3) / pitch[0]) + 1):     # plucked at two ninths of its length
        shape += np.sin(np.pi * k * 2 / 9) / k ** tilt * np.sin(2 * np.pi * k * np.arange(head) / period + 0.4 * k)
    y = np.zeros(head + len(t) + back)
    y[:head] = shape / np.abs(shape).max()
    for n in range(head, head + len(t), back):
        y[n:n + back] = np.convolve(y[n - back - 5:n], taps, "valid")
    return y[:len(t)]


def air(values, pitch, t, seed):
    return noise(len(t), seed)


def grains(values, pitch, t, seed):
    """Crackling: so many grains a second, each so many seconds long."""
    rate, fade = values
    hits = np.where(noise(len(t), seed + 7) > 1 - 2 * rate / RATE, 0.3 + 0.7 * np.abs(noise(len(t), seed + 8)), 0)
    shape = np.exp(-6.9 * np.arange(int(fade * RATE) + 1) / (fade * RATE))
    return np.tanh(1.5 * noise(len(t), seed) * np.convolve(hits, shape)[:len(t)])


KINDS = {"ring": ring, "fm": fm, "reed": reed, "pluck": pluck, "air": air, "grains": grains}


def filtered(x, kind, cut, q):
    """State variable filter; the cut may move. It remembers two numbers. So that not every sample must wait for the one
    before, the sound is cut into equal blocks that run side by side: each once from silence, and once for either number."""
    count = len(x)
    side = int(count ** 0.5) + 1
    blocks = lambda v, rest: np.pad(v, (0, side * side - count), constant_values=rest).reshape(side, side).T
    g = np.tan(np.pi * np.clip(cut, 20, RATE * 0.45) / RATE)
    k = 1 / q
    a, b, x = blocks(1 / (1 + g * (g + k)), 0), blocks(g, 0), blocks(x, 0)
    s1, s2, heard = np.zeros((3, side)), np.zeros((3, side)), np.empty((side, 3, side))
    s1[1], s2[2], v0 = 1, 1, np.zeros((3, side))
    for n in range(side):
        v0[0] = x[n]
        v1 = a[n] * (s1 + b[n] * (v0 - s2))
        v2 = s2 + b[n] * v1
        s1, s2 = 2 * v1 - s1, 2 * v2 - s2
        heard[n] = v2 if kind == "low" else v1 * k if kind == "band" else v0 - k * v1 - v2
    begin, end = np.zeros((2, side)), np.stack([s1, s2])             # what each block remembers when it begins
    for n in range(1, side):
        begin[:, n] = end[:, 0, n - 1] + end[:, 1, n - 1] * begin[0, n - 1] + end[:, 2, n - 1] * begin[1, n - 1]
    return (heard[:, 0] + heard[:, 1] * begin[0] + heard[:, 2] * begin[1]).T.reshape(-1)[:count]


class Instrument:
    """Some layers that sound together. Without `release` a note rings until it has faded, however short it is written."""

    def __init__(self, name):
        self.name, self.layers, self.home, self.cache, self.source = name, [], 69, {}, ""

    def note(self, start, end, seconds, take=0):
        """From one pitch (in semitones) to another in so many seconds."""
        held = any("release" in o or "swell" in o for _, _, o in self.layers) or start != end
        key = (start, end, round(seconds, 3) if held else 0, take)
        if key not in self.cache:
            self.cache[key] = sum_of([self.layer(n, *layer, start, end, seconds, take) for n, layer in enumerate(self.layers)])
        return self.cache[key]

    def layer(self, number, source, values, o, start, end, seconds, take):
        stretch = (440 / hertz(start)) ** 0.5
        release = o.get("release", [0])[0]
        if "swell" in o:
            length = seconds
        elif "release" in o:
            length = seconds + release
        else:
            length = o["fade"][0] if "fade" in o else max(values[2::3] if source == "ring" else values[:1]) * stretch
        if "fade" in o:
            length = min(length, o["fade"][0])
        t = np.arange(max(int(length * RATE), 64)) / RATE
        pitch = hertz(start + (end - start) * np.minimum(t / max(seconds, 1e-3), 1))
        if "bend" in o:                                             # begins so many semitones off, arrives after seconds
            pitch = pitch * 2 ** (o["bend"][0] * np.exp(-5 * t / o["bend"][1]) / 12)
        if "vibrato" in o:                                          # a second, cents; sets in late, as players do
            pitch = pitch * 2 ** (o["vibrato"][1] / 1200 * np.sin(2 * np.pi * o["vibrato"][0] * t) * np.clip(t / 0.5 - 0.3, 0, 1))
        x = KINDS[source](values, pitch, t, 31 * number + 101 * take + len(self.name))
        for kind in ("low", "band", "high"):
            if kind in o:                                           # below 40 a multiple of the pitch, else hertz
                cut = pitch * o[kind][0] if o[kind][0] < 40 else np.full(len(t), o[kind][0])
                x = filtered(x, kind, cut, o[kind][1] if len(o[kind]) > 1 else 0.7)
        if "fade" in o:
            x = x * np.exp(-6.9 * t / o["fade"][0])
        if "swell" in o:                                            # the share of its length at which it is loudest
            top = o["swell"][0] * length
            x = x * np.sin(np.pi / 2 * np.minimum(t / top, 1)) ** 2
            x = x * np.cos(np.pi / 2 * np.clip((t - top) / (length - top), 0, 1)) ** 2
        if "release" in o:
            x = x * np.cos(np.pi / 2 * np.clip((t - seconds) / release, 0, 1)) ** 2
        attack = o.get("attack", [0.0015])[0]
        x = x * np.sin(np.pi / 2 * np.minimum(t / attack, 1)) ** 2
        end_fade = min(len(t) // 4, 400)
        x[-end_fade:] *= np.linspace(1, 0, end_fade)
        return x * o.get("level", [1])[0]


def sum_of(parts):
    out = np.zeros(max(map(len, parts)))
    for part in parts:
        out[:len(part)] += part
    return out


# --- reading ------------------------------------------------------------------------------------------------------

def lines(path):
    for number, line in enumerate(open(path), 1):
        words = re.sub(r"(^|\s)#(\s.*|$)", "", line).split()       # "# " opens a comment; F#4 is a note
        if words:
            yield words, "%s:%d: " % (os.path.basename(path), number)


def options(words):
    """`level 0.3 low 2 0.9` -> {level: [0.3], low: [2, 0.9]}."""
    found, values = {}, None
    for word in words:
        if re.fullmatch(r"-?[\d.]+", word):
            values.append(float(word))
        else:
            values = found[word] = []
    return found


def read_instruments():
    found = {}
    for words, where in lines(os.path.join(SOURCES, "instruments.txt")):
        if words[0] == "instrument":
            one = found[words[1]] = Instrument(words[1])
            one.home = semitones(words[2])
        elif words[0] in KINDS:
            o = options(words)
            one.layers.append((words[0], o.pop(words[0]), o))
        else:
            raise ValueError(where + "unknown source " + words[0])
        one.source += " ".join(words) + "\n"
    return found


class Sound:
    def __init__(self, name):
        self.name, self.events, self.voices, self.parts, self.order, self.source = name, [], {}, {}, [], ""
        self.settings = {"level": -20, "room": 0.1, "tempo": 100, "bar": [8, 2], "swing": 0.5}
        self.loop = False

    def beats(self):
        """The music as events, and its length in seconds."""
        columns, per_beat = self.settings["bar"]
        step, swing = 60 / self.settings["tempo"] / per_beat, self.settings["swing"]

        def time(column):                                          # swing: the second half of a beat comes late
            whole = int(column)
            if column == whole:
                return step * (column + (2 * swing - 1 if column % 2 else 0))
            return time(whole) + (column - whole) * (time(whole + 1) - time(whole))

        found, start = [], 0
        for name in self.order:
            part = self.parts[name]
            for voice, bars in part["voices"].items():
                if len(bars) != part["bars"]:
                    raise ValueError("%s: %s has %d bars in part %s, others %d" % (self.name, voice, len(bars), name, part["bars"]))
                common = {"voice": voice, "instrument": self.voices[voice][0], "o": self.voices[voice][1]}
                open_notes = []
                for n, token in enumerate(token for bar in bars for token in bar):
                    for half, piece in enumerate(token.split("/")):
                        at = start + n + half / 2
                        if piece == "-":
                            continue
                        for event in open_notes:
                            event["until"] = at
                        open_notes = []
                        if piece == ".":
                            continue
                        force = {"!": 1.35, "?": 0.6}.get(piece[-1], 1)
                        force *= 1.06 if n % columns == 0 else 1 if n % per_beat == 0 else 0.88
                        open_notes = [dict(common, note=note, at=at, force=force, roll=piece[-1] == "~")
                                      for note in piece.rstrip("!?~").split("+")]
                        found += open_notes
                for event in open_notes:
                    event["until"] = start + len(bars) * columns
            start += part["bars"] * columns
        for event in [e for e in found if e["roll"]]:              # struck again and again, swelling, until its end
            strikes = int(3 * (event["until"] - event["at"]))
            found += [dict(event, at=event["at"] + n / 3, force=event["force"] * (0.35 + 0.3 * n / strikes)) for n in range(1, strikes)]
        for number, event in enumerate(found):
            event["time"], event["length"] = time(event["at"]), time(event["until"]) - time(event["at"])
            drift = noise(2, number + 1)                           # nobody on this island plays like a clock
            event["time"] = max(0, event["time"] + 0.004 * drift[0])
            event["force"] *= 1 + 0.07 * drift[1]
        return found, start * step


def read_playlist():
    """The tunes of the island, in turn."""
    return [name for path in glob.glob(os.path.join(SOURCES, "*.score")) for words, _ in lines(path) if words[0] == "playlist" for name in words[1:]]


def read_scores():
    found = {}
    for path in sorted(glob.glob(os.path.join(SOURCES, "*.score"))):
        sound = part = None
        for words, where in lines(path):
            key = words[0]
            if key == "sound":
                if words[1] in found:
                    raise ValueError(where + words[1] + " is there twice")
                sound, part = found.setdefault(words[1], Sound(words[1])), None
            elif key == "playlist":
                continue
            elif key in ("level", "room", "tempo", "length", "swing"):
                sound.settings[key] = float(words[1])
            elif key == "bar":
                sound.settings["bar"] = [int(w) for w in words[1:3]]
            elif key == "loop":
                sound.loop = True
            elif key == "voice":
                sound.voices[words[1]] = (words[2], options(words[3:]))
            elif key == "play":
                sound.order += words[1:]
            elif key == "part":
                like = sound.parts[words[3]]["voices"] if len(words) > 2 else {}
                part = sound.parts[words[1]] = {"voices": {v: list(b) for v, b in like.items()}, "bars": 0, "own": set()}
            elif len(words) > 1 and words[1] == "|":
                if key not in sound.voices:
                    raise ValueError(where + "no voice " + key)
                if key not in part["own"]:                         # the first line replaces what `like` brought
                    part["voices"][key] = []
                    part["own"].add(key)
                bars = part["voices"][key]
                for bar in " ".join(words[2:]).strip("| ").split("|"):
                    tokens, columns = bar.split(), sound.settings["bar"][0]
                    if tokens == ["%"]:
                        tokens = list(bars[-1])
                    elif tokens == ["."]:
                        tokens *= columns
                    if len(tokens) != columns:
                        raise ValueError("%sbar %d of %s has %d columns" % (where, len(bars) + 1, key, len(tokens)))
                    bars.append(tokens)
                part["bars"] = max(len(b) for b in part["voices"].values())
            elif re.fullmatch(r"[\d.]+", key):                      # effects: time instrument note[>note] options
                pitched = len(words) > 2 and re.match(r"[A-G]", words[2])
                notes = words[2].split(">") if pitched else ["x"]
                o = options(words[3 if pitched else 2:])
                sound.events.append({"time": float(key), "instrument": words[1], "note": notes[0], "to": notes[-1],
                                     "length": o.get("for", [0.2])[0], "force": 1, "o": o})
            else:
                raise ValueError(where + "not understood: " + " ".join(words))
            sound.source += " ".join(words) + "\n"
    return found


# --- mixing -------------------------------------------------------------------------------------------------------

def looped(x, delay, taps, gain):
    """y[n] = x[n] + gain * (taps of y, delay samples ago), a block of one delay at a time."""
    y = np.concatenate([np.zeros(delay + 1), x])
    for n in range(delay + 1, len(y), delay):
        m = min(delay, len(y) - n)
        y[n:n + m] += gain * (taps[0] * y[n - delay:n - delay + m] + taps[1] * y[n - delay - 1:n - delay - 1 + m])
    return y[delay + 1:]


def repeated(x, delay, gain):
    """y[n] = x[n] + gain * y[n - delay], in ever longer steps."""
    y = x.copy()
    while gain > 1e-6 and delay < len(y):
        y[delay:] += gain * y[:-delay].copy()
        delay, gain = 2 * delay, gain * gain
    return y


def room(x, side):
    """A hut of planks: four dulled echoes side by side, then two that scatter them. Half a second long."""
    out = sum(looped(x, d + 19 * side, (0.62, 0.38), 10 ** (-3 * d / RATE / 0.55)) for d in (887, 1021, 1171, 1303)) / 4
    for delay in (241 + 7 * side, 83 + 5 * side):
        fed = repeated(out, delay, 0.6)
        out = np.concatenate([np.zeros(delay), fed])[:len(out)] * (1 - 0.36) - 0.6 * out
    return out


def weighted(x):
    """What the ear makes of it: the K weighting of ITU-R BS.1770, as power a sample, both sides together."""
    size = 1 << (x.shape[1] - 1).bit_length()
    z = np.exp(-2j * np.pi * np.fft.rfftfreq(size))
    shelf = (1.53090959 - 2.65116903 * z + 1.16916686 * z * z) / (1 - 1.66363794 * z + 0.71265753 * z * z)
    cut = (1 - 2 * z + z * z) / (1 - 1.98916967 * z + 0.98919904 * z * z)
    return sum(np.fft.irfft(np.fft.rfft(side, size) * shelf * cut, size)[:x.shape[1]] ** 2 for side in x)


def loudness(x, whole):
    """Music: all of it. Effects: the loudest fifth of a second. In LUFS."""
    power = weighted(x)
    window = len(power) if whole else RATE // 5
    sums = np.concatenate([[0], np.cumsum(power)])
    best = (sums[window:] - sums[:-window]).max() if len(power) > window else sums[-1]
    return 10 * np.log10(best / window + 1e-12) - 0.691


def render(sound, instruments, voice=None):
    """The finished sound: two rows of samples. With a voice only that one, as loud as it is in the whole."""
    events, length = sound.beats() if sound.order else (sound.events, 0)
    if voice:
        events = [e for e in events if e["voice"] == voice]
    notes = []
    for number, event in enumerate(events):
        if event["instrument"] not in instruments:
            raise ValueError("%s: no instrument %s" % (sound.name, event["instrument"]))
        instrument = instruments[event["instrument"]]
        start = instrument.home if event["note"] == "x" else semitones(event["note"])
        end = start if event.get("to", "x") == "x" else semitones(event["to"])
        notes.append((int(event["time"] * RATE), event, instrument.note(start, end, event["length"], number % 2 if sound.order else number)))
    size = max(at + len(x) for at, _, x in notes)
    mix, wet = np.zeros((2, size)), np.zeros((2, size))
    for at, event, x in notes:
        o, pan = event["o"], event["o"].get("pan", [0])[0]
        for side in (0, 1):
            part = x * (event["force"] * o.get("vol", [1])[0] * np.sqrt(0.5 + (side - 0.5) * pan))
            mix[side, at:at + len(x)] += part
            wet[side, at:at + len(x)] += part * o.get("room", [1])[0]
    if sound.loop:                                                  # tails and echoes run on into the beginning
        size = int(round(length * RATE))
        fold = lambda x: np.pad(x, ((0, 0), (0, -x.shape[1] % size))).reshape(2, -1, size).sum(1)
        mix, wet = fold(mix), fold(wet)
        lead = np.concatenate([wet[:, -RATE:], wet], 1)
        mix += sound.settings["room"] * np.stack([room(lead[s], s)[RATE:] for s in (0, 1)])
    else:
        tail = int(0.6 * RATE) if sound.settings["room"] else 0
        mix, wet = (np.pad(x, ((0, 0), (0, tail))) for x in (mix, wet))
        mix += sound.settings["room"] * np.stack([room(wet[s], s) for s in (0, 1)])
        if "length" in sound.settings:
            end = int(round(sound.settings["length"] * RATE))
            mix, out = np.pad(mix, ((0, 0), (0, max(0, end - mix.shape[1]))))[:, :end], end // 7
        else:                                                       # ends where it can't be heard any more
            loud = np.nonzero(np.abs(mix).max(0) > 0.003 * np.abs(mix).max())[0]
            mix, out = mix[:, :loud[-1] + 1], min(loud[-1] // 5, RATE // 20)
        mix[:, -out:] *= np.cos(np.linspace(0, np.pi / 2, out)) ** 2
    if not voice:
        sound.gain = 10 ** ((sound.settings["level"] - loudness(mix, sound.loop)) / 20)
    return mix * sound.gain


# --- writing and looking ------------------------------------------------------------------------------------------

def samples(x):
    return (np.clip(x.T, -1, 1) * 32767).round().astype("<i2").tobytes()


def measure(sound, x):
    """A line of the table. `edge` is the step into the first sample and out of the last; for a loop the step round its
    end against the largest of the 200 steps beside it."""
    power = np.abs(np.fft.rfft(x.sum(0))) ** 2
    high = power[int(300 * x.shape[1] / RATE):].sum() / power.sum()
    if sound.loop:
        near = np.concatenate([x[:, -100:], x[:, :100]], 1)
        steps = np.abs(np.diff(near, axis=1)).max(0)
        edge = "%.2f" % (steps[99] / steps.max())
    else:
        edge = "%.4f" % max(np.abs(x[:, 0]).max(), np.abs(x[:, -1]).max())
    return "%-24s %6.2f s  peak %5.1f dB  %6.1f LUFS  above 300 Hz %3.0f %%  edge %s" % (
        sound.name, x.shape[1] / RATE, 20 * np.log10(np.abs(x).max()), loudness(x, sound.loop), 100 * high, edge)


def picture(x, width=900, height=200):
    """Loudness curve above, spectrum below (a row is a quarter tone, dark is loud, a red line every octave of D)."""
    mono, window = x.mean(0), 4096 if x.shape[1] > 4 * RATE else 1024
    padded = np.pad(mono, window // 2)
    starts = np.linspace(0, len(mono) - 1, width).astype(int)
    frames = np.stack([padded[s:s + window] for s in starts]) * np.hanning(window)
    spectrum = np.abs(np.fft.rfft(frames, 8192)).T
    rows = 60 * 2 ** (np.arange(height)[::-1] / 24.7)
    db = 20 * np.log10(spectrum[np.minimum((rows * 8192 / RATE).astype(int), 4096)] / spectrum.max() + 1e-6)
    shade = np.clip(-db / 70, 0, 1) * 255
    image = np.stack([shade] * 3, 2)
    for k in range(7):
        row = height - 1 - int(24.7 * np.log2(73.4 * 2 ** k / 60))
        image[max(row, 0), :, 1:] *= 0.6
    curve = np.full((80, width, 3), 255.0)
    for c, s in enumerate(starts):
        top = np.abs(mono[s:s + max(len(mono) // width, 1)]).max() / np.abs(mono).max()
        curve[int(79 * (1 - top)):, c] = (33, 90, 130)
    return np.concatenate([curve, image, np.full((6, width, 3), 160.0)])


def read_aloud(sound):
    """Prints the balance, and each pair of notes a semitone apart (or its octaves) that sounds for a beat or more."""
    columns, per_beat = sound.settings["bar"]
    events, length = sound.beats()
    events = [dict(e, pitch=semitones(e["note"])) for e in events if e["note"] != "x"]
    bars = [(name, b + 1) for name in sound.order for b in range(sound.parts[name]["bars"])]
    print("%s: %d bars, %.1f s" % (sound.name, len(bars), length))
    instruments = read_instruments()
    render(sound, instruments)
    for voice in sound.voices:
        x = render(sound, instruments, voice)
        power = weighted(np.pad(x, ((0, 0), (0, -x.shape[1] % RATE)))).reshape(-1, RATE).mean(1)    # second by second
        heard = power[power > power.max() / 100]
        print("  %-8s %6.1f LUFS while it plays, %3.0f %% of the time, peak %5.1f dB" % (
            voice, 10 * np.log10(heard.mean()) - 0.691, 100 * len(heard) / len(power), 20 * np.log10(np.abs(x).max())))
    for n, a in enumerate(events):
        for b in events[n + 1:]:
            start, end = max(a["at"], b["at"]), min(a["until"], b["until"])
            if end - start >= per_beat and (a["pitch"] - b["pitch"]) % 12 in (1, 11):
                print("  %s bar %d, column %d: %s %s against %s %s" % (
                    *bars[int(start // columns)], start % columns + 1, a["voice"], a["note"], b["voice"], b["note"]))


def key(sound, instruments):
    """The same as long as a sound would come out the same."""
    played = {e["instrument"] for e in sound.events} | {voice[0] for voice in sound.voices.values()}
    tools = open(__file__).read()
    return hashlib.sha1((tools + sound.source + "".join(instruments[i].source for i in sorted(played) if i in instruments)).encode()).hexdigest()


def play(name):
    sound = read_scores()[name]
    return sound, render(sound, read_instruments())


def pack(task):
    name, path = task
    _, x = play(name)
    subprocess.run(["oggenc", "-Q", "-q", "3", "-s", "1", "-r", "-B", "16", "-C", "2", "-R", str(RATE), "-o", path + ".new", "-"], input=samples(x), check=True)
    os.replace(path + ".new", path)
    return name, x.shape[1] / RATE


def build(folder):
    sounds, instruments = read_scores(), read_instruments()
    path = lambda name: os.path.join(folder, name + ".ogg")
    made = os.path.join(folder, "..", "sounds.made")                # name, key and length of what lies there
    before = {words[0]: words[1:] for words in map(str.split, open(made))} if os.path.exists(made) else {}
    now = {name: [key(sound, instruments), None] for name, sound in sounds.items()}
    for name in now:
        if name in before and before[name][0] == now[name][0] and os.path.exists(path(name)):
            now[name] = before[name]
    os.makedirs(folder, exist_ok=True)
    for file in os.listdir(folder):
        if file.endswith(".ogg") and file[:-4] not in now:
            os.remove(os.path.join(folder, file))
    new = sorted((name for name in now if now[name][1] is None), key=lambda n: (-len(sounds[n].order), n))      # the long ones first
    if new:
        # Each takes up to half a gigabyte, beside compilers. When the system ends one for that, a Pool would wait for it for ever.
        room = os.sysconf("SC_PHYS_PAGES") * os.sysconf("SC_PAGE_SIZE") >> 31
        with ProcessPoolExecutor(max(1, min(len(new), os.cpu_count(), room))) as pool:
            for name, length in pool.map(pack, [(name, path(name)) for name in new]):
                now[name][1] = "%.3f" % length
    for file, columns in (made, 2), (os.path.join(folder, "sounds.txt"), 1):
        with open(file, "w") as f:
            f.writelines(" ".join([name, *now[name][-columns:]]) + "\n" for name in sorted(now))
            if columns == 1:
                f.write(" ".join(["playlist", *read_playlist()]) + "\n")


def look(names):
    from PIL import Image
    sounds, out = read_scores(), os.path.join(HOME, "build")
    unknown = [n for n in names if n not in sounds]
    if unknown:
        sys.exit("no such sound: " + " ".join(unknown))
    os.makedirs(out, exist_ok=True)
    with Pool() as pool:
        done = pool.map(play, names or list(sounds), 1)
    for sound, x in done:
        print(measure(sound, x))
        if names:
            with wave.open(os.path.join(out, sound.name + ".wav"), "wb") as f:
                f.setparams((2, 2, RATE, 0, "NONE", None))
                f.writeframes(samples(x))
    if names:
        Image.fromarray(np.concatenate([picture(x) for _, x in done]).astype(np.uint8)).save(os.path.join(out, "look.png"))


if __name__ == "__main__":
    if sys.argv[1:2] == ["build"] and len(sys.argv) == 3:
        build(sys.argv[2])
    elif sys.argv[1:2] == ["look"]:
        look(sys.argv[2:])
    elif sys.argv[1:2] == ["read"]:
        for sound in read_scores().values():
            if sound.order and (sound.name in sys.argv[2:] or not sys.argv[2:]):
                read_aloud(sound)
    else:
        sys.exit(__doc__)
