"""How generated files are laid out."""

import json
from pathlib import Path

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
