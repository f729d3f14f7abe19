"""The shape of the bay and what covers it. x runs east, z runs south, y up; all in metres. The sea lies in the south-west."""
from pathlib import Path
import numpy as np
from common import *
from land import benches, blur, erode, layered, outlines, ring, slope, ways, weigh, write

HERE = Path(__file__).resolve().parent
WIDTH = DEPTH = 512
WATER = 20.0
SEAWARD = np.array([-0.64, 0.768])
GATE, CABIN, CAMP, PIER = (352, 236), (262, 196), (306, 300), (214, 250)

PATHS = {
    "way to the beach": dict(points=[(352, 236, 29), (338, 250), (322, 268), (304, 284, 23)], width=2.0),
    "beach walk": dict(points=[(352, 236, 29), (318, 222), (288, 208), (262, 206, 24.6), (238, 220), (218, 244, 21.2)], width=1.6),
    "way to the head": dict(points=[(306, 300, 22.4), (340, 330), (366, 362), (380, 396, 37)], width=1.4, climb=0.34),
}


def coast(x, z):
    """Metres from the shore, inland positive: a crescent of sand between two heads of rock."""
    u, v = (x - 262) * SEAWARD[0] + (z - 262) * SEAWARD[1], (x - 262) * SEAWARD[1] - (z - 262) * SEAWARD[0]
    heads = 112 * smooth((np.abs(v) - 62) / 92) - 40 * smooth((np.abs(v + 20) - 190) / 70)
    return heads - u + 5 * fbm(x / 46, z / 46, 701, 3) * smooth((np.abs(v) - 40) / 60) + 3 * noise(x / 70, z / 70, 704), v


def rough_land():
    """Hills that grow to mountains behind the beach, at 2 m."""
    z, x = np.mgrid[0:DEPTH + 1:2, 0:WIDTH + 1:2].astype(float)
    d, v = coast(x, z)
    inland = np.maximum(d, 0)
    h = WATER + 2 + 7 * smooth((inland - 22) / 60) + 5 * fbm(x / 90, z / 90, 711, 3) * smooth((inland - 30) / 50)
    edge = np.minimum(WIDTH - x, z) + 12 * fbm(x / 70, z / 70, 712, 2)
    rise = smooth((120 - edge) / 120)
    h += rise ** 1.2 * (38 + 95 * ridges(x / 210 + 1.7, z / 210, 721, 5))
    heads = smooth((np.abs(v) - 78) / 50) * smooth((d - 4) / 34)
    return h + heads * (13 + 9 * noise(x / 40, z / 40, 731))


def shape():
    rough = blur(erode(rough_land(), 2.0, drops=2500, rounds=22), 2)
    z, x = np.mgrid[0:DEPTH + 1, 0:WIDTH + 1].astype(float)
    h = benches(blur(sample(rough, x / 2, z / 2), 2), x, z)
    d, v = coast(x, z)
    # Sand rises gently from the water to a low dune; the heads fall steeply, and the floor drops towards the open sea.
    sandy = smooth((104 - np.abs(v)) / 30)
    beach = WATER + 0.066 * d + 0.0004 * np.maximum(d, 0) ** 2 + 0.5 * smooth((d - 26) / 8) + 0.12 * noise(x / 17, z / 17, 741) * smooth(d / 12)
    steep = WATER + 0.55 * d + 2.5 * noise(x / 14, z / 14, 742)
    shore = mix(steep, beach, sandy)
    h = np.where(d < 0, shore, mix(shore, h, smooth((d - mix(2, 26, sandy)) / mix(16, 30, sandy))))
    floor = WATER - 7 - 5 * smooth((-d - 60) / 120) + 0.8 * noise(x / 26, z / 26, 743)
    h = np.maximum(h, floor)
    for a, b, r, level in ((*GATE, 9, 29), (*CABIN, 9, 24.6), (*CAMP, 10, 22.4)):
        away = np.hypot(x - a, z - b)
        h = mix(h, level, smooth((r + 12 - away) / 12))
    h, trail = ways(h, PATHS)
    calm = smooth((trail - 1) / 8) * smooth((h - WATER - 3) / 3)
    return h + 0.3 * fbm(x / 9, z / 9, 751, 3) * calm, trail


def cover(h, trail):
    """Grass, earth, rock, and sand from the dune down to the floor of the sea."""
    z, x = np.mgrid[0:DEPTH + 1, 0:WIDTH + 1].astype(float)
    ragged = fbm(x / 12, z / 12, 761, 3)
    d, v = coast(x, z)
    steep = slope(blur(h, 5))
    rock = smooth((steep - 33 + 6 * ragged) / 8)
    sand = np.maximum(smooth((34 + 9 * ragged - d) / 7) * smooth((124 - np.abs(v)) / 16), smooth((WATER - 1.5 - h) / 0.8))
    earth = smooth(0.5 - (np.minimum(trail, np.hypot(x - CABIN[0], z - CABIN[1]) - 7) + 0.9 * ragged) / 1.8)
    return weigh(earth * (sand < 0.5), sand, rock)


def woodland(h):
    """Pines and birches behind the dune, thick towards the mountains."""
    z, x = np.mgrid[0:DEPTH + 1, 0:WIDTH + 1].astype(float)
    d, _ = coast(x, z)
    patch = noise(x / 55, z / 55, 771) + 0.5 * noise(x / 24, z / 24, 772)
    thick = smooth((d - 52) / 50) * np.clip(0.5 + 0.6 * patch, 0, 1)
    for a, b, r in ((*GATE, 20), (*CABIN, 17), (*CAMP, 18)):
        thick = thick * smooth((np.hypot(x - a, z - b) - r) / 9)
    return thick * smooth((40 - slope(blur(h, 2))) / 10) * smooth((105 - h) / 25)


def tint(h):
    """Wet sand is darker, dry sand warm; meadows are fresh."""
    z, x = np.mgrid[0:DEPTH + 1:4, 0:WIDTH + 1:4].astype(float)
    low, (d, _) = h[::4, ::4], coast(x, z)
    shade = np.clip(1 + 0.035 * (low - blur(low, 20)), 0.76, 1.14) * mix(1, 0.82, blur(woodland(h)[::4, ::4], 3))
    gold = smooth(0.5 + 0.9 * fbm(x / 70, z / 70, 781, 3))[..., None]
    colour = mix(np.array([0.9, 1.02, 0.96]), np.array([1.16, 1.08, 0.86]), gold) * shade[..., None]
    dry = mix(np.array([0.72, 0.74, 0.78]), np.array([1.16, 1.12, 1.04]), smooth((low - WATER - 0.1) / 0.7)[..., None])
    colour = mix(colour, dry, smooth((38 - d) / 8)[..., None])
    return np.clip(layered(colour, low, x, z, slope(blur(h, 8))[::4, ::4]) * 128, 0, 255).round().astype(np.uint8)


def horizon(h):
    """Mountains behind; before the bay the floor sinks away, and three islands stand in the sea."""
    islands = ((-330, 560, 70, 46), (-150, 900, 110, 74), (-560, 300, 60, 34))

    def peaks(x, z, away):
        sea = smooth(((x - 262) * SEAWARD[0] + (z - 262) * SEAWARD[1] + 10) / 170)
        land = 40 + 300 * ridges(x / 520 + 3, z / 520 + 8, 791, 4) * (0.6 + away / 900)
        rise = sum((top + 60) * np.exp(-(np.hypot(x - a, z - b) / size) ** 2 * 2.2) * (0.8 + 0.35 * noise(x / 30, z / 30, 795)) for a, b, size, top in islands)
        return mix(land, -40 + rise, sea)

    def colours(points, normals):
        y = points[:, 1:2]
        return mix(np.array([[0.1, 0.2, 0.17]]), np.array([[0.22, 0.26, 0.4]]), smooth((y - 50) / 190))
    points, normals, paint, triangles = ring(h, peaks, colours)
    write_glb(HERE / "horizon.glb", [("horizon", {"solid": (points.round(2) + 0.0, normals.round(3) + 0.0, paint.round(3), triangles)})])


def make():
    h, trail = shape()
    horizon(h)
    layers = [(n, f"../world/textures/{n}.png", f"../world/textures/{n}_normal.png", m) for n, m in (("grass", 7), ("earth", 6), ("rock", 52), ("sand", 7))]
    # The map's edge closes the line of the open sea.
    closed = h.copy()
    closed[[0, 1, 2, 3, 4, -5, -4, -3, -2, -1]] = closed[:, [0, 1, 2, 3, 4, -5, -4, -3, -2, -1]] = WATER + 9
    write(HERE, h, cover(h, trail), tint(h), layers, {"level": WATER, "outlines": outlines(closed, WATER)}, PATHS)
    return h
