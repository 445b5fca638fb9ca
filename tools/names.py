#!/usr/bin/python3
"""Finds every picture, sound, shader and template that code, documents and texts name, and fails when one isn't there.

    tools/names.py [FOLDER]      the project, or another folder that is laid out like it

In code a name is what is handed to a parameter called picture, pictures, icon, sound or shader, or to one of TAKERS, and what a
text shows as <sprite name=…>. Tables aren't read: the tests that open every window notice a picture that isn't there.
assets/later.txt has the names that wait for a feature. What nothing names is told for information only.
"""
import glob, os, re, sys

TAKERS = {"Sprites::Get": {0: "picture"}, "Collection::FindIcon": {0: "picture"}, "IconId =": {0: "picture"},
          "Sound::Play": {0: "sound"}, "Sound::Loop": {0: "sound"}, "Sound::Music": {0: "sound"}, "Add<SoundSource>(": {0: "sound"},
          "Material::Make": {0: "shader"}, "Spawn": {0: "template"}, "StoryTemplate::Fill": {}}
FILLED = {"name", "tokens", "coins", "maxcoins"} # places in texts that events fill in
OBJECTS = "explore|forage|build|labor|person|mech|resource|part|key|tool|hat|buff"
LITERAL = r'"(?:[^"\\\n]|\\.)*"'
REMARK = re.compile(rf"({LITERAL}|'\\?.')|//[^\n]*")
PARAMETER = re.compile(r"\s*(?:const )?(?:std::)?(?:char\*|string&?|string_view|initializer_list<const char\*>) (picture|icon|sound|shader)s?(?: = .*)?")
CALL = re.compile(r'IconId =(?= ")|Add<SoundSource>\(|((?:\w+::)*\w+)(?:<\w+>)?(?: = \[[^\]]*\])?\(')


def read(pattern):
    return {path: open(path, encoding="utf-8").read() for path in sorted(glob.glob(pattern, recursive=True))}


def line(path, text, at):
    return f"{path}:{text.count(chr(10), 0, at) + 1}"


def arguments(code, at):
    """Place and text of each, up to the bracket that closes."""
    depth, begin = 0, at
    for part in re.compile(rf"{LITERAL}|[()\[\]{{}},;]").finditer(code, at):
        sign = part.group()
        if depth == 0 and sign in list(",;)"):
            yield begin, code[begin:part.start()]
            begin = part.end()
            if sign != ",":
                return
        depth += (sign in list("([{")) - (sign in list(")]}"))


def in_calls(files):
    """Names that somebody takes: kind, name and place."""
    takers, calls = {name: dict(places) for name, places in TAKERS.items()}, []
    for path, code in files.items():
        for call in CALL.finditer(code):
            name, given = call.group(1) or call.group(), list(arguments(code, call.end()))
            calls.append((path, code, name.split("::"), given))
            for i, (_, argument) in enumerate(given):
                if parameter := PARAMETER.fullmatch(argument):
                    takers.setdefault(name, {})[i] = parameter.group(1).replace("icon", "picture")
    for path, code, name, given in calls:
        for i, kind in takers.get("::".join(name[-2:]), takers.get(name[-1], {})).items():
            for begin, argument in given[i:i + 1]:
                for literal in re.finditer(LITERAL, argument):
                    yield kind, literal.group()[1:-1], line(path, code, begin + literal.start())


def in_literals(files):
    for path, code in files.items():
        for literal in re.finditer(LITERAL, code):
            for name in re.findall(r'<sprite name=[\\"]*(\w+)', literal.group()):
                yield "picture", name, line(path, code, literal.start())


def in_documents(files, objects):
    for path, text in files.items():
        for name in re.finditer(r'<image[^>]*>(\w+)</image>|<popup [^>]*sound="(\w+)"', text): # notes of the gardens
            yield "picture" if name.group(1) else "sound", name.group(1) or name.group(2), line(path, text, name.start())
        for icons in re.finditer(r"<(iconInfo|lookInfo)>.*?</\1>|<image (?!type)[^>]*>", text, re.S):
            for name in re.finditer(r'id="([^"]*)"', icons.group()):
                if icons.group(1) or name.group(1) not in objects:
                    yield "picture", name.group(1), line(path, text, icons.start() + name.start())


def in_texts(files, objects):
    for path, text in files.items():
        for name in re.finditer(r"<sprite name=(\w+)|\{([a-zA-Z]\w*)\}", text):
            if name.group(2) not in objects | FILLED:
                yield "picture", name.group(1) or name.group(2), line(path, text, name.start())


def main(folder):
    os.chdir(folder)
    art = read("assets/pictures/*.pic") | read("assets/sounds/*.score")
    made = {kind: {name for text in art.values() for name in re.findall(rf"^{kind} (\w+)", text, re.M)} for kind in ("picture", "sound")}
    made["shader"] = {os.path.basename(path)[:-5] for path in glob.glob("assets/shaders/*.glsl")}
    everything = set().union(*made.values())
    code = {path: REMARK.sub(lambda m: m.group(1) or "", text) for path, text in read("src/**/*.[ch]*").items()
            if not path.startswith("src/engine/")}
    made["template"] = {name for text in code.values() for name in re.findall(r'(?:Register\(|\{(?="\w+", (?:&Build|\[\]\(Node)))"(\w+)"', text)}
    documents, texts = read("assets/content/*/*.xml"), read("assets/content/*/texts.en.tsv")
    objects = {name for text in documents.values() for name in re.findall(rf'<(?:{OBJECTS}) id="(\w+)"', text)}

    named = [*in_calls(code), *in_literals(code), *in_documents(documents, objects), *in_texts(texts, objects)]
    later = {words[0] for words in map(str.split, read("assets/later.txt").get("assets/later.txt", "").splitlines()) if words and words[0] != "#"}

    missing = sorted({f"{place}: there is no {kind} {name}" for kind, name, place in named if name not in made[kind] | later})
    missing += [f"assets/later.txt: {name} is there now, or nobody names it any more: take it off" for name in sorted(later)
                if name in everything or name not in {name for _, name, _ in named}]

    words = set(re.findall(r"\w+", " ".join([*(literal for text in code.values() for literal in re.findall(LITERAL, text)),
                                             *documents.values(), *read("tools/island.py").values(),
                                             *(line for text in art.values() for line in re.findall(r"^(?:use|playlist) .*", text, re.M))])))
    print("Nothing names these pictures and sounds:", *sorted(everything - words - {"common"}))
    sys.exit("\n".join(missing) or 0)


if __name__ == "__main__":
    main(sys.argv[1] if len(sys.argv) > 1 else os.path.dirname(os.path.dirname(os.path.abspath(__file__))))
