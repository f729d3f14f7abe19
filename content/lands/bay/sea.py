"""The surface of the sea, even near the camera and coarser to the horizon, its foam and ripples, and the mist."""
import numpy as np
from common import *
from coast import HERE

# A step of the camera's grid is a whole number of cells, so that near waves stay as they are.
CELL, EVEN, GROWTH, END = 6.25 / 4, 24, 1.17, 4000


def surface():
    line = [0.0]
    while line[-1] < END:
        line.append(line[-1] + CELL * GROWTH ** max(0, len(line) - EVEN))
    line = np.array([-v for v in line[:0:-1]] + line)
    x, z = (g.ravel() for g in np.meshgrid(line, line))
    n = len(line)
    a = (np.arange(n - 1)[:, None] * n + np.arange(n - 1)).ravel()
    corners = np.stack([a, a + n, a + 1, a + 1, a + n, a + n + 1], 1).reshape(-1, 3)
    points = np.stack([x, 0 * x, z], 1)
    # Far waves come first, so that near crests cover them. Depth would hide them too, but then swimmers stand behind something.
    corners = corners[np.argsort(-np.hypot(*points[corners].mean(1)[:, ::2].T), kind="stable")]
    write_glb(HERE / "sea.glb", [("sea", {"solid": (points, np.tile([0.0, 1, 0], (len(points), 1)), np.ones((len(points), 4)), corners)})])
    print("sea", n, len(corners))


def foam():
    """Bubbles that leave round holes."""
    size, cells = 256, 9
    rng = np.random.default_rng(811)
    y, x = np.mgrid[0:size, 0:size] / size * cells
    net = np.zeros((size, size))
    for scale, part in ((1, 0.65), (2, 0.35)):
        at = rng.random((cells * scale, cells * scale, 2))
        best = np.full((2, size, size), 9.0)
        i, j = np.floor(x * scale).astype(int), np.floor(y * scale).astype(int)
        for dy in (-1, 0, 1):
            for dx in (-1, 0, 1):
                p = at[(j + dy) % (cells * scale), (i + dx) % (cells * scale)]
                d = np.hypot(i + dx + p[..., 0] - x * scale, j + dy + p[..., 1] - y * scale)
                best = np.sort(np.stack([best[0], best[1], d]), 0)[:2]
        net += part * smooth(1 - (best[1] - best[0]) / 0.42)
    write_png(HERE / "foam.png", (np.clip(0.25 + 0.95 * net, 0, 1) * 255).round().astype(np.uint8))


def ripples():
    """How small waves lean: red to the east, green to the south, 0.5 is level."""
    size = 256
    y, x = np.mgrid[0:size, 0:size] / size
    height = sum(noise(n * x + 0.3 * i, n * y, 841 + i, n) / n ** 0.8 for i, n in enumerate((6, 11, 19, 32)))
    dx, dy = np.roll(height, -1, 1) - np.roll(height, 1, 1), np.roll(height, -1, 0) - np.roll(height, 1, 0)
    lean = np.stack([dx, dy, 0 * dx], -1) / np.abs(dx).max()
    write_png(HERE / "ripples.png", ((0.5 + 0.5 * np.clip(lean * 1.4, -1, 1)) * 255).round().astype(np.uint8))


def mist():
    """Wisps that repeat in all directions, and where on the ground mist lies."""
    size = 32
    slices = []
    for k in range(size):
        y, x = np.mgrid[0:size, 0:size] / size
        near = [sum(noise(4 * 2 ** i * x + 1.7 * layer, 4 * 2 ** i * y + 0.6 * layer, 821 + i, 4 * 2 ** i) / 2 ** i for i in range(3)) for layer in (np.floor(k / 4) % 8, np.floor(k / 4 + 1) % 8)]
        slices.append(mix(near[0], near[1], smooth(k / 4 % 1)))
    write_png(HERE / "mist_wisps.png", (np.clip(0.5 + 0.5 * np.concatenate(slices, 1), 0, 1) * 255).round().astype(np.uint8))
    y, x = np.mgrid[0:64, 0:64] / 63 * 2 - 1
    away = np.hypot(x, y) + 0.5 * fbm(x * 2 + 5, y * 2 + 5, 831, 3)
    write_png(HERE / "mist_mask.png", (smooth((0.95 - away) / 0.6) * 255).round().astype(np.uint8))


def make():
    surface()
    foam()
    ripples()
    mist()
