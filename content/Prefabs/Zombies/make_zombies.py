#!/usr/bin/env python3
"""Makes the zombies: run it here, and their bodies, clips, controllers, templates and sounds are written anew, always
the same. With names of modules of kinds/ it makes only those.

kinds/ says which kinds there are, kit.py what they are put together from.
"""

import json
import sys
from pathlib import Path

sys.dont_write_bytecode = True
import kinds
from kit import sound

CONTENT = Path(__file__).resolve().parents[2]


def write(place, content):
    """One line for each thing that fits into one."""
    def lay(value, indent, room):
        flat = json.dumps(value)
        if len(flat) <= room or not isinstance(value, (dict, list, tuple)) or not value:
            return flat
        inner = " " * (indent + 4)
        if isinstance(value, dict):
            parts = [f"{json.dumps(name)}: {lay(one, indent + 4, room - 4 - len(name))}"
                     for name, one in value.items()]
        else:
            parts = [lay(one, indent + 4, room - 4) for one in value]
        start, end = "{}" if isinstance(value, dict) else "[]"
        return start + "\n" + ",\n".join(inner + part for part in parts) + "\n" + " " * indent + end
    path = CONTENT / (place + ".json")
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(lay(content, 0, 120) + "\n", encoding="utf-8", newline="\n")


def main():
    for module in kinds.modules(sys.argv[1:]):
        files = module.files() if hasattr(module, "files") else {}
        for kind in getattr(module, "KINDS", []):
            files.update(kind.files())
        for place, content in files.items():
            if isinstance(content, str):
                (CONTENT / place).parent.mkdir(parents=True, exist_ok=True)
                (CONTENT / place).write_text(content, encoding="utf-8", newline="\n")
            else:
                write(place, content)
        for name, samples in (module.sounds() if hasattr(module, "sounds") else {}).items():
            (CONTENT / "Sounds/Zombies" / name).parent.mkdir(exist_ok=True)
            sound.save("Zombies/" + name, samples)


if __name__ == "__main__":
    main()
