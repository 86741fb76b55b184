#!/usr/bin/env python3
"""Writes the English texts of generated content: battles, zombies and skins. All others are written by hand, and stay."""

import os
import sys
from pathlib import Path

sys.dont_write_bytecode = True
CONTENT = Path(__file__).resolve().parents[1]
sys.path.append(str(CONTENT / "Skills"))
import make_skills
import skins
from campaign import RULES
from make_tables import CAMPAIGN, FIRST_NAME, FIRST_RULE_TEXT
from zombie_notes import FIRST_NOTE, NOTES, note

TEXTS = CONTENT / skins.TEXTS


def generated():
    yield from ((FIRST_NAME + number, battle.name) for number, battle in enumerate(CAMPAIGN, 1))
    yield from ((note(zombie) + i, words) for zombie, notes in NOTES.items() for i, words in enumerate(notes))
    yield from skins.texts(CONTENT, make_skills.skills())
    yield from enumerate((text for name, meaning, _ in RULES.values() for text in (name, meaning)), FIRST_RULE_TEXT)


RANGES = [(FIRST_NAME + 1, FIRST_NAME + 80), (FIRST_NOTE, FIRST_NOTE + 499), (skins.FIRST_TEXT, skins.LAST_TEXT),
          (FIRST_RULE_TEXT, FIRST_RULE_TEXT + 19)]


def is_generated(id):
    return any(first <= id <= last for first, last in RANGES)


def main():
    head, *lines = TEXTS.read_text(encoding="utf-8").splitlines()
    kept = [line for line in lines if line and not is_generated(int(line.split("\t")[0]))]
    texts = list(generated())
    assert all(is_generated(id) for id, _ in texts), "A text lies outside of its range"
    # In one step: others read the names of guns there meanwhile.
    new = TEXTS.with_suffix(".new")
    new.write_text("\n".join([head, *(f"{id}\t{words}" for id, words in texts), *kept]) + "\n", encoding="utf-8", newline="\n")
    os.replace(new, TEXTS)


if __name__ == "__main__":
    main()
