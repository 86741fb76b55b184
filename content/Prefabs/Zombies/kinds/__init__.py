"""Every module of this folder is found by itself. It can have:

    KINDS       a list of `kit.Kind`
    MORE_ROWS   more lines of the zombie table, for templates of other modules
    files()     whatever else it needs, by the place in the content: {"Prefab/Egg.template": {...}} is written as
                JSON, {"Config/Egg.txt": "text"} as it stands
    sounds()    {"Croak": samples}, made with `kit.sound`; the game finds it as "Sounds/Zombies/Croak"
"""

import importlib
import pkgutil


def modules(only=()):
    """In the order of their names, but the first kinds first."""
    names = sorted(only or (found.name for found in pkgutil.iter_modules(__path__)), key=lambda n: (n != "first", n))
    return [importlib.import_module(f"{__name__}.{name}") for name in names]


def rows():
    """The lines of the zombie table."""
    found = [row for module in modules() for kind in getattr(module, "KINDS", []) for row in kind.rows]
    found += [row for module in modules() for row in getattr(module, "MORE_ROWS", [])]
    for key in ("id", "name"):
        values = [getattr(row, key) for row in found]
        twice = sorted({value for value in values if values.count(value) > 1})
        assert not twice, f"More than one zombie has the {key} {twice}"
    return found
