#!/usr/bin/env python3
"""Makes the zombies: run it here, and their bodies, clips, controllers, templates and sounds are written anew, always
the same. With names of modules of kinds/ it makes only those.

kinds/ says which kinds there are, kit.py what they are put together from.
"""

import sys

sys.dont_write_bytecode = True
import kinds
from kit import sound
from written import CONTENT, write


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
