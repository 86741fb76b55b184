#!/usr/bin/env python3
"""reached.py LINES: prints how many lines of each folder ran, and the operations that never did, file by file.

LINES is what llvm-cov exports as "lcov". Of what never ran, these don't count: components that sleep by
tools/links/Asleep.inc, what scripts/unplayed.txt names, and what nothing else calls than they.
"""

import re
import subprocess
import sys
from bisect import bisect_right
from collections import Counter, defaultdict
from fnmatch import fnmatchcase
from pathlib import Path

ROOT = Path.cwd()
ASLEEP, UNCALLED = "Components that sleep", "Nothing calls them, or only what is left out"


class Unplayed:
    """A pattern of what play need not reach: of files when it has a slash, else of operations and their classes."""

    def __init__(self, pattern, reason):
        self.pattern, self.reason = pattern, reason
        self.is_needed = False

    def covers(self, file, operation):
        if "/" in self.pattern:
            return fnmatchcase(file, self.pattern) or fnmatchcase(file, self.pattern + ".*")
        return fnmatchcase(f"::{operation}::", f"*::{self.pattern}::*")


def all_unplayed():
    asleep = Path("tools/links/Asleep.inc").read_text()
    for names in re.findall(r'^ASLEEP\(Component, "(.*?)"', asleep, re.M):
        yield from (Unplayed(name, ASLEEP) for name in names.split())
    reason = None
    for line in Path("scripts/unplayed.txt").read_text().splitlines():
        if line.startswith(" "):
            yield from (Unplayed(name, reason) for name in line.split())
        elif not line.startswith("#"):
            reason = line.rstrip(":")


def readable(names):
    """(mangled name, "Class::operation") without types."""
    plain = "\n".join(name.rsplit(":", 1)[-1] for name in names)
    shown = subprocess.run(["llvm-cxxfilt"], input=plain, capture_output=True, text=True, check=True).stdout
    for name, line in zip(names, shown.splitlines()):
        line = re.sub(r"::Describe(\w+)::describe\(\)", r"::\1::describe", line)
        line = line.replace("(anonymous namespace)::", "").split("$_")[0].split("(", 1)[0]
        while "<" in line and ">" in line:  # of templates, from the inside
            line, count = re.subn(r"<[^<>]*>", "", line)
            if count == 0:
                break
        yield name, re.sub(r"\[abi:\w+\]", "", line).split(" ")[-1].removeprefix("QProject::").strip(":")


class Source:
    """A file of the game, and how many lines of its operations there are, and never ran."""

    def __init__(self, name, starts, lines):
        self.name = name
        self.lines = [line for line, _ in starts]
        self.operations = [operation for _, operation in starts]
        self.counts = defaultdict(lambda: [0, 0])
        for line, never in lines:
            count = self.counts[self.operation_at(line)]
            count[0] += never
            count[1] += 1

    def operation_at(self, line):
        place = bisect_right(self.lines, line)
        return self.operations[place - 1] if place else ""


def sources(path):
    records = []
    for record in Path(path).read_text().split("end_of_record\n"):
        name = re.search(r"^SF:(.*)", record, re.M)
        if name and Path(name[1]).is_relative_to(ROOT):
            starts = sorted((int(line), start) for line, start in re.findall(r"^FN:(\d+),(.*)", record, re.M))
            lines = [(int(line), ran == "0") for line, ran in re.findall(r"^DA:(\d+),(\d+)", record, re.M)]
            records.append((str(Path(name[1]).relative_to(ROOT)), starts, lines))
    names = dict(readable(sorted({name for _, starts, _ in records for _, name in starts})))
    return [Source(file, [(line, names[start]) for line, start in starts], lines) for file, starts, lines in records]


def callers(known):
    """Name -> (file, operation) of each place that names it otherwise than after a type, as a declaration does."""
    listed = subprocess.run(["git", "ls-files", "*.cpp", "*.h"], capture_output=True, text=True, check=True).stdout
    found = defaultdict(set)
    for file in listed.splitlines():
        if file.startswith(("tests/", "bench/", "fuzz/")):
            continue
        source = known.get(file)
        for number, line in enumerate(Path(file).read_text().splitlines(), 1):
            line = re.sub(r"\b(static|inline|constexpr|virtual|const) ", "", line.split("//", 1)[0])
            for before, name in re.findall(r"(?:([\w>&*\]]+)[ \t]+[&*]?(?:\w+::)*)?\b([A-Za-z]\w+)\b", line):
                if not before or before in ("return", "co_await", "co_return", "else", "case", "throw"):
                    found[name].add((file, source.operation_at(number) if source else ""))
    return found


def main():
    unplayed = list(all_unplayed())
    game = sources(sys.argv[1])
    never_ran = [(source.name, operation, lines) for source in game
                 for operation, (missed, lines) in source.counts.items() if missed == lines]
    reasons = {}
    for file, operation, _ in never_ran:
        if found := next((one for one in unplayed if one.covers(file, operation)), None):
            found.is_needed = True
            reasons[file, operation] = found.reason
    calls = callers({source.name: source for source in game})
    # Those without a name stand in a table, which calls them.
    while more := {(file, operation): UNCALLED for file, operation, _ in never_ran
                   if operation and (file, operation) not in reasons
                   and all(caller in reasons or caller == (file, operation)
                           for caller in calls[operation.split("::")[-1]])}:
        reasons.update(more)

    folders = defaultdict(lambda: [0, 0])
    left_out = Counter()
    never_done, uncalled = defaultdict(list), defaultdict(list)
    for source in game:
        parts = source.name.split("/")
        for operation, (missed, lines) in source.counts.items():
            reason = reasons.get((source.name, operation))
            left_out[reason] += lines
            name = "::".join(operation.split("::")[-2:])
            if reason == UNCALLED:
                uncalled[source.name].append(name)
            if reason:
                continue
            for folder in {parts[0], "/".join(parts[:-1][:2])}:
                folders[folder][0] += missed
                folders[folder][1] += lines
            if missed == lines:
                never_done[source.name].append((missed, name))

    for folder, (missed, lines) in sorted(folders.items()):
        print(f"{100 * (lines - missed) // max(lines, 1):3}% of {lines:6} lines  {folder}")
    print("\nLeft out:")
    del left_out[None]
    for reason, lines in left_out.most_common():
        print(f"{lines:6} lines  {reason}")
    if needless := [one.pattern for one in unplayed if not one.is_needed and one.reason != ASLEEP]:
        print("Needless in scripts/unplayed.txt:", *needless)
    print("\nNever done:")
    for missed, file in sorted(((sum(lines for lines, _ in names), file) for file, names in never_done.items()), reverse=True):
        print(f"{missed:4} {file}\t{' '.join(name for _, name in never_done[file])}")
    print("\nNever called:")
    for file, names in sorted(uncalled.items()):
        print(f"{file}\t{' '.join(names)}")


main()
