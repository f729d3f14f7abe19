"""Draws the ground round the beach from above, its height and its colour, for the feet of what stands on it: python3 footing.py"""
import json, struct, zlib
from pathlib import Path

HERE = Path(__file__).resolve().parent
# The square in metres from the west and from the north, and the heights that count.
WEST, NORTH, SIDE, LOWEST, HIGHEST = 150, 106, 256, 16, 62


def read(path):
    """Rows of pixels, each with as many numbers from 0 to 1 as it has parts."""
    data, at, parts = path.read_bytes(), 8, []
    while at < len(data):
        size, kind = struct.unpack(">I4s", data[at:at + 8])
        if kind == b"IHDR":
            width, height, bits, colours = struct.unpack(">2I2B", data[at + 8:at + 18])
        elif kind == b"IDAT":
            parts.append(data[at + 8:at + 8 + size])
        at += size + 12
    count, wide = {0: 1, 2: 3, 4: 2, 6: 4}[colours], bits // 8
    step, raw, rows = count * wide, zlib.decompress(b"".join(parts)), []
    last = bytearray(width * step)
    for y in range(height):
        start = y * (width * step + 1)
        how, row = raw[start], bytearray(raw[start + 1:start + 1 + width * step])
        for i in range(len(row)) if how else ():
            a, b, c = row[i - step] if i >= step else 0, last[i], last[i - step] if i >= step else 0
            if how == 4:
                p = a + b - c
                near = min((abs(p - a), 0, a), (abs(p - b), 1, b), (abs(p - c), 2, c))[2]
            row[i] = row[i] + (a, b, (a + b) // 2, near if how == 4 else 0)[how - 1] & 255
        numbers = struct.unpack(f">{width * count}{'H' if wide == 2 else 'B'}", row)
        rows.append([[n / (256 ** wide - 1) for n in numbers[x:x + count]] for x in range(0, len(numbers), count)])
        last = row
    return rows


def save(name, pixel):
    rows = b"".join(b"\0" + bytes(round(255 * min(max(c, 0), 1)) for x in range(SIDE) for c in pixel(WEST + x, NORTH + y)) for y in range(SIDE))
    chunk = lambda kind, data: struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
    head = struct.pack(">2I5B", SIDE, SIDE, 8, 2, 0, 0, 0)
    (HERE / f"{name}.png").write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", head) + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))


land = json.loads((HERE / "land.json").read_text())
heights, weights, tints = (read(HERE / f"{name}.png") for name in ("heights", "ground", "tint"))
low, high = land["heights"]["lowest"], land["heights"]["highest"]
layers = []
for layer in land["ground"]["layers"]:
    texels = [texel for row in read((HERE / layer["texture"]).resolve())[::8] for texel in row[::8]]
    layers.append([sum(texel[i] ** 2.2 for texel in texels) / len(texels) for i in range(3)])


def height(x, y):
    return [(low + (high - low) * heights[y][x][0] - LOWEST) / (HIGHEST - LOWEST)] * 3


def colour(x, y):
    weight, tint = weights[y // 2][x // 2], tints[y // 4][x // 4]
    return [(sum(w * layer[i] for w, layer in zip(weight, layers)) * tint[i] * 255 / 128) ** (1 / 2.2) for i in range(3)]


save("footing_height", height)
save("footing_colour", colour)
