#!/usr/bin/env python3
"""Lists what the code names in the content, for the content check (tools/links/).

    names_in_code.py OUTPUT FOLDER...

Each line of the output is NAME(Kind, "name", "source:line"). The kinds are those of tools/links/NamesInCode.h.
A name that is put together at run time counts by its beginning.
"""
import os
import re
import sys

SKIPPED = re.compile(r"config/(TablesCheck|ConfigManager|Unloading)|tools/links/")  # they name tables without reading them
COMMENT_OR_TEXT = re.compile(r'//[^\n]*|/\*.*?\*/|"(?:\\.|[^"\\\n])*"', re.S)
TEXT = re.compile(r'"((?:\\.|[^"\\\n])*)"')

# Constants that hold numbers of texts are called kText...; numbers of newer texts have six digits.
TEXT_NUMBERS = re.compile(r"\bkTexts?(?!\w*(?:Height|Width|Alpha|Seconds))\w*(?:\[\w*\])*\s*=\s*(\{[^;]*?\}|\d+)")
NEWER_TEXT = re.compile(r"\b10[0-3]\d{3}\b(?!\.|\s*\*)")
TEXT_CALL = re.compile(r"(?<!Prefs::)(?<!Query::)\b(?:GetString|GetLocalizedText|ParseString|GetLogString)\(([^;]*?)[,)]")
FIRST_TEXT, FIRST_NEWER_TEXT = 10, 100001

PICTURE_CALL = re.compile(r"\b(?:Get|Set|set|Show|show)\w*Sprite(?!FromDataAtlas)\w*\(")
SOUND_CALL = re.compile(r"\b(?:Play|Stop)Audio\w*\(")
MADE = re.compile(r"\b(\w+)<(?:\w+::)*(\w+)>\(")
# Templates that look for a component and never make one.
SEARCHES = {"component", "components", "componentBelow", "componentsBelow", "componentUpwards", "first", "all",
            "as", "castKey", "Handle", "singleExists", "TheOnly", "static_cast", "dynamic_cast"}
CALLED = re.compile(r"(?:->|\.|:\s|[({\[;!=&|?,})<>+-]\s*|\b(?:return|else|co_await)\s+)(?:\w+::)*(\w+)\(")

found = {}


def add(kind, name, source, text, position):
    found.setdefault((kind, str(name)), (source, text, position))


def without_comments(text):
    return COMMENT_OR_TEXT.sub(lambda m: m[0] if m[0][0] == '"' else re.sub(r"[^\n]", "", m[0]), text)


def arguments(text, start):
    """What stands between the bracket at `start` and its partner."""
    depth = 0
    for m in re.compile(r'[()]|"(?:\\.|[^"\\\n])*"').finditer(text, start):
        depth += {"(": 1, ")": -1}.get(m[0], 0)
        if depth == 0:
            return text[start + 1:m.start()]
    return ""


def callers(text, position):
    """The calls around a place, from the inside out, up to the beginning of the statement."""
    depth = 0
    for i in range(position - 1, -1, -1):
        if text[i] in ";{}":
            return
        if text[i] == ")":
            depth += 1
        elif text[i] == "(" and depth:
            depth -= 1
        elif text[i] == "(":
            yield re.search(r"(\w*)(?:<[\w:]+>)?$", text[max(0, i - 80):i])[1]


def names_in(kind, text, begin, end, source):
    """Texts of one call. Only the fixed beginning of a name that goes on is known, and no later piece."""
    for m in TEXT.finditer(text, begin, end):
        before, after = text[begin:m.start()].rstrip(), text[m.end():end].lstrip()
        fixed = re.split(r"[{%]", m[1])[0]
        if before.endswith(("+", "==", "#N")) or not re.search("[a-zA-Z]", fixed):
            continue
        goes_on = fixed != m[1] or fixed.endswith("_") or after.startswith(("+", "#"))
        add(kind + "Start" if goes_on else kind, fixed, source, text, m.start())


def read_texts(source, text):
    for m in TEXT_NUMBERS.finditer(text):
        for number in re.findall(r"(?<![\w.])\d+(?![\w.])", TEXT.sub("", m[1])):
            if int(number) >= FIRST_TEXT:
                add("Text", number, source, text, m.start())
    for m in NEWER_TEXT.finditer(text):
        if int(m[0]) >= FIRST_NEWER_TEXT:
            add("Text", m[0], source, text, m.start())
    for m in TEXT_CALL.finditer(text):
        wanted = re.findall(r"(?<![\w.])\d{2,}(?![\w.])", m[1])
        for constant in re.findall(r"(?<!== )\b(k[A-Z]\w+)(?!\w|\s*\+)", m[1]):
            wanted += re.findall(r"\b%s\s*=\s*(\d+)\s*[,;]" % constant, text)
        for number in wanted:
            add("Text", number, source, text, m.start())


def read_effects(source, text, numbers):
    for m in re.finditer(r"\bEffectID::(\w+)", text):
        if m[1] not in numbers:
            continue
        caller = next((name for name in callers(text, m.start()) if name != "GetPathEffByID"), "")
        kind = "Effect" if re.search(r"Eff|SpawnFx", caller) else "Sound" if re.search(r"Audio|Sound", caller) else "EffectRow"
        add(kind, numbers[m[1]], source, text, m.start())


def read_paths(source, text, folders):
    for m in TEXT.finditer(text):
        if m[1].split("/")[0] in folders and "/" in m[1]:
            names_in("Path", text, m.start(), m.end() + 3, source)


def read_calls(source, text):
    for kind, call in (("Picture", PICTURE_CALL), ("Clip", SOUND_CALL)):
        for m in call.finditer(text):
            names_in(kind, text, m.end(), m.end() + len(arguments(text, m.end() - 1)), source)


def read_buttons(sources):
    """Operations that only buttons of the content can call. Tables of buttons name them beside a text."""
    called, buttons, operations = set(), {}, set()
    for text in sources.values():
        called.update(CALLED.findall(text))
        called.update(re.findall(r'(?<!", )&\w+::(\w+)', text))
        buttons.update((m[2], m[1]) for m in re.finditer(r'\{"(\w+)", &\w+::(\w+)\}', text))
    for source, text in sources.items():
        for m in re.finditer(r"\bOPERATIONS\(([^)]*)\)", text):
            for name in re.findall(r"\w+", m[1]):
                operations.add(name)
                if name in buttons or name not in called and re.search("Btn|Button|Click", name):
                    add("Button", name, source, text, m.start())
    for source, text in sources.items():
        for m in re.finditer(r'\bbuttonName == "(\w+)"|\{"(\w*Btn\w*)", &\w+::(\w+)\}', text):
            if m[3] not in operations:
                add("Button", m[1] or m[2], source, text, m.start())


def read_tables(source, text, words):
    """A table that nobody asks the ConfigManager for isn't read."""
    for m in re.finditer(r'^TABLE\((\w+), \w+, "[^"]*", "([^"]+)"\)', text, re.M):
        if m[1] in words:
            add("Path", m[2], source, text, m.start())


def read_components(sources):
    """Classes of components that no code makes, by name or by type, and no other class derives from."""
    bases, made = {}, set()
    for source, text in sources.items():
        for m in re.finditer(r"\bDESCRIBE\((\w+)((?:,\s*[\w:]+)*)\)", text):
            parents = [name.split("::")[-1] for name in re.findall(r"[\w:]+", m[2])]
            bases[m[1]] = (parents, source, text, m.start())
        made.update(m[2] for m in MADE.finditer(text) if m[1] not in SEARCHES)
        made.update(re.findall(r'"([A-Z]\w+)"', text))
    made.update(parent for name, (parents, *_) in bases.items() for parent in parents)

    def is_component(name):
        return name == "Component" or name in bases and any(is_component(one) for one in bases[name][0])

    for name, (_, *place) in bases.items():
        if is_component(name) and name not in made:
            add("Component", name, *place)


def main(output, folders):
    sources = {}
    for path in sorted(os.path.join(place, name) for folder in folders
                       for place, _, names in os.walk(folder) for name in names):
        if path.endswith((".cpp", ".h", ".inc")) and not SKIPPED.search(path):
            with open(path, encoding="utf-8") as file:
                sources[path] = without_comments(file.read())
    effects = dict(re.findall(r"(\w+) = (\d+),", sources["core/definitions/EffectID.h"]))
    content = set(os.listdir("content"))
    words = {word for path, text in sources.items() if not path.endswith("Tables.inc")
             for word in re.findall(r"\b\w+(?=\(\))|(?<=ConfigManager::)\w+", text)}
    read_components(sources)
    read_buttons(sources)
    for source, text in sources.items():
        if source.startswith(("engine/", "display/")):
            continue  # they know nothing of the game's content
        if source == "config/StandardTables.inc":
            read_tables(source, text, words)
            continue
        read_texts(source, text)
        read_effects(source, text, effects)
        read_paths(source, text, content)
        read_calls(source, text)
    lines = [f'NAME({kind}, "{name}", "{source}:{text.count(chr(10), 0, position) + 1}")\n'
             for (kind, name), (source, text, position) in found.items()]
    with open(output, "w", encoding="utf-8") as file:
        file.writelines(sorted(lines))


main(sys.argv[1], sys.argv[2:])
