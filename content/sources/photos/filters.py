"""Makes the colour filters of the camera: tables of colours, squares of red and green in a row, one for each blue."""
import pathlib, struct, zlib

OUT = pathlib.Path(__file__).parents[2] / "assets" / "lut" / "camerasys"
SIZE = 16


def grade(contrast, colour, dark, bright, lift=0):
    """Deeper darks and richer colours; darks and brights lean towards a tint each. A lift makes darks pale."""
    def change(*c):
        gray = 0.3 * c[0] + 0.59 * c[1] + 0.11 * c[2]
        curved = lambda v: v + contrast * (v * v * (3 - 2 * v) - v)
        return [lift + (1 - lift) * curved(min(max(gray + (v - gray) * colour, 0), 1)) * (a + (b - a) * gray) for v, a, b in zip(c, dark, bright)]
    return change


def save(name, change):
    steps = [i / (SIZE - 1) for i in range(SIZE)]
    clip = lambda value: min(max(round(255 * value), 0), 255)
    rows = b"".join(b"\0" + bytes(clip(c) for blue in steps for red in steps for c in change(red, green, blue)) for green in reversed(steps))
    chunk = lambda kind, data: struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
    head = struct.pack(">2I5B", SIZE * SIZE, SIZE, 8, 2, 0, 0, 0)
    (OUT / f"{name}.png").write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", head) + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))
    (OUT / f"{name}.tex.json").write_text('{ "linear": true, "wrap": "Clamp", "slices": 16 }\n')


OUT.mkdir(parents=True, exist_ok=True)
save("warm", grade(0.25, 1.08, (1.04, 0.95, 0.86), (1.08, 1, 0.84)))
save("cool", grade(0.25, 0.95, (0.84, 0.97, 1.14), (0.93, 1, 1.08)))
save("faded", grade(0.1, 0.62, (1, 0.98, 1.02), (1.02, 1, 0.93), 0.1))
save("grey", grade(0.5, 0, (1, 1, 1), (1, 1, 1)))
