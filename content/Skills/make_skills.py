#!/usr/bin/env python3
"""Makes the skills of gun skins: run it here, and their templates, rows, sounds and skins are written anew, always the
same. kinds/ says which there are, skill_kit.py what they are put together from, skins.py which gun has them.
"""

import importlib.util
import sys
from pathlib import Path

sys.dont_write_bytecode = True
HERE = Path(__file__).resolve().parent
sys.path.append(str(HERE.parent / "Prefabs/Zombies"))
import skins
from skill_kit import sound
from written import CONTENT, write


def modules():
    for path in sorted((HERE / "kinds").glob("*.py")):
        spec = importlib.util.spec_from_file_location("skills_" + path.stem, path)
        module = importlib.util.module_from_spec(spec)
        spec.loader.exec_module(module)
        yield module


def skills():
    return [skill for module in modules() for skill in getattr(module, "SKILLS", [])]


def announced(files):
    """Templates of skills that the SkillManager starts flash behind their names."""
    for place, content in files.items():
        for component in content:
            if component.endswith("Skill") and place == f"Skills/{component.removesuffix('Skill')}.template":
                content[component]["nameParticlePrefab"] = "@Skills/NameFlash"
    return files


def main():
    (CONTENT / "Sounds/Skills").mkdir(exist_ok=True)
    write("Skills/NameFlash.template", {
        "Box": {"anchor": "Bottom", "extraSize": [0, 0]}, "LayoutElement": {"ignoresLayout": True},
        "ParticleSystem": {"rate": 0, "speed": 0, "shape": "Point", "size": [420, 460], "lifetime": 0.5, "unscaledTime": True,
                           "colorOverLife": [[0, "#ffffff00"], [0.15, "#ffffff48"], [1, "#ffffff00"]], "sizeOverLife": [[0, 0.4], [1, 1.2]],
                           "materials": ["Materials/Glow"]}})
    for module in modules():
        for place, content in announced(module.files() if hasattr(module, "files") else {}).items():
            write(place, content)
        for name, samples in (module.sounds() if hasattr(module, "sounds") else {}).items():
            sound.save("Skills/" + name, samples)
    skins.write_tables(CONTENT, skills())


if __name__ == "__main__":
    main()
