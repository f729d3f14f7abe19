"""What people have built, in the village, by the water and out in the land."""
import math
import numpy as np
from common import mix
from model import *

# Houses

def window(m, at, yaw, size=(0.8, 1.0)):
    w, h = size
    def put(sx, sy, sz, x, y, z, *c, **k):
        q = turn(np.array([x, 0.0, z]), yaw=yaw)
        m.box((sx, sy, sz), (at[0] + q[0], at[1] + y, at[2] + q[2]), *c, yaw=yaw, only=m.fine(range(6), (4,), range(6)), **k)
    put(w, h, 0.06, 0, 0, 0.02, "glow", material="glow")
    if m.detail < 2:
        for x in (-w / 2, w / 2):
            put(0.1, h + 0.1, 0.14, x, -0.05, 0.03, "wood dark", "wood")
            put(0.34, h, 0.07, x * 1.52, 0, 0.04, "roof blue", "roof blue light")
        put(w + 0.3, 0.1, 0.24, 0, -0.12, 0.05, "wood")
        put(w + 0.1, 0.1, 0.14, 0, h, 0.03, "wood")
        put(0.06, h, 0.1, 0, 0, 0.02, "wood dark")
        put(w, 0.06, 0.1, 0, h * 0.55, 0.02, "wood dark")


def house(m, width, length, wall, rise, roof, upper=0.0, chimney=(0, 0)):
    """Stone foot, plaster walls with timber, a swung roof along z; the door looks to +z.
    The middle level keeps every line of the finest, but only the faces that can be seen from afar."""
    d = m.detail
    def seen(*faces): return faces if d else range(6)
    m.box((width + 0.3, 1.7, length + 0.3), (0, -1.1, 0), "stone dark", "stone light")
    m.box((width, wall - 0.6, length), (0, 0.6, 0), "plaster low", "plaster")
    w, l, top = width, length, wall
    if upper:
        w, l, top = width + 0.5, length + 0.5, wall + upper
        m.box((w, upper, l), (0, wall, 0), "plaster low", "plaster")
    for z in (-l / 2, l / 2):
        gable = [(-w / 2, top, z), (w / 2, top, z), (0, top + rise, z)]
        m.add(gable, [(0, 1, 2) if z > 0 else (2, 1, 0)], "plaster", "plaster low")
    over, out = 0.55, 0.5
    m.roof(w + 2 * out, rise + out * 2 * rise / w + 0.12, l + 2 * over, (0, top - out * 2 * rise / w + 0.08, 0), roof, roof + " light", lift=0.3, thick=0.2, sag=0.1)
    if d < 2:
        for x in (-1, 1):
            for z in (-1, 1):
                m.box((0.24, wall - 0.5, 0.24), (x * width / 2, 0.5, z * length / 2), "wood dark", "wood", only=seen(4 if z > 0 else 2, 3 if x > 0 else 5))
                if upper:
                    m.box((0.24, upper, 0.24), (x * w / 2, wall, z * l / 2), "wood dark", "wood", only=seen(4 if z > 0 else 2, 3 if x > 0 else 5))
    if d < 2:
        for y, a, b in [(wall - 0.12, w, l)] + ([(top - 0.12, w, l)] if upper else []):
            for s in (-1, 1):
                m.box((a + 0.1, 0.22, 0.16), (0, y, s * b / 2), "wood dark", "wood", only=seen(4 if s > 0 else 2))
                m.box((0.16, 0.22, b + 0.1), (s * a / 2, y, 0), "wood dark", "wood", only=seen(3 if s > 0 else 5))
        for s in (-1, 1):
            z = s * (l / 2 + 0.02)
            m.box((0.18, rise * 0.92, 0.12), (0, top, z), "wood", "wood dark", only=seen(4 if s > 0 else 2))
            for q in (-1, 1):
                m.beam((q * w * 0.36, top + 0.1, z), (q * 0.1, top + rise * 0.55, z), 0.17, "wood", "wood dark", m.fine(4, 3, 3))
        # Ridge and rows of shingles that catch the light.
        m.box((0.3, 0.16, l + 2 * over + 0.1), (0, top + rise + 0.14, 0), roof, roof + " light")
        pitch = math.degrees(math.atan2(rise, w / 2))
        for s in (-1, 1):
            for k in range(1, 5):
                t = k / 5
                m.box((0.1, 0.07, l + 2 * over - 0.15), (s * (w / 2 + out) * (1 - t), top - out * 2 * rise / w + 0.1 + (rise + out * 2 * rise / w + 0.12) * t + 0.3 * (1 - t) ** 2 - 0.1 * math.sin(math.pi * t), 0), roof + " light", roof + " light", roll=-s * pitch, only=seen(1, 3 if s > 0 else 5))
                # From afar their lower edges, in their own shade, would be dark dashes.
                m.parts[-1][2][:] = turn(np.array([0.0, 1, 0]), roll=-s * pitch)
    front = length / 2
    m.box((1.15, 2.1, 0.12), (-width * 0.18, 0.55, front + 0.02), "wood dark", "wood")
    if d < 2:
        m.box((1.5, 0.2, 0.2), (-width * 0.18, 2.65, front + 0.05), "wood", "wood light", only=seen(1, 4))
        m.box((1.7, 0.55, 0.9), (-width * 0.18, 0, front + 0.5), "stone", "stone light", only=seen(1, 3, 4, 5))
        for s in (-1, 1):
            m.box((0.17, 2.15, 0.2), (-width * 0.18 + s * 0.65, 0.55, front + 0.05), "wood", "wood light", only=seen(4))
        m.box((1.9, 0.28, 1.4), (-width * 0.18, -0.02, front + 0.7), "stone", "stone light", only=seen(1, 3, 4, 5))
    if d == 0:
        m.ball((-width * 0.18 + 0.36, 1.55, front + 0.11), (0.06,) * 3, "gold", level=0, rough=0)
    window(m, (width * 0.24, 1.35, front), 0)
    for s in (-1, 1):
        for z in ((-0.24, 0.24) if d < 2 else (0,)):
            window(m, (s * width / 2, 1.35, z * length), 90 * s)
    if upper and d < 2:
        for x in (-0.22, 0.22):
            window(m, (x * w, wall + 0.6, l / 2), 0, (0.7, 0.95))
    if not upper and d < 2:
        window(m, (0, top + 0.45, l / 2 + 0.05), 0, (0.55, 0.7))
    x, z = chimney
    m.box((0.8, rise + 1.3, 0.8), (x, top + 0.3, z), "stone", "stone light", taper=0.9)
    if d < 2:
        m.box((0.95, 0.2, 0.95), (x, top + rise + 1.5, z), "stone light")


def house_small(m): house(m, 5.4, 6.4, 2.9, 2.6, "roof clay", chimney=(1.3, -1.6))
def house_tall(m): house(m, 5.6, 6.8, 2.9, 3.3, "roof blue", 2.5, (-1.4, -1.5))


def house_long(m):
    house(m, 6.2, 10.5, 3.0, 3.0, "roof plum", chimney=(1.5, -3))
    if m.detail < 2:
        # A porch with a bench under its own small roof.
        for z in (-2.4, 2.4):
            m.beam((4.9, -0.6, z), (4.9, 2.35, z), 0.2, "wood dark", "wood")
        p = [(3.0, 2.95, -2.9), (3.0, 2.95, 2.9), (5.3, 2.2, 2.9), (5.3, 2.2, -2.9)]
        m.add(p + [(x, y - 0.14, z) for x, y, z in p], [(0, 1, 2, 3), (7, 6, 5, 4), (3, 2, 6, 7), (2, 1, 5, 6), (0, 3, 7, 4)], "roof plum", "roof plum light")
        m.box((0.5, 0.45, 2.6), (3.55, 0, 0), "wood", "wood light")


def windmill(m):
    """Looks into the wind, to +z. Its sails are a prop of their own, for they turn."""
    n = m.fine(12, 8, 6)
    m.lathe([(-1.6, 2.8), (0.9, 2.6)], n, "stone dark", "stone light", cap=False)
    m.lathe([(0.9, 2.4), (7.4, 1.55)], n, "plaster low", "plaster", cap=False)
    m.lathe([(7.2, 2.05), (7.45, 2.0), (8.7, 1.15), (9.7, 0.05)], n, "roof plum", "roof plum light", cap=False)
    m.beam((0, 7.9, 0.4), (0, 7.9, 2.5), 0.26, "wood dark", "wood", m.fine(6, 4, 3))
    m.box((1.15, 2.1, 0.5), (0, 0.5, 2.3), "wood dark", "wood")
    if m.detail < 2:
        for y, r in ((0.85, 2.68), (4.1, 2.02)):
            m.lathe([(y, r), (y + 0.2, r - 0.02)], n, "wood dark", "wood", cap=False)
        m.box((1.7, 0.5, 0.9), (0, 0, 2.85), "stone", "stone light")
        for yaw in (0, 120, 240):
            at = turn(np.array([0, 4.7, 1.88]), yaw=yaw)
            window(m, at, yaw, (0.6, 0.8))


def windmill_sails(m):
    """Round the origin, seen from +z."""
    m.beam((0, 0, -0.2), (0, 0, 0.28), 0.5, "wood dark", "wood", m.fine(8, 6, 4))
    for roll in range(0, 360, 90):
        m.beam((0, 0.1, 0), (0, 4.6, 0), 0.17, "wood dark", "wood", m.fine(4, 3, 3), end=0.09, roll=roll)
        m.add([(0.06, 0.95, 0.07), (1.0, 0.95, -0.14), (0.95, 4.45, 0), (0.06, 4.45, 0.1)], [(0, 1, 2, 3)], "cloth cream", "white", material="leaf", roll=roll)
        for i in range(m.fine(7, 4, 0)):
            y = 0.95 + 3.5 * i / m.fine(6, 3, 1)
            m.beam((0, y, 0.1), (1.02, y, 0.02 - 0.1 * (1 - i / 6)), 0.05, "wood", "wood light", 3, roll=roll)


# In the village

def well(m):
    n = m.fine(12, 8, 5)
    m.lathe([(-0.4, 1.15), (0.75, 1.08), (0.85, 1.18), (0.95, 1.18), (0.95, 0.85), (0.3, 0.82)], n, "stone dark", "stone light", cap=False)
    m.lathe([(0.45, 0.84), (0.46, 0.01)], n, "water", cap=False)
    for s in (-1, 1):
        m.beam((s * 1.0, 0.5, 0), (s * 1.0, 2.6, 0), 0.17, "wood dark", "wood")
    m.roof(2.2, 0.85, 2.7, (0, 2.45, 0), "roof blue", "roof blue light", lift=0.1, thick=0.12, yaw=90)
    if m.detail < 2:
        m.beam((-1.15, 1.95, 0), (1.15, 1.95, 0), 0.15, "wood", sides=m.fine(6, 4, 4))
        m.beam((0.2, 1.95, 0), (0.2, 1.25, 0), 0.03, "rope", sides=3)
        m.lathe([(0.98, 0.16), (1.28, 0.2)], m.fine(8, 5, 4), "wood", "wood light", at=(0.2, 0, 0))


def market_stall(m):
    for x in (-1.6, 1.6):
        for z, h in ((-1.0, 2.75), (1.0, 2.3)):
            m.beam((x, -0.3, z), (x, h, z), 0.13, "wood dark", "wood")
    m.box((3.3, 0.12, 1.0), (0, 0.92, 0.55), "wood", "wood light")
    m.box((3.1, 0.75, 0.08), (0, 0.18, 0.98), "wood dark", "wood")
    n = m.fine(8, 8, 2)
    for i in range(n):
        a, b = -1.9 + 3.8 * i / n, -1.9 + 3.8 * (i + 1) / n
        c = ("cloth red", "cloth cream")[i % 2]
        p = [(a, 2.82, -1.25), (b, 2.82, -1.25), (b, 2.62, 0.2), (a, 2.62, 0.2), (b, 2.25, 1.35), (a, 2.25, 1.35), ((a + b) / 2, 1.98, 1.38), (b, 2.1, 1.37), (a, 2.1, 1.37)]
        m.add(p, [(0, 3, 2, 1), (3, 5, 4, 2), (5, 8, 6, 7, 4)] if m.detail < 2 else [(0, 5, 4, 1)], c, material="leaf")
    for i, c in enumerate(["fruit", "leaf fruit", "gold", "berry"][:m.fine(4, 4, 0)]):
        x = -1.2 + i * 0.8
        m.box((0.66, 0.2, 0.6), (x, 1.04, 0.55), "wood dark", "wood light")
        for k in range(m.fine(7, 1, 0)):
            m.ball((x + (k % 3 - 1) * 0.17, 1.25 + 0.06 * (k == 6), 0.42 + (k // 3) * 0.14), (0.1,) * 3 if m.detail == 0 else (0.28, 0.1, 0.22), c, level=0, rough=0, soft=True)


def signpost(m):
    m.beam((0, -0.4, 0), (0, 2.7, 0), 0.17, "wood dark", "wood", m.fine(6, 4, 3))
    for y, a, c in ((2.15, 20, "wood light"), (1.7, 200, "wood"), (1.25, 95, "wood light")):
        p = [(0.05, 0, -0.04), (1.05, 0, -0.04), (1.3, 0.17, -0.04), (1.05, 0.34, -0.04), (0.05, 0.34, -0.04)]
        p += [(x, y2, 0.04) for x, y2, _ in p]
        m.add(p, [(4, 3, 2, 1, 0), (5, 6, 7, 8, 9)] + ([(i, (i + 1) % 5, (i + 1) % 5 + 5, i + 5) for i in range(5)] if m.detail < 2 else []), "wood", c, at=(0, y, 0.12), yaw=a)


def lantern(m):
    m.lathe([(-0.3, 0.24), (0.12, 0.2), (0.2, 0.09), (2.5, 0.06)], m.fine(8, 5, 3), "iron", "stone", cap=False, soft=True)
    m.beam((0, 2.45, 0), (0, 2.62, 0.55), 0.07, "iron")
    m.lathe([(2.02, 0.1), (2.08, 0.17), (2.42, 0.2)], m.fine(6, 4, 4), "flame", "glow", material="glow", at=(0, 0, 0.55))
    m.lathe([(2.42, 0.27), (2.62, 0.04)], m.fine(6, 4, 4), "iron", "stone", at=(0, 0, 0.55))
    if m.detail < 2:
        m.lathe([(1.96, 0.12), (2.03, 0.2)], m.fine(6, 4, 4), "iron", at=(0, 0, 0.55))
    m.light("lantern_light", (0, 2.25, 0.55))


def crate(m):
    m.box((0.84, 0.84, 0.84), (0, 0.03, 0), "wood", "wood light")
    if m.detail < 2:
        for x in (-0.41, 0.41):
            for z in (-0.41, 0.41):
                m.box((0.12, 0.9, 0.12), (x, 0, z), "wood dark", "wood")
    if m.detail == 0:
        for y in (0, 0.78):
            for s in (-0.41, 0.41):
                m.box((0.8, 0.12, 0.1), (0, y, s), "wood dark", "wood")
                m.box((0.1, 0.12, 0.8), (s, y, 0), "wood dark", "wood")


def barrel(m):
    m.lathe([(0, 0.3), (0.26, 0.385), (0.5, 0.41), (0.74, 0.385), (1.0, 0.3)][::m.fine(1, 2, 2)], m.fine(12, 8, 5), "wood", "wood light", soft=False)
    for y in m.fine((0.2, 0.75), (), ()):
        m.lathe([(y, 0.385), (y + 0.08, 0.405)] if y < 0.5 else [(y, 0.405), (y + 0.08, 0.385)], 12, "iron", "stone")


def fence(m):
    """Two metres and a half, along x."""
    for x in (-1.25, 0) if m.detail < 2 else (-1.25,):
        m.beam((x, -0.5, 0), (x, 1.1, 0), 0.15, "wood dark", "wood light", m.fine(5, 4, 3))
    for y, t in ((0.45, 0.04), (0.85, -0.05)):
        m.beam((-1.35, y, 0.07), (1.3, y + t, 0.07), 0.1, "wood", "wood light", m.fine(4, 4, 3))


# By the water

def bridge(m):
    """Twenty-four metres along x; its ends lie at height 0."""
    n = m.fine(26, 13, 6)
    def deck(t): return 1.5 * math.sin(math.pi * t) ** 1.0
    for i in range(n):
        a, b = i / n, (i + 0.92) / n if m.detail == 0 else (i + 1) / n
        xa, xb, ya, yb = -12 + 24 * a, -12 + 24 * b, deck(a), deck(b)
        p = [(xa, ya, -1.6), (xb, yb, -1.6), (xb, yb, 1.6), (xa, ya, 1.6)]
        m.add(p + [(x, y - 0.18, z) for x, y, z in p], [(3, 2, 1, 0), (4, 5, 6, 7), (0, 1, 5, 4), (2, 3, 7, 6), (1, 2, 6, 5), (3, 0, 4, 7)], "wood", "wood light")
    k = m.fine(8, 4, 2)
    for s in (-1, 1):
        for i in range(k + 1):
            t = i / k
            x, y = -11.8 + 23.6 * t, deck(t)
            if m.detail < 2:
                m.beam((x, y - 0.4, s * 1.65), (x, y + 1.15, s * 1.65), 0.2, "wood dark", "wood")
            if i < k:
                x2, y2 = -11.8 + 23.6 * (i + 1) / k, deck((i + 1) / k)
                m.beam((x, y + 1.0, s * 1.65), (x2, y2 + 1.0, s * 1.65), 0.14, "wood", "wood light")
                m.beam((x, y - 0.3, s * 1.45), (x2, y2 - 0.3, s * 1.45), 0.3, "wood dark", "wood")
    for x in (-4.2, 4.2):
        for s in (-1, 1):
            m.beam((x, -8, s * 1.5), (x, 1.1, s * 1.35), 0.36, "wood dark", "wood", m.fine(6, 4, 3))


def pier(m):
    """Leads out to +z, 14 m; its planks lie at height 0."""
    n = m.fine(28, 9, 1)
    for i in range(n):
        w = 14 / n
        m.box((2.4 + 0.12 * m.rng.random() * (m.detail == 0), 0.12, w * (0.9 if m.detail == 0 else 1)), (0.04 * m.rng.random(), -0.12, w * (i + 0.5)), "wood", "wood light")
    m.box((4.6, 0.14, 3.4), (0, -0.13, 14.2), "wood", "wood light")
    for z in m.fine((1, 5, 9, 13), (5, 13), (13,)):
        for s in (-1, 1):
            m.beam((s * 1.2, -5, z), (s * 1.2, 0.75 if z in (5, 13) else 0.1, z), 0.24, "wood dark", "wood light", m.fine(6, 4, 3))


def boat(m):
    """Lies along z with its bow ahead, its waterline at height 0."""
    k = m.fine(9, 6, 3)

    def shell(thick):
        p = []
        for i in range(k):
            t = i / (k - 1)
            w = max(0.8 * (1 - (abs(2 * t - 0.8) / 1.2) ** 2.6) - thick, 0.01)
            top, keel = 0.42 + 0.45 * max(0, 2 * t - 1) ** 2, -0.22 + 0.4 * max(0, 2 * t - 1) ** 3 + thick
            p += [(x * w, mix(keel, top, y), -1.9 + 4 * t - thick * (2 * t - 1)) for x, y in ((-1, 1), (-0.86, 0.42), (-0.4, 0), (0.4, 0), (0.86, 0.42), (1, 1))]
        return p

    sides = [(i * 6 + j, i * 6 + j + 1, i * 6 + j + 7, i * 6 + j + 6) for i in range(k - 1) for j in range(5)]
    m.add(shell(0), [*sides, (5, 4, 3, 2, 1, 0)], "roof blue", "roof blue light")
    m.add(shell(0.07), [q[::-1] for q in sides] + [(0, 1, 2, 3, 4, 5)], "wood dark", "wood light")
    rim = [(x, y + 0.015, z) for p in (shell(-0.03), shell(0.09)) for x, y, z in p]
    n = k * 6
    edge = [(i * 6, i * 6 + 6, i * 6 + 6 + n, i * 6 + n) for i in range(k - 1)] + [(i * 6 + 5, i * 6 + 5 + n, i * 6 + 11 + n, i * 6 + 11) for i in range(k - 1)]
    m.add(rim, edge + [(0, n, n + 5, 5)], "cloth cream", "cloth cream")
    # Boards just above the water, which would stand in the hull otherwise.
    floor, inner = 0.03, np.array(shell(0.07)).reshape(k, 6, 3)
    p = [(side * np.interp(floor, ring[3:, 1], ring[3:, 0]), floor, ring[0, 2]) for ring in inner for side in (-1, 1)]
    m.add(p, [(i, i + 2, i + 3, i + 1) for i in range(0, 2 * k - 2, 2)], "wood", "wood light")
    if m.detail < 2:
        for z in (-0.9, 0.5):
            m.box((1.36, 0.07, 0.32), (0, 0.24, z), "wood", "wood light")
        m.beam((0.85, 0.5, -0.5), (-0.4, 0.36, 1.2), 0.06, "wood light", sides=m.fine(5, 3, 3))


# Out in the land

def camp_fire(m):
    for i in range(m.fine(9, 6, 4)):
        a = 6.283 * i / m.fine(9, 6, 4)
        m.ball((0.62 * math.cos(a), 0.08, 0.62 * math.sin(a)), (0.17, 0.13, 0.16), "stone dark", "stone light", level=m.fine(1, 0, 0), rough=0.2)
    for a in m.fine((0, 72, 144, 216, 288), (0, 120, 240), ()):
        q = turn(np.array([0.45, 0.04, 0]), yaw=a)
        m.beam(q, (0, 0.5, 0), 0.11, "wood dark", "wood", m.fine(5, 3, 3))
    m.lathe([(0.06, 0.2), (0.25, 0.27), (0.55, 0.13), (0.95, 0.01)], m.fine(7, 5, 3), "flame", "glow", material="glow", jag=0.3, soft=True, sway=0.6)
    if m.detail < 2:
        m.beam((-1.5, 0.12, 0.9), (-0.2, 0.12, 1.7), 0.38, "bark", "bark light", m.fine(8, 5, 3))
    m.light("camp_fire_light", (0, 0.7, 0))


def tent(m):
    h, w, l = 2.1, 1.7, 1.8
    n = m.fine(4, 2, 1)
    for s in (-1, 1):
        p = [(s * w * (1 - t) ** 1.25, h * t, z * (1 - 0.1 * t)) for t in (i / n for i in range(n + 1)) for z in (-l, l)]
        f = [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(n)]
        m.add(p, f if s < 0 else [q[::-1] for q in f], "cloth blue", "cloth cream", material="leaf")
    m.add([(-w, 0, -l), (w, 0, -l), (0, h, -l * 0.9)], [(0, 2, 1)], "cloth blue", "cloth cream", material="leaf")
    m.add([(-w, 0, l), (-0.5, 0, l + 0.15), (0, h, l * 0.9), (0.5, 0, l + 0.15), (w, 0, l)], [(0, 1, 2), (3, 4, 2)], "cloth blue", "cloth cream", material="leaf")
    if m.detail < 2:
        for z in (-l * 0.92, l * 0.92):
            m.beam((0.12, -0.2, z), (-0.05, h + 0.35, z), 0.08, "wood dark", "wood light")
        m.box((1.3, 0.12, 2.4), (0, 0, -0.2), "cloth red", "cloth cream")


def watch_tower(m):
    for x in (-1, 1):
        for z in (-1, 1):
            m.beam((x * 2.1, -1.2, z * 2.1), (x * 1.5, 9.6, z * 1.5), 0.32, "wood dark", "wood", m.fine(6, 4, 3))
    for y, w in ((0.3, 2.02), (3.4, 1.86)) if m.detail < 2 else ():
        for a in (0, 90, 180, 270):
            p, q = turn(np.array([[-w, y, w], [w * 0.94, y + 2.9, w * 0.93]]), yaw=a)
            m.beam(p, q, 0.15, "wood dark", "wood", 4 if m.detail == 0 else 3)
    m.box((4.4, 0.22, 4.4), (0, 6.6, 0), "wood", "wood light")
    for a in (0, 90, 180, 270):
        if a != 180:
            p = turn(np.array([0, 7.55, 1.95]), yaw=a)
            m.box((3.9, 0.14, 0.12), tuple(p), "wood", "wood light", yaw=a)
            for x in m.fine((-1.4, -0.7, 0, 0.7, 1.4), (), ()):
                q = turn(np.array([x, 6.8, 1.95]), yaw=a)
                m.box((0.1, 0.8, 0.08), tuple(q), "wood dark", "wood light", yaw=a)
    m.lathe([(9.35, 3.25), (10.1, 2.1), (11.9, 0.05)] if m.detail < 2 else [(9.35, 3.25), (11.9, 0.05)], 4, "roof plum", "roof plum light", yaw=45)
    for s in (-0.52, 0.52):
        m.beam((s, -0.5, -3.4), (s, 7.7, -2.0), 0.11, "wood", "wood light", m.fine(4, 3, 3))
    for i in range(m.fine(17, 0, 0)):
        t = (i + 1.6) / 19
        m.beam((-0.52, -0.5 + 8.2 * t, -3.4 + 1.4 * t), (0.52, -0.5 + 8.2 * t, -3.4 + 1.4 * t), 0.08, "wood light")
    if m.detail < 2:
        m.beam((0, 11.7, 0), (0, 13.4, 0), 0.08, "wood dark", sides=3)
        m.add([(0, 13.3, 0), (1.5, 13.0, 0.12), (1.1, 12.75, 0.05), (1.5, 12.5, 0.12), (0, 12.3, 0)], [(0, 4, 3, 2, 1)], "cloth red", "gold", material="leaf", sway=0.8)
        # At a corner: in the middle it would hang before a camera below the roof.
        x, z = 1.9, -1.9
        m.lathe([(8.9, 0.14, x, z), (9.25, 0.18, x, z)], m.fine(6, 4, 4), "flame", "glow", material="glow")
        m.beam((x, 9.25, z), (x, 9.6, z), 0.05, "iron", sides=3)
    m.light("watch_tower_light", (0, 8.6, 0))


def glider_ramp(m):
    """A wooden run that rises slightly towards +z and ends in the air."""
    n = m.fine(16, 8, 3)
    def deck(t): return 0.05 + 1.1 * t ** 1.7
    for i in range(n):
        a, b = i / n, (i + (0.93 if m.detail == 0 else 1)) / n
        p = [(x, deck(t), -5 + 10 * t) for t in (a, b) for x in (-1.7, 1.7)]
        m.add(p + [(x, y - 0.14, z) for x, y, z in p], [(0, 2, 3, 1), (4, 5, 7, 6), (0, 1, 5, 4), (2, 6, 7, 3), (0, 4, 6, 2), (1, 3, 7, 5)], "wood", "wood light")
    for t in m.fine((0.35, 0.65, 0.97), (0.5, 0.97), (0.97,)):
        z = -5 + 10 * t
        for s in (-1, 1):
            m.beam((s * 1.5, -3, z - 0.6), (s * 1.5, deck(t) - 0.1, z), 0.24, "wood dark", "wood", m.fine(5, 4, 3))
    for s in (-1, 1):
        m.beam((s * 1.85, -1.2, -4.4), (s * 1.85, 4.6, -4.4), 0.17, "wood dark", "wood", m.fine(5, 4, 3))
        p = [(0, 4.5, 0), (0, 2.3, 0), (s * 0.42, 2.75, 0.05), (s * 0.85, 2.3, 0.1), (s * 0.85, 4.5, 0.1)]
        m.add(p, [(0, 1, 2, 3, 4)], "cloth blue" if s < 0 else "cloth red", "gold", material="leaf", at=(s * 1.9, 0, -4.4), sway=0.3)
