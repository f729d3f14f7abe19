"""Paints what shiny things mirror where nothing was taken, from the colours of the bay: python3 mirrors.py"""
import json, math, struct, zlib
from pathlib import Path

HERE = Path(__file__).resolve().parent
SIDE = 32
# Ways through the faces of a cube, from places on them that count from -1 to 1, to the right and down.
FACES = [lambda x, y: (1, -y, -x), lambda x, y: (-1, -y, x), lambda x, y: (x, 1, y), lambda x, y: (x, -1, -y), lambda x, y: (x, -y, 1), lambda x, y: (-x, -y, -1)]


def colour(text):
    return [int(text[i:i + 2], 16) / 255 for i in (1, 3, 5)]


def mix(a, b, share):
    share = min(max(share, 0), 1)
    return [x + (y - x) * share for x, y in zip(a, b)]


def beach(time):
    """Sky, a glow where the sun stands, sea in the south-west and sand everywhere else."""
    sky, sun = time["sky"], time["sun"]
    azimuth, height = math.radians(sun["azimuth"]), math.radians(sun["altitude"])
    towards = (math.sin(azimuth) * math.cos(height), math.sin(height), math.cos(azimuth) * math.cos(height))
    sand = [c * (0.35 + 0.65 * b) for c, b in zip((0.85, 0.76, 0.6), colour(time["ambient"]["above"]))]

    def seen(x, y, z):
        if y < 0:
            sea = mix(colour(time["water"]["deep"]), colour(time["water"]["shallow"]), 1 + 2 * y)
            ground = mix(sand, sea, 2 - 6 * (x + z + 0.3) if x + z < 0 else 0)
            return mix(colour(sky["horizon"]), ground, -12 * y)
        c = mix(mix(colour(sky["horizon"]), colour(sky["middle"]), 4 * y), colour(sky["zenith"]), 1.6 * (y - 0.15))
        near = sum(a * b for a, b in zip((x, y, z), towards))
        return mix(c, colour(sky["glow"]), max(near, 0) ** 12)
    return seen


def save(path, seen):
    rows = bytearray()
    for j in range(SIDE):
        rows.append(0)
        for face in FACES:
            for i in range(SIDE):
                way = face((2 * i + 1) / SIDE - 1, (2 * j + 1) / SIDE - 1)
                long = math.hypot(*way)
                rows += bytes(round(255 * min(max(c, 0), 1)) for c in seen(*(w / long for w in way)))
    chunk = lambda name, data: struct.pack(">I", len(data)) + name + data + struct.pack(">I", zlib.crc32(name + data))
    head = struct.pack(">2I5B", SIDE * len(FACES), SIDE, 8, 2, 0, 0, 0)
    path.with_suffix(".png").write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", head) + chunk(b"IDAT", zlib.compress(bytes(rows), 9)) + chunk(b"IEND", b""))


times = json.loads((HERE / "bay" / "sky.json").read_text())["times"]
save(HERE.parent / "assets" / "environment" / "mirror", beach(times["noon"]))
