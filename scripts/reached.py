#!/usr/bin/env python3
"""reached.py LINES: prints how many lines of each folder ran, and the operations that never did, file by file.

LINES is what llvm-cov exports as "lcov".
"""

import re
import subprocess
import sys
from collections import defaultdict
from pathlib import Path

ROOT = Path.cwd()
NOT_PLAYED = ("app/", "tools/", "build/", "meta/older/", "flow/older/")  # the bot, the developer's, what nothing opens


def files(path):
    """(file, lines that ran, all lines, mangled names of operations that never ran) for each source of the game."""
    for record in Path(path).read_text().split("end_of_record\n"):
        name = re.search(r"^SF:(.*)", record, re.M)
        if not name or not Path(name[1]).is_relative_to(ROOT):
            continue
        lines = [count != "0" for count in re.findall(r"^DA:\d+,(\d+)", record, re.M)]
        yield str(Path(name[1]).relative_to(ROOT)), sum(lines), len(lines), re.findall(r"^FNDA:0,(.*)", record, re.M)


def readable(names):
    """Without their types: "Class::operation". Those inside of others are left out."""
    plain = "\n".join(name.rsplit(":", 1)[-1] for name in names)
    shown = subprocess.run(["llvm-cxxfilt"], input=plain, capture_output=True, text=True, check=True).stdout
    for line in shown.splitlines():
        if "$_" in line or "lambda" in line or "::describe()" in line:
            continue
        line = line.replace("(anonymous namespace)::", "").split("(", 1)[0]
        while "<" in line and ">" in line:  # of templates, from the inside
            line, count = re.subn(r"<[^<>]*>", "", line)
            if count == 0:
                break
        yield "::".join(line.split(" ")[-1].split("::")[-2:]).removeprefix("QProject::").removeprefix("engine::")


def main():
    found = [file for file in files(sys.argv[1]) if not file[0].startswith(NOT_PLAYED)]
    folders = defaultdict(lambda: [0, 0])
    for name, ran, lines, _ in found:
        parts = name.split("/")
        for folder in {parts[0], "/".join(parts[:-1][:2])}:
            folders[folder][0] += ran
            folders[folder][1] += lines
    for folder, (ran, lines) in sorted(folders.items()):
        print(f"{100 * ran // max(lines, 1):3}% of {lines:6} lines  {folder}")
    print("\nNever done:")
    for name, ran, lines, never in sorted(found):
        operations = " ".join(dict.fromkeys(readable(never)))
        if operations:
            print(f"{name}\t{lines - ran} of {lines}\t{operations}")


main()
