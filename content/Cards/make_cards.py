"""Writes the cards' two bundles, their screens and their row on the battle's screen. Their values are in Config/CardSystem."""
import os
import sys

import card_art
import card_effects
import card_review
import card_stage

sys.path += ["../UI", "../Config"]
import card_screens  # noqa: E402, needs the widgets of the first folder
from compact_json import text  # noqa: E402

FILES = {"UAtlas/AtlasCards.atlas": card_art.widgets(),
         "Bundles/CardSystem.qvobj/Card_Atlas.atlas": card_art.icons(),
         "Bundles/CardSystem.qvobj/RGBA_Atlas.atlas": card_art.rewards(),
         "Bundles/CardSystem.qvobj/RGB_Atlas.atlas": card_art.backdrops(),
         **card_effects.files(), **card_stage.files(), **card_review.files(), **card_screens.files()}


for name, content in FILES.items():
    os.makedirs(os.path.dirname("../" + name), exist_ok=True)
    with open(f"../{name}.json", "w") as file:
        file.write(text(content) + "\n")
