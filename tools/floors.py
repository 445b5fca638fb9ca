#!/usr/bin/env python3
"""Stops the build when a room of src/ includes one that lies above it. The rooms are given from the bottom up."""
import re
import sys
from pathlib import Path

rooms = sys.argv[1:]
source = Path("src")
wrong = []
for room in source.iterdir():
    if room.is_dir() and room.name not in rooms:
        wrong.append(f"src/{room.name}: on which floor does it lie? Say so in cmake/Floors.cmake and docs/house.md")
for file in sorted(source.rglob("*.*")):
    own = file.parts[1]
    for number, line in enumerate(file.read_text().splitlines(), 1):
        included = re.match(r'#include "(\w+)/', line)
        if included and own in rooms and included[1] in rooms and rooms.index(included[1]) > rooms.index(own):
            wrong.append(f"{file}:{number}: error: {own} can't know {included[1]}, which lies above it (docs/house.md, Floors)")
if wrong:
    sys.exit("\n".join(wrong))
