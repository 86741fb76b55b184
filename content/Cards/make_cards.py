"""Writes the cards' two bundles, their screens and their row on the battle's screen. Their values are in Config/CardSystem."""
import json
import os
import sys

import card_art
import card_effects
import card_review
import card_stage

sys.path.append("../UI")
import card_screens  # noqa: E402, needs the widgets of that folder

FILES = {"UAtlas/AtlasCards.atlas": card_art.widgets(),
         "Bundles/CardSystem.qvobj/Card_Atlas.atlas": card_art.icons(),
         "Bundles/CardSystem.qvobj/RGBA_Atlas.atlas": card_art.rewards(),
         "Bundles/CardSystem.qvobj/RGB_Atlas.atlas": card_art.backdrops(),
         **card_effects.files(), **card_stage.files(), **card_review.files(), **card_screens.files()}


def text(value, depth=0):
    """What fits into a line stands in one."""
    line = json.dumps(value)
    if len(line) <= 150 or not isinstance(value, (dict, list)):
        return line
    inner = "  " * (depth + 1)
    is_map = isinstance(value, dict)
    lines = [f"{json.dumps(key)}: {text(each, depth + 1)}" for key, each in value.items()] if is_map else [text(each, depth + 1) for each in value]
    return "[{"[is_map] + "\n" + ",\n".join(inner + each for each in lines) + "\n" + "  " * depth + "]}"[is_map]


for name, content in FILES.items():
    os.makedirs(os.path.dirname("../" + name), exist_ok=True)
    with open(f"../{name}.json", "w") as file:
        file.write(text(content) + "\n")
