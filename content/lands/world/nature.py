"""Trees, plants, stones, and what lies below the trees."""
import math
import numpy as np
from common import mix
from model import *

# Trees and plants

def pine(m, height, radius, layers, lean=0.0, low_tone="pine", high_tone="pine tip"):
    if m.detail > 2:
        # Two open pyramids on a splinter.
        m.add([(0, height * 0.3, 0)] + [(0.5 * math.sin(2.1 * k), -0.4, 0.5 * math.cos(2.1 * k)) for k in range(3)], [(0, 1 + k, 1 + (k + 1) % 3) for k in range(3)], "bark", "bark light", soft=True)
        for low, high, r in ((0.11, 0.62, radius), (0.5, 0.9, radius * 0.6)):
            p = [(lean * low, height * high, 0)] + [(lean * low + r * x, height * low, r * z) for x, z in ((0, 1), (1, 0), (0, -1), (-1, 0))]
            m.add(p, [(0, 1 + k, 1 + (k + 1) % 4) for k in range(4)], low_tone, high_tone, soft=True, sway=low + 0.2, puff=(lean * low, height * low - r * 0.6, 0))
        return
    sides = m.fine(14, 10, 6)
    layers = m.fine(layers, max(3, layers - 2), 2)
    m.lathe([(-0.4, height * 0.036), (height * 0.2, height * 0.024), (height * 0.5, height * 0.016)], m.fine(6, 4, 3), "bark", "bark light", cap=False, soft=True)
    for i in range(layers):
        t = i / layers
        low, r = height * (0.14 + 0.78 * t), radius * (1 - t) ** 0.85 + 0.14
        high = min(height, low + height * (0.36 - 0.17 * t) * (1.3 if m.detail == 2 else 1))
        bend, turned = lean * t * t, m.rng.random() * 6.28
        p = [(bend, high, 0)]
        # Boughs reach out and hang; between them the skirt is drawn in.
        for ring, drop in ((0.46, 0.52), (1.0, 0.0)):
            for k in range(sides):
                out = (1.0 + 0.1 * m.rng.normal() if k % 2 == 0 else 0.74) if ring == 1 else 1
                a = turned + 6.2832 * k / sides
                p.append((bend + r * ring * out * math.sin(a), mix(low, high, drop) - (0.13 * r * out if k % 2 == 0 and ring == 1 else 0), r * ring * out * math.cos(a)))
        p.append((bend, low + 0.3 * r, 0))
        f = [(0, 1 + k, 1 + (k + 1) % sides) for k in range(sides)]
        f += [(1 + k, 1 + sides + k, 1 + sides + (k + 1) % sides, 1 + (k + 1) % sides) for k in range(sides)]
        f += [(1 + sides + (k + 1) % sides, 1 + sides + k, len(p) - 1) for k in range(sides)]
        m.add(p, f, low_tone, high_tone, soft=True, sway=0.25 + 0.4 * t, puff=(bend, low - r * 0.6, 0))


def leafy(m, height, crown, low, high, bark, blobs, thin=1.0):
    m.lathe([(-0.4, 0.46 * thin), (0.3, 0.31 * thin), (height * 0.32, 0.22 * thin, 0.08, 0.05), (height * 0.62, 0.12 * thin, 0.2, 0)], m.fine(7, 5, 3), bark, "bark light" if bark == "bark" else bark, cap=False, soft=True)
    for a in m.fine((0, 130, 250), (0, 180), ()):
        tip = turn(np.array([crown * 0.5, height * 0.6, 0]), yaw=a)
        m.beam((0.08, height * 0.3, 0.05), tip, 0.24 * thin, bark, sides=m.fine(4, 3, 3), end=0.09)
    middle = np.array([0.1, height * 0.64, 0])
    for i, (x, y, z, r) in enumerate(blobs[:m.fine(len(blobs), 3, 1)]):
        r = r * m.fine(1, 1.14, 1.4) * crown
        at = middle + np.array([x, y, z]) * crown * m.fine(1, 0.9, 0.3)
        m.ball(at, (r, r * 0.84, r), low, high, rough=0.3, level=2 if m.detail == 0 and i == 0 else 1, soft=True, sway=0.35, puff=tuple((middle - at) * 0.45 - (0, r * 0.3, 0)))


def pine_tall(m): pine(m, 13.5, 2.7, 6, 0.25)
def pine_wide(m): pine(m, 9.5, 2.9, 5, -0.15)
def pine_young(m): pine(m, 5.2, 1.55, 4)
def oak(m): leafy(m, 8.4, 3.2, "oak", "oak tip", "bark", [(0, 0.3, 0, 0.82), (0.62, 0.0, 0.3, 0.6), (-0.6, 0.02, 0.34, 0.58), (-0.1, 0.0, -0.66, 0.6), (0.05, -0.08, 0.74, 0.5), (0.62, 0.12, -0.42, 0.5)])
def birch(m): leafy(m, 9.6, 2.2, "birch", "birch tip", "white bark", [(0, 0.35, 0, 0.82), (0.3, -0.35, 0.3, 0.66), (-0.35, -0.25, -0.2, 0.64), (0.05, 1.05, 0, 0.56), (-0.2, 0.3, 0.5, 0.5)], 0.68)


def bush_round(m):
    for x, z, r in m.fine([(0, 0, 0.85), (0.6, 0.25, 0.58), (-0.55, 0.2, 0.55)], [(0, 0, 0.9), (0.5, 0.2, 0.6)], [(0, 0, 1.05)]):
        m.ball((x, r * 0.5, z), (r, r * 0.8, r), "oak", "oak tip", rough=0.35, level=m.fine(2, 1, 1) if r > 0.8 and m.detail < 2 else 1 - (m.detail == 2), soft=True, sway=0.2, puff=(0, -r * 0.3, 0))


def bush_berry(m):
    for x, z, r in m.fine([(0, 0, 0.62), (0.42, -0.2, 0.45), (-0.3, -0.35, 0.42)], [(0, 0, 0.7)], [(0, 0, 0.72)]):
        m.ball((x, r * 0.55, z), (r, r * 0.9, r), "pine", "birch", rough=0.35, level=m.fine(1, 1, 0), soft=True, sway=0.2, puff=(0, -r * 0.3, 0))
    for _ in range(m.fine(16, 0, 0)):
        a, b = m.rng.random() * 6.28, m.rng.uniform(0.1, 1.2)
        m.ball((0.66 * math.cos(a) * math.cos(b), 0.36 + 0.6 * math.sin(b), 0.66 * math.sin(a) * math.cos(b)), (0.06,) * 3, "berry", level=0, rough=0)


def blades(m, count, spread, height, width, low, high, bend=0.45, segments=2):
    for _ in range(count):
        a, r, h = m.rng.random() * 360, spread * m.rng.random() ** 0.7, height * m.rng.uniform(0.6, 1.1)
        lean, w = bend * h * m.rng.uniform(0.4, 1.1), width * m.rng.uniform(0.8, 1.2)
        p = [(-w / 2, 0, 0), (w / 2, 0, 0)]
        if segments > 1:
            p += [(-w * 0.4, h * 0.55, lean * 0.3), (w * 0.4, h * 0.55, lean * 0.3)]
        p.append((0, h, lean))
        at = turn(np.array([0, 0, r]), yaw=a)
        m.add(p, [(0, 1, 3, 2), (2, 3, 4)] if segments > 1 else [(0, 1, 2)], low, high, material="leaf", sway=1, at=tuple(at), yaw=a + m.rng.uniform(-40, 40), puff=(0, -4 * h, 0))


def grass_tuft(m): blades(m, m.fine(84, 34, 12), 1.45, m.fine(0.4, 0.4, 0.42), m.fine(0.075, 0.12, 0.22), "grass", "grass tip", 0.6, m.fine(2, 1, 1))
def reeds(m):
    blades(m, m.fine(20, 12, 6), 0.7, 1.7, m.fine(0.07, 0.1, 0.18), "reed", "reed tip", 0.25, m.fine(2, 1, 1))
    for _ in range(m.fine(6, 3, 0)):
        x, z, h = *m.rng.uniform(-0.5, 0.5, 2), m.rng.uniform(1.3, 1.8)
        m.beam((x, 0, z), (x, h, z), 0.025, "reed", "reed tip", 3, sway=0.6)
        m.beam((x, h - 0.02, z), (x + 0.02, h + 0.26, z), 0.085, "wood", "wood", m.fine(5, 3, 3))


def flowers(m, petals=("violet", "white")):
    blades(m, m.fine(26, 10, 4), 0.9, 0.3, 0.08, "grass", "grass tip", segments=1)
    for i in range(m.fine(15, 9, 5)):
        a, r, h = m.rng.random() * 360, m.rng.random() ** 0.6, m.rng.uniform(0.22, 0.46)
        at = turn(np.array([0, 0, r]), yaw=a)
        if m.detail < 2:
            m.beam(at, at + (0, h, 0), 0.018, "grass", "grass tip", 3, sway=0.8)
        n, s = m.fine(5, 4, 3), m.fine(0.085, 0.11, 0.15)
        p = [(0, -0.02, 0)] + [(s * math.cos(6.283 * k / n), 0.025, s * math.sin(6.283 * k / n)) for k in range(n)]
        m.add(p, [(0, 1 + (k + 1) % n, 1 + k) for k in range(n)], "gold" if petals[i % 2] != "gold" else "flame", petals[i % 2], material="leaf", at=tuple(at + (0, h, 0)), pitch=18, yaw=a, puff=(0, -0.4, 0))


def flowers_gold(m): flowers(m, ("gold", "white"))


# Stone

def rock(m, size, facets, moss=False):
    m.ball((0, size[1] * 0.35, 0), size, "stone dark", "moss" if moss else "stone light", rough=0.12, level=3, flat=facets, cut=-size[1] * 0.6)


def rock_small(m): rock(m, (0.6, 0.42, 0.5), 9)
def rock_flat(m): rock(m, (1.9, 0.7, 1.4), 12)
def rock_tall(m): rock(m, (1.3, 2.3, 1.15), 14)
def rock_mossy(m): rock(m, (1.6, 1.2, 1.35), 12, True)


def cliff(m):
    """A pillared piece of rock face, to be set into steep ground."""
    for x, z, w, h in [(0, 0, 3.0, 11), (-2.9, -0.5, 2.3, 8.5), (2.8, -0.3, 2.4, 9.6), (-1.4, 1.6, 1.6, 5.5), (1.7, 1.7, 1.5, 4.2), (4.6, -0.8, 1.6, 5.6), (-4.7, -0.9, 1.6, 5)]:
        r = [(-3, w * 1.1), (h * 0.3, w), (h * 0.36, w * 0.9), (h * 0.72, w * 0.84), (h * 0.78, w * 0.7), (h, w * 0.52)]
        m.lathe([(y, q, x, z) for y, q in (r if m.detail == 0 else r[::2] + r[-1:] if m.detail == 1 else [r[0], r[-1]])], m.fine(8, 6, 4), "stone dark", "stone light", jag=0.22)


def path_slab(m):
    for x, z, s in [(0, 0, 0.62), (0.85, 0.4, 0.44), (-0.72, 0.52, 0.47), (0.2, -0.85, 0.46), (-0.75, -0.5, 0.4), (0.28, 0.92, 0.36)][:m.fine(6, 6, 4)]:
        m.lathe([(-0.15, s), (0.05, s), (0.075, s * 0.9)][:m.fine(3, 2, 2)], m.fine(7, 6, 4), "slab", "slab light", jag=0.18, at=(x, 0, z))


def stone_arch(m):
    n = m.fine(9, 7, 5)
    for side in (-1, 1):
        m.box((1.3, 0.9, 1.5), (side * 2.35, -0.4, 0), "stone dark", "stone")
        for k in range(m.fine(3, 1, 1)):
            h = m.fine(1.0, 3.0, 3.0)
            m.box((1.0 - 0.03 * k, h, 1.15), (side * 2.35, 0.5 + k * h, 0), "stone", "stone light", taper=0.97, yaw=(k * 5 - 4) * side)
    for i in range(n):
        a, b = math.pi * i / n, math.pi * (i + 1) / n
        p = [(r * math.cos(t), 3.5 + r * math.sin(t), z) for z in (-0.5, 0.5) for t in (a, b) for r in (1.88, 2.85 + 0.14 * (i % 2))]
        m.add(p, [(0, 2, 3, 1), (4, 5, 7, 6), (0, 4, 6, 2), (1, 3, 7, 5), (0, 1, 5, 4), (2, 6, 7, 3)], "stone", "stone light")
    if m.detail < 2:
        m.box((0.8, 0.9, 1.25), (0, 5.3, 0), "stone light", "stone light", taper=1.15)
        m.ball((-1.6, 5.75, 0), (0.8, 0.25, 0.6), "moss", "oak", level=1, soft=True)


# On the floor of the forest

def needles(m):
    """A flat drift of fallen needles with twigs and cones."""
    n = m.fine(12, 8, 6)
    p = [(0, 0.1, 0)]
    for r, y in ((0.6, 0.075), (1.0, -0.25)):
        p += [(1.25 * r * q * math.sin(6.283 * k / n), y, 1.05 * r * q * math.cos(6.283 * k / n)) for k in range(n) for q in [m.rng.uniform(0.8, 1.15)]]
    f = [(0, 1 + k, 1 + (k + 1) % n) for k in range(n)] + [(1 + k, 1 + n + k, 1 + n + (k + 1) % n, 1 + (k + 1) % n) for k in range(n)]
    m.add(p, f, "needle", "needle light", soft=True)
    for _ in range(m.fine(60, 18, 0)):
        a, r, l = m.rng.random() * 360, 1.2 * m.rng.random() ** 0.6, m.rng.uniform(0.12, 0.3)
        at = turn(np.array([0, 0.1 - 0.05 * r, r]), yaw=a)
        m.add([(-0.014, 0, 0), (0.014, 0, 0), (0, 0.05, l)], [(0, 1, 2)], "needle", "cut wood", material="leaf", at=tuple(at), yaw=m.rng.random() * 360, puff=(0, -1, 0))
    for _ in range(m.fine(6, 2, 0)):
        x, z = m.rng.uniform(-0.75, 0.75, 2)
        m.lathe([(0, 0.03), (0.06, 0.06), (0.17, 0.015)], m.fine(6, 4, 3), "wood dark", "wood light", at=(x, 0.08, z), roll=70, yaw=m.rng.random() * 360)


def fallen_trunk(m):
    """Lies along x, five metres and a half."""
    n = m.fine(9, 6, 4)
    m.beam((-2.8, 0.24, 0), (2.7, 0.2, 0.15), 0.82, "bark", "bark light", n, end=0.5, soft=True)
    for x, y, z, s in ((-2.81, 0.24, 0, 0.36), (2.71, 0.2, 0.15, 0.22)):
        p = [(x, y, z)] + [(x + 0.03 * (k % 2), y + s * math.cos(6.283 * k / n), z + s * math.sin(6.283 * k / n)) for k in range(n)]
        m.add(p, [(0, 1 + k, 1 + (k + 1) % n) if x > 0 else (0, 1 + (k + 1) % n, 1 + k) for k in range(n)], "wood", "cut wood")
    for x, y, z, l in ((-1.2, 0.8, 0.6, 1), (0.5, 0.95, -0.35, 1), (1.6, 0.6, 0.7, 0))[:m.fine(3, 2, 0)]:
        m.beam((x, 0.25, 0.05), (x + 0.4, y, z), 0.17, "bark", "bark light", m.fine(5, 3, 3), end=0.05)
    for x, s in ((-1.7, 0.62), (0.3, 0.8), (1.7, 0.4))[:m.fine(3, 2, 0)]:
        m.ball((x, 0.46 - 0.04 * x, 0.04), (s, 0.16, 0.3), "moss", "oak tip", level=m.fine(1, 0, 0), rough=0.4, soft=True)


def stump(m):
    n = m.fine(10, 7, 5)
    m.lathe([(-0.35, 0.62), (0.08, 0.48), (0.32, 0.38), (0.62, 0.36)], n, "bark", "bark light", cap=False, jag=0.1)
    m.lathe([(0.58, 0.355), (0.605, 0.01)], n, "wood light", "cut wood", cap=False)
    if m.detail == 0:
        m.lathe([(0.607, 0.2), (0.612, 0.15)], n, "wood", cap=False)
    for a in m.fine((10, 95, 170, 260), (10, 170), ()):
        p, q = turn(np.array([[0, 0.2, 0.3], [0, -0.12, 0.95]]), yaw=a)
        m.beam(p, q, 0.26, "bark", "bark", m.fine(5, 3, 3), end=0.08)
    m.ball((0.22, 0.5, 0.24), (0.26, 0.14, 0.22), "moss", "oak tip", level=m.fine(1, 0, 0), rough=0.4, soft=True)


def mushroom(m, k, x, z, h, r, dome=0.72):
    m.lathe([(-0.06, 0.26 * r), (h * 0.9, 0.2 * r)], m.fine(6, 4, 3), "cloth cream", "white", cap=False, soft=True, at=(x, 0, z))
    m.lathe([(h * 0.86, r * 0.25), (h * 0.84, r), (h * 0.84 + r * 0.42 / 0.72 * dome, r * 0.78), (h * 0.84 + r * dome, 0.02)], m.fine(9, 6, 4) if r < 1 else m.fine(16, 10, 6), "cloth red" if k % 3 < 2 else "fruit", "poppy" if k % 3 < 2 else "gold", cap=False, soft=m.detail > 0, at=(x, 0, z))
    for j in range(m.fine(5 if r < 1 else 9, 0, 0) if k < 4 else 0):
        a, t = 2.4 * j + k, 0.3 + 0.12 * j if r < 1 else 0.25 + 0.065 * j
        m.ball((x + r * t * 1.05 * math.sin(a), h * 0.84 + r * dome / 0.72 * (0.72 - 0.42 * t ** 1.6), z + r * t * 1.05 * math.cos(a)), (r * 0.12, r * (0.07 if r < 1 else 0.03), r * 0.12), "white", level=int(r > 1), rough=0)


def mushrooms(m):
    for k, place in enumerate([(0, 0, 0.36, 0.2), (0.26, 0.1, 0.24, 0.14), (-0.22, 0.17, 0.28, 0.16), (0.1, -0.27, 0.19, 0.12), (-0.2, -0.17, 0.14, 0.09), (0.36, -0.13, 0.13, 0.08)][:m.fine(6, 4, 2)]):
        mushroom(m, k, *place)


def springcap(m):
    """Broad and flat, with its young round it: who comes down on it is thrown up again."""
    for k, (place, dome) in enumerate([((0, 0, 0.62, 1.45), 0.3), ((1.75, 0.5, 0.5, 0.36), 0.6), ((-1.55, 0.95, 0.36, 0.27), 0.7), ((0.75, -1.75, 0.4, 0.3), 0.65), ((-1.3, -1.25, 0.26, 0.2), 0.72)][:m.fine(5, 3, 1)]):
        mushroom(m, k, *place, dome)
