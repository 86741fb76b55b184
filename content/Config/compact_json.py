"""JSON as a person writes it."""
import json


def text(value, depth=0):
    """What fits into a line stands in one."""
    line = json.dumps(value)
    if len(line) <= 150 or not isinstance(value, (dict, list)):
        return line
    inner = "  " * (depth + 1)
    is_map = isinstance(value, dict)
    lines = [f"{json.dumps(key)}: {text(each, depth + 1)}" for key, each in value.items()] if is_map else [text(each, depth + 1) for each in value]
    return "[{"[is_map] + "\n" + ",\n".join(inner + each for each in lines) + "\n" + "  " * depth + "]}"[is_map]
