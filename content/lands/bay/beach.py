"""Where everything in the bay stands, and the cabin, which one can enter."""
import numpy as np
from common import *
from coast import CABIN, GATE, HERE, PATHS, PIER, SEAWARD, WATER, coast, cover, woodland
from placing import Places, cliffs, tent

WALLS = [((5.6, 2.7, 0.2), (0, 0, -2.9)), ((0.2, 2.7, 6.0), (-2.7, 0, 0)), ((0.2, 2.7, 6.0), (2.7, 0, 0)), ((2.1, 2.7, 0.2), (-1.75, 0, 2.9)), ((2.1, 2.7, 0.2), (1.75, 0, 2.9)), ((1.4, 0.6, 0.2), (0, 2.25, 2.9))]
FLOOR = ((6.0, 0.8, 6.4), (0, -0.68, 0))
STEP = ((2.0, 0.8, 1.2), (0, -0.88, 3.7))


def cabin(m):
    """One room of planks with its door to +z."""
    d = m.detail
    m.box(*FLOOR, "stone dark", "wood light")
    m.box((5.2, 0.04, 5.6), (0, 0.12, 0), "wood", "wood light")
    if d < 2:
        m.box(*STEP, "stone dark", "stone light")
    for size, at in WALLS:
        m.box(size, (at[0], 0.1, at[2]) if at[1] == 0 else at, "wood", "wood light")
    for z in (-2.9, 2.9):
        m.add([(-2.8, 2.8, z - 0.09), (2.8, 2.8, z - 0.09), (0, 4.7, z - 0.09), (-2.8, 2.8, z + 0.09), (2.8, 2.8, z + 0.09), (0, 4.7, z + 0.09)], [(2, 1, 0), (3, 4, 5)], "wood", "wood light")
    m.roof(7.4, 2.6, 7.2, (0, 2.35, 0), "roof blue", "roof blue light", lift=0.25, thick=0.18, sag=0.08)
    if d < 2:
        for x in (-2.72, 2.72):
            for z in (-2.92, 2.92):
                m.box((0.3, 2.8, 0.3), (x, 0, z), "wood dark", "wood")
        # Planks that stand out a little, and frames round door and windows.
        for k in range(7):
            for s in (-1, 1):
                m.box((0.05, 0.05, 5.6), (s * 2.81, 0.42 + 0.36 * k, 0), "wood dark", "wood", only=(3 if s > 0 else 5,))
        for x in (-0.78, 0.78):
            m.box((0.18, 2.3, 0.4), (x, 0.05, 2.9), "cloth cream", "white")
        m.box((2.0, 0.2, 0.42), (0, 2.3, 2.9), "white")
        # Dark panels inside, a porch outside.
        for size, at in (((5.2, 2.6, 0.04), (0, 0.12, -2.78)), ((0.04, 2.6, 5.6), (-2.58, 0.12, 0)), ((0.04, 2.6, 5.6), (2.58, 0.12, 0))):
            m.box(size, at, "wood dark", "wood")
        for x in (-1.7, 1.7):
            m.beam((x, -0.7, 4.6), (x, 2.3, 4.6), 0.16, "wood dark", "wood")
            m.box((0.5, 0.9, 0.12), (1.12 * x, 1.15, 2.98), "glow", material="glow")
            m.box((0.7, 0.1, 0.2), (1.12 * x, 1.05, 3.0), "white")
            m.box((0.7, 0.1, 0.2), (1.12 * x, 2.05, 3.0), "white")
        p = [(-2.1, 2.85, 2.9), (2.1, 2.85, 2.9), (2.1, 2.3, 5.0), (-2.1, 2.3, 5.0)]
        m.add(p + [(x, y - 0.12, z) for x, y, z in p], [(3, 2, 1, 0), (4, 5, 6, 7), (7, 6, 2, 3), (6, 5, 1, 2), (4, 7, 3, 0)], "roof blue", "roof blue light")
        for s in (-1, 1):
            m.box((0.3, 0.9, 1.1), (s * 2.7, 1.15, 0.4), "glow", material="glow")
            m.box((0.36, 0.12, 1.4), (s * 2.7, 1.05, 0.4), "wood dark", "wood")
            m.box((0.36, 0.12, 1.4), (s * 2.7, 2.03, 0.4), "wood dark", "wood")
        m.box((5.2, 0.04, 5.6), (0, 2.78, 0), "wood", "wood light")
        m.beam((-2.6, 2.72, -0.9), (2.6, 2.72, -0.9), 0.2, "wood dark", "wood")
        m.beam((-2.6, 2.72, 1.3), (2.6, 2.72, 1.3), 0.2, "wood dark", "wood")
        # A bunk, a table and a stool.
        m.box((1.1, 0.5, 2.2), (-2.0, 0.12, -1.6), "wood", "wood light")
        m.box((1.0, 0.16, 2.0), (-2.0, 0.62, -1.6), "cloth red", "cloth cream")
        m.box((0.9, 0.08, 1.5), (2.0, 0.86, -0.2), "wood", "wood light")
        for x in (1.65, 2.35):
            for z in (-0.85, 0.45):
                m.box((0.09, 0.76, 0.09), (x, 0.12, z), "wood dark", "wood")
        m.lathe([(0.12, 0.2), (0.58, 0.24)], 7, "wood dark", "wood light", at=(1.2, 0, -0.3))
    m.light("cabin_light", (0, 2.35, -0.6))


def walls(m):
    for size, at in (*WALLS, FLOOR, STEP, ((1.1, 0.6, 2.2), (-2.0, 0.12, -1.6)), ((0.9, 0.84, 1.5), (2.0, 0.1, -0.2))):
        m.box(size, at, "stone")
    x, z = 3.7, 3.6
    p = [(-x, 2.5, -z), (x, 2.5, -z), (x, 2.5, z), (-x, 2.5, z), (0, 5.0, -z), (0, 5.0, z)]
    m.add(p, [(0, 1, 2, 3), (0, 3, 5, 4), (2, 1, 4, 5), (1, 0, 4), (3, 2, 5)], "stone")


PROPS = {"cabin": (cabin, walls, (50, 130, 700))}


def facing(x, z, to):
    return np.degrees(np.arctan2(to[0] - x, to[1] - z))


def shore(w, x, z):
    """The first place seaward of a point that the water reaches."""
    while w.at(w.h, x, z) > WATER + 0.1:
        x, z = x + 0.5 * SEAWARD[0], z + 0.5 * SEAWARD[1]
    return x, z


def built(w):
    w.put("stone_arch", *GATE, 310, 1.2, sink=0.1, room=6)
    for x, z in ((348, 243), (345, 232)):
        w.put("lantern", x, z, facing(x, z, GATE), room=1)
    out = np.degrees(np.arctan2(*SEAWARD))
    w.put("cabin", *CABIN, facing(*CABIN, (236, 232)), y=w.at(w.h, *CABIN) + 0.35, room=8)
    w.put("lantern", 262.5, 204.5, 200, room=1)
    w.pier = x, z = shore(w, *PIER)
    w.put("pier", x, z, out, y=WATER + 0.75, room=3)
    side = np.array([-SEAWARD[1], SEAWARD[0]])
    for i in range(1, 17):
        a, b = (int(v) for v in (x, z) + SEAWARD * i)
        w.taken[b - 3:b + 4, a - 3:a + 4] = True
    for along, off, name in ((-2.0, 3.0, "lantern"), (-1.4, -3.2, "barrel"), (-2.4, -3.6, "crate"), (-2.6, -2.7, "barrel")):
        w.put(name, *((x, z) + SEAWARD * along + side * off), out, room=1)


def people(w):
    for x, z, yaw in ((306, 296, 215), (318, 306, 250)):
        tent(w, x, z, yaw, 6)
    for x, z, name in ((300, 293, "crate"), (312, 301, "barrel"), (313, 300.4, "crate")):
        w.put(name, x, z, w.rng.uniform(0, 360), room=1)
    # Boats drawn up on the sand.
    for x, z, yaw in ((276, 262, 205), (290, 276, 232), (246, 238, 190)):
        x, z = shore(w, x, z)
        x, z = x - 4.5 * SEAWARD[0], z - 4.5 * SEAWARD[1]
        w.put("boat", x, z, yaw, sink=-0.14, room=3)
    w.put("signpost", 340, 245, 40, room=1.2)
    for k, (x, z) in enumerate(((326, 259), (312, 276), (306, 218), (280, 207), (236, 217))):
        w.put("lantern", x + 2.4, z + 1.8, facing(x + 2.4, z + 1.8, (x, z)), room=1)


def nature(w):
    cliffs(w, lambda x, z, y: y < 90 and w.rng.random() < 0.7, 60)
    z, x = np.mgrid[0:w.depth + 1, 0:w.width + 1].astype(float)
    d, v = coast(x, z)
    # Rocks in the surf before the heads, a few on the sand.
    for x, z in w.spread(8):
        away, along, y = w.at(d, x, z), abs(w.at(v, x, z)), w.at(w.h, x, z)
        if along > 92 and -16 < away < 12 and w.rng.random() < 0.42 or along <= 92 and 4 < away < 30 and w.rng.random() < 0.035:
            if w.free(x, z, 2):
                kind, size = w.rng.choice(["rock_tall", "rock_flat", "rock_mossy"], p=[0.45, 0.45, 0.1]), w.rng.uniform(0.9, 2.2) if along > 92 else w.rng.uniform(0.5, 0.9)
                w.put(kind, x, z, w.rng.uniform(0, 360), size, y=max(y, WATER - 2.2 * size) - 0.15 * size, room=1.6 * size)
    for x, z in w.spread(17):
        y, s = w.at(w.h, x, z), w.at(w.steep, x, z)
        if y > WATER + 4 and w.free(x, z, 2.4) and w.rng.random() < 0.14 + 0.2 * (24 < s):
            w.stone(w.rng.choice(["rock_mossy", "rock_tall", "rock_flat"]), x, z, w.rng.uniform(0.6, 1.4))
    for x, z in w.spread(6.4):
        dense = w.at(w.thick, x, z)
        if min(x, z, w.width - x, w.depth - z) < 12 or not w.free(x, z, 2.6) or w.at(w.h, x, z) < WATER + 3:
            continue
        if w.rng.random() > dense * 0.9:
            if w.at(w.green, x, z) > 120 and w.rng.random() < 0.07:
                w.put(w.rng.choice(["bush_round", "bush_berry"]), x, z, w.rng.uniform(0, 360), w.rng.uniform(0.7, 1.4), sink=0.05, room=1.2)
            continue
        w.put(w.rng.choice(["pine_tall", "pine_wide", "pine_young", "birch"], p=[0.34, 0.36, 0.2, 0.1] if dense > 0.5 else [0.1, 0.4, 0.2, 0.3]), x, z, w.rng.uniform(0, 360), w.rng.uniform(0.75, 1.25), sink=0.2, room=2.3)
    # Grass that holds the dune.
    for x, z in w.spread(5):
        if 24 < w.at(d, x, z) < 40 and w.free(x, z, 1) and w.rng.random() < 0.4:
            w.put("grass_tuft", x, z, w.rng.uniform(0, 360), w.rng.uniform(0.7, 1.1), sink=0.04)


def make(h):
    w = Places(h, PATHS, woodland, cover)
    for step in (built, people, nature):
        step(w)

    def spot(x, z, y=None):
        return [round(float(x), 2), round(w.at(h, x, z) if y is None else y, 2), round(float(z), 2)]

    x, z = w.pier
    result = {
        "spawn": {"position": spot(GATE[0] - 6, GATE[1] + 5), "yaw": 230},
        "travel": [{"to": "world", "position": spot(*GATE), "yaw": 310, "radius": 2}],
        "npcs": [{"role": "fisher", "position": spot(x + 12 * SEAWARD[0], z + 12 * SEAWARD[1], WATER + 0.75), "yaw": 320}, {"role": "ranger", "position": spot(301, 301), "yaw": 220}],
        "monsters": [{"kind": "mud crabs", "position": spot(262, 254), "radius": 12, "count": 3}],
        "animals": [{"kind": "gull", "position": spot(240, 270, WATER), "radius": 30, "count": 6}],
        "points": [{"name": n, "position": spot(*p)} for n, p in (("Gull Bay", (272, 252)), ("Driftwood Cabin", CABIN), ("Bay Gate", GATE))],
        **w.rows(),
    }
    write_json(HERE / "placements.json", result)
    print("props", len(w.list), {n: len(v) for n, v in result["props"].items()})
    return w, result
