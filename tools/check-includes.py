#!/usr/bin/env python3
"""Fails for each include that points up in the order of floors.txt.

check-includes.py [ROOT]
"""
import pathlib
import re
import sys

INCLUDE = re.compile(r'#include "([^"]+)"')

root = pathlib.Path(sys.argv[1] if len(sys.argv) > 1 else ".")
floors = {}
for number, line in enumerate(pathlib.Path(__file__).with_name("floors.txt").read_text().splitlines()):
    for folder in line.split("#")[0].split():
        floors[folder] = number


def folder_of(path):
    """The nearest folder around a file that has a floor."""
    return next((str(folder) for folder in path.parents if str(folder) in floors), None)


faults = []
for source in sorted([*root.glob("src/**/*"), *root.glob("server/**/*")]):
    name = source.relative_to(root)
    path = name.relative_to("src") if name.parts[0] == "src" else name
    if source.suffix not in (".h", ".cpp") or path.name == "main.cpp":
        continue
    own = folder_of(path)
    if own is None:
        faults.append(f"{name}: its folder is not in tools/floors.txt")
        continue
    for number, line in enumerate(source.read_text().splitlines(), 1):
        include = INCLUDE.match(line)
        other = include and folder_of(pathlib.PurePath(include[1]))
        if other and floors[other] > floors[own]:
            faults.append(f"{name}:{number}: {own} includes {include[1]}, which lies higher")

print(*faults, sep="\n")
sys.exit(f"{len(faults)} includes point up" if faults else 0)
