"""Paints what is laid over the whole picture: grain of film, lids that close, butterflies, and a ramp that masks the middle: python3 screen.py"""
import math, random, struct, zlib
from pathlib import Path

OUT = Path(__file__).resolve().parent.parent / "assets" / "render"


def save(name, width, height, light, settings=""):
    """Light from 0 to 1 by the place, to the right and up from the lower left corner."""
    rows = b"".join(b"\0" + bytes(round(255 * min(max(light((x + 0.5) / width, 1 - (y + 0.5) / height), 0), 1)) for x in range(width)) for y in range(height))
    chunk = lambda kind, data: struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
    (OUT / f"{name}.png").write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">2I5B", width, height, 8, 0, 0, 0, 0)) + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))
    (OUT / f"{name}.tex.json").write_text(f'{{ "linear": true, "mips": false{settings} }}\n')


def grain(size, softness):
    """Noise that repeats, each point of which has some of its neighbours."""
    chance = random.Random(size)
    points = [[chance.gauss(0, 1) for _ in range(size)] for _ in range(size)]
    weights = [(i, j, math.exp(-(i * i + j * j) / softness)) for i in range(-2, 3) for j in range(-2, 3)]
    spread = 4 * math.sqrt(sum(w * w for _, _, w in weights))
    return lambda x, y: 0.5 + sum(w * points[(int(y * size) + j) % size][(int(x * size) + i) % size] for i, j, w in weights) / spread


def butterflies(x, y):
    for across, up, size, turn in ((0.2, 0.3, 0.16, 0.4), (0.7, 0.22, 0.11, -0.5), (0.48, 0.68, 0.13, 0.1), (0.86, 0.8, 0.15, -0.2), (0.12, 0.84, 0.09, 0.7)):
        dx, dy = x - across, y - up
        angle = math.atan2(dy, dx) - turn
        reach = math.exp(math.sin(angle)) - 2 * math.cos(4 * angle) + math.sin((2 * angle - math.pi) / 24) ** 5
        if math.hypot(dx, dy) < size * abs(reach) / 4:
            return 1
    return 0


for name, softness in (("thin", 0.1), ("medium", 0.8), ("large", 2.5)):
    save(f"grain_{name}", 64, 64, grain(64, softness))
save("lids", 64, 64, lambda x, y: 8 * (abs(y - 0.5) - 0.36 * math.sin(math.pi * x)), ', "wrap": "Clamp"')
save("ramp", 4, 64, lambda x, y: 1 - 1.25 * y, ', "wrap": "Clamp"')
save("butterflies", 128, 128, butterflies)
