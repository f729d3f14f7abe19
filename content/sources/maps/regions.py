#!/usr/bin/env python3
"""Paints the parts of each land over which fog lies until their way stones are found, and where the land ends: python3 regions.py"""
import json, math, pathlib, struct, zlib

ASSETS = pathlib.Path(__file__).parents[2] / "assets/ui/textures/scenemaps"
SIZE = 128
# In metres: where the stones stand, in the order of their numbers; how softly a part ends, and how far beyond its border;
# and round the place where newcomers begin, what everybody knows.
STONES = {"world": [(404, 441), (857, 733)], "pass": [(210, 196)]}
SOFT, BEYOND = 90, 45
HOMES, KNOWN = {"world": (370, 430)}, 180


def wave(x, y):
    return 28 * math.sin(x / 61 + 1.7 * math.sin(y / 83)) + 17 * math.sin(y / 37 + 2.3 * math.sin(x / 53))


def soft(value):
    value = min(max(value, 0), 1)
    return value * value * (3 - 2 * value)


def paint(path, light):
    """Light from 0 to 1 by the place, to the right and up from the lower left corner."""
    rows = b"".join(b"\0" + bytes(round(255 * light((x + 0.5) / SIZE, 1 - (y + 0.5) / SIZE)) for x in range(SIZE)) for y in range(SIZE))
    chunk = lambda kind, data: struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
    path.parent.mkdir(exist_ok=True)
    path.write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">2I5B", SIZE, SIZE, 8, 0, 0, 0, 0)) + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))


for land, stones in STONES.items():
    region = json.loads((ASSETS / land / f"{land}_region_data.asset.json").read_text())
    (left, low), (width, height), (across, up) = region["ImgOffSet"], region["ImgViewRegion"], region["RegionSize"]

    def part(number):
        # Neighbours bend the other way, and leave no gap.
        bend = 1 - number % 2 * 2

        def light(x, y):
            at = (x - left) / width * across, (y - low) / height * up
            others = [math.dist(at, stone) for other, stone in enumerate(stones) if other != number]
            nearer = min(others, default=math.inf) - math.dist(at, stones[number])
            away = math.dist(at, HOMES[land]) - KNOWN if land in HOMES else math.inf
            return soft((min(nearer + BEYOND, away) + bend * wave(*at)) / SOFT + 0.5)
        return light

    folder = ASSETS / land / "regions"
    for number in range(len(stones)):
        paint(folder / f"{number}.png", part(number))
    # The rim of the paper stays clear.
    paint(folder / "total.png", lambda x, y: soft(min(x, 1 - x) / left - 0.4) * soft(min(y, 1 - y) / low - 0.4))
    (folder / "folder.tex.json").write_text('{ "linear": true, "mips": false, "wrap": "Clamp" }\n')
