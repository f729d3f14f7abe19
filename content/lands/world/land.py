"""The shape of the land and what covers it. x runs east, z runs south, y up; all in metres."""
import numpy as np
from common import *

WIDTH, DEPTH, WATER = 1536, 1024, 20.0
VILLAGE, ISLAND, LEDGE = (400, 590), (835, 532), (1052, 402)
CREEK = [(815, 655), (838, 700), (846, 748), (862, 800)]
CLEARINGS = [(912, 282, 24), (1010, 300, 27), (760, 245, 30), (842, 212, 19)]  # x, z and radius of open places in the forest

# Points of a path: x, z and, where the way has to climb, the height. What is only painted changes no heights.
PATHS = {
    "village street": dict(points=[(318, 590), (360, 588.6), (400, 590), (440, 589), (486, 590)], width=2.0, carve=False),
    "way to the beach": dict(points=[(470, 590), (512, 606), (540, 640), (585, 668), (622, 672, 22.6)], width=2.4),
    "lake road": dict(points=[(585, 668), (640, 712), (715, 745), (790, 752), (833, 748, 23.6)], width=2.4),
    "meadow road": dict(points=[(859, 748, 23.6), (905, 742), (985, 725), (1065, 680), (1150, 622, 38)], width=2.4),
    "way up": dict(points=[(1150, 622, 38), (1245, 590, 50), (1322, 512, 68), (1340, 420, 87), (1300, 335, 104), (1235, 318, 115), (1185, 352, 122)], width=2.2),
    "ledge path": dict(points=[(1185, 352), (1150, 385), (1105, 402), (1066, 402)], width=2.0, carve=False),
    "forest path": dict(points=[(1300, 335, 104), (1225, 245), (1130, 212), (1010, 228), (890, 262), (770, 300), (660, 345), (560, 400), (490, 470), (425, 540), (402, 584)], width=2.0),
    "watch path": dict(points=[(332, 588), (275, 560), (232, 500), (222, 430), (262, 380)], width=1.8),
    "shore path": dict(points=[(660, 345), (700, 395), (742, 418, 23)], width=1.6),
}


def curve(points, step=2.0):
    """A smooth line through points."""
    p = np.array([q if len(q) == 3 else (*q, np.nan) for q in points], float)
    q = np.vstack([2 * p[0] - p[1], p, 2 * p[-1] - p[-2]])[:, :2]
    out = []
    for i in range(1, len(q) - 2):
        n = max(2, int(np.hypot(*(q[i + 1] - q[i])) / step))
        t = np.arange(n)[:, None] / n
        a, b, c, d = q[i - 1:i + 3]
        out.append(0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t ** 2 + (3 * b - a - 3 * c + d) * t ** 3))
    line = np.vstack([*out, p[-1:, :2]])
    known = [(int(np.argmin(np.hypot(*(line - r[:2]).T))), r[2]) for r in p if not np.isnan(r[2])]
    return line, known


def nearest(line, values, reach, size=(WIDTH, DEPTH)):
    """For each metre of the land the distance to a line, and the line's value there."""
    far = np.full((size[1] + 1, size[0] + 1), 1e3)
    value = np.zeros_like(far)
    for (x, z), v in zip(line, values):
        j, i = slice(max(0, int(z - reach)), int(z + reach) + 1), slice(max(0, int(x - reach)), int(x + reach) + 1)
        gz, gx = np.mgrid[j.start:min(j.stop, size[1] + 1), i.start:min(i.stop, size[0] + 1)]
        d = np.hypot(gx - x, gz - z)
        closer = d < far[j, i]
        far[j, i][closer], value[j, i][closer] = d[closer], v
    return far, value


def erode(h, cell, drops=7000, rounds=44, steps=56):
    """Drops of water run downhill, take earth along and leave it where they slow down."""
    rng = np.random.default_rng(5)
    rows, columns = h.shape
    h = h / cell
    for _ in range(rounds):
        x, y = rng.uniform(2, columns - 3, drops), rng.uniform(2, rows - 3, drops)
        dx = dy = speed = load = np.zeros(drops)
        water = np.ones(drops)
        for _ in range(steps):
            i, j = x.astype(int), y.astype(int)
            u, v = x - i, y - j
            a, b, c, d = h[j, i], h[j, i + 1], h[j + 1, i], h[j + 1, i + 1]
            here = mix(mix(a, b, u), mix(c, d, u), v)
            dx, dy = mix(-mix(b - a, d - c, v), dx, 0.1), mix(-mix(c - a, d - b, u), dy, 0.1)
            length = np.hypot(dx, dy) + 1e-9
            dx, dy = dx / length, dy / length
            x, y = np.clip(x + dx, 1, columns - 3), np.clip(y + dy, 1, rows - 3)
            fall = here - sample(h, x, y)
            room = np.maximum(fall, 0.01) * speed * water * 4
            change = np.where(fall < 0, np.minimum(-fall, load), np.where(load > room, (load - room) * 0.2, -np.minimum((room - load) * 0.2, np.maximum(fall, 0) * 0.5)))
            change = change * ((i > 3) & (j > 3) & (i < columns - 5) & (j < rows - 5))
            at = (j * columns + i)
            for offset, part in ((0, (1 - u) * (1 - v)), (1, u * (1 - v)), (columns, (1 - u) * v), (columns + 1, u * v)):
                h += np.bincount(at + offset, change * part, h.size).reshape(h.shape)
            load = load - change
            speed = np.sqrt(np.clip(speed ** 2 + fall * 4, 0.01, 16))
            water = water * 0.97
    return h * cell


def blur(h, times=1):
    for _ in range(times):
        p = np.pad(h, 1, mode="edge")
        h = (p[:-2, 1:-1] + p[2:, 1:-1] + p[1:-1, :-2] + p[1:-1, 2:] + 4 * h) / 8
    return h


def rough_land():
    """Valley, mountains and the table rock, at 2 m."""
    z, x = np.mgrid[0:DEPTH + 1:2, 0:WIDTH + 1:2].astype(float)
    wx, wz = x + 34 * fbm(x / 150, z / 150, 1, 4), z + 34 * fbm(x / 150 + 9, z / 150, 2, 4)
    lake = np.hypot((x - 800) / 1.3, z - 590)
    h = 28 + 9 * smooth((lake - 150) / 220) + 14 * fbm(x / 200, z / 200, 11, 2) + 3 * fbm(x / 80, z / 80, 15, 3) + 26 * smooth((400 - wz) / 330)
    h += 24 * np.exp(-(np.hypot(x - 262, z - 372) / 62) ** 2)
    # High ground that leads from the eastern meadow round the table rock.
    shoulder = np.interp(z, [150, 230, 335, 420, 512, 590, 660], [58, 80, 105, 88, 68, 50, 30]) + 4 * fbm(x / 60, z / 60, 17, 3)
    h = mix(h, np.maximum(h, shoulder), smooth((wx - 1150) / 100))
    edge = np.minimum(np.minimum(wx, WIDTH - wx) * 0.95, np.minimum(wz, DEPTH - wz))
    rise = smooth((225 - edge) / 225)
    h += rise ** 1.25 * (44 + 140 * ridges(x / 280 + 0.3, z / 280, 21, 5)) + 8 * rise * fbm(x / 60, z / 60, 31, 3)
    return table_rock(h, x, z)


def table_rock(h, x, z):
    """A flat rock like a ship's bow that points at the lake; terraces break its sides."""
    (ax, az), (bx, bz) = (1068, 404), (1186, 372)
    t = np.clip(((x - ax) * (bx - ax) + (z - az) * (bz - az)) / ((bx - ax) ** 2 + (bz - az) ** 2), 0, 1)
    d = np.hypot(x - ax - t * (bx - ax), z - az - t * (bz - az)) - mix(30, 70, smooth(t))
    d = d + 15 * fbm(x / 80, z / 80, 40, 2) * (0.35 + 0.65 * t) + 6 * fbm(x / 27, z / 27, 41, 3)
    broken = noise(x / 62, z / 62, 43)
    h = h + 15 * smooth((92 - d) / 80) * (h < 100)
    for level, reach, seed in ((68, 30, 44), (95, 13, 45)):
        level = level + 9 * broken + 1.5 * noise(x / 30, z / 30, seed)
        h = mix(h, np.maximum(h, level), smooth((reach * (0.6 + 1.3 * broken) - d) / 11))
    return mix(h, np.maximum(h, 122 + 0.8 * noise(x / 50, z / 50, 46)), smooth((4 - d) / 11))


def benches(h, x, z):
    """Steep rock breaks into benches."""
    steep, layer = smooth((slope(blur(h, 4)) - 42) / 12), h / 8 + 0.7 * noise(x / 45, z / 45, 48)
    return mix(h, h + 8 * (smooth((layer % 1 - 0.2) / 0.6) - layer % 1), 0.85 * steep)


def ways(h, paths):
    """Cuts and fills the ground so that nobody has to climb; also gives the distance to the nearest path."""
    trail, size = np.full_like(h, 1e3), (h.shape[1] - 1, h.shape[0] - 1)
    for path in paths.values():
        line, known = curve(path["points"])
        if path.get("carve", True):
            way, place = sample(blur(h, 8), *line.T), np.arange(len(line))
            if len(known) == len(path["points"]):
                way = np.interp(place, *zip(*known))
            # Nowhere steeper than the path may be: halfway between the lowest line above and the highest line below.
            climb = path.get("climb", 0.25) * 2 * abs(place[:, None] - place)
            for _ in range(3):
                way = ((way + climb).min(1) + (way - climb).max(1)) / 2
                for k, level in known:
                    way = np.clip(way, level - climb[k], level + climb[k])
                for _ in range(10):
                    way[1:-1] = (way[:-2] + 2 * way[1:-1] + way[2:]) / 4
            away, level = nearest(line, way, 75, size)
            fade = np.clip(1.7 * np.abs(h - level), 7, 68)
            h = mix(h, level, smooth(1 - (away - path["width"] - 0.8) / fade) * (away < 74))
        trail = np.minimum(trail, nearest(line, line[:, 0], 14, size)[0] - path["width"])
    return h, trail


def shape():
    """All heights at 1 m, and the distance to each painted path."""
    rough = blur(erode(rough_land(), 2.0), 2)
    z, x = np.mgrid[0:DEPTH + 1, 0:WIDTH + 1].astype(float)
    h = blur(sample(rough, x / 2, z / 2), 2)
    h = table_rock(np.logaddexp(h / 3, 24 / 3) * 3, x, z)
    h = benches(h, x, z)
    # The village stands on a plateau that leans towards the lake, so that who arrives sees the water.
    d = np.hypot(x - VILLAGE[0], (z - VILLAGE[1]) * 1.15) + 12 * fbm(x / 60, z / 60, 51, 3)
    h = mix(h, 53 - 13 * smooth((x - 325) / 175) + 0.3 * noise(x / 25, z / 25, 52), smooth((158 - d) / 62))
    # The lake: three round basins that run together, shallow at the beach.
    basins = [(760, 565, 112), (872, 540, 104), (692, 606, 58)]
    d = -22 * np.log(sum(np.exp(-(np.hypot(x - a, z - b) - r) / 22) for a, b, r in basins)) + 34 * fbm(x / 125, z / 125, 61, 4)
    beach = smooth(1.25 - np.hypot(x - 655, z - 668) / 120)
    shore = WATER + mix(d * 0.38, d * 0.11 + np.maximum(d, 0) ** 2 * 0.0012, beach) + np.maximum(d - 35, 0) ** 2 * 0.02
    h = np.minimum(h, shore) - 1.2 * np.exp(-((h - shore) / 2.4) ** 2)
    h = np.maximum(h, 6 + noise(x / 30, z / 30, 63))
    for a, b, size in ((*ISLAND, 36), (ISLAND[0] - 62, ISLAND[1] + 34, 12), (ISLAND[0] + 30, ISLAND[1] - 58, 9)):
        d = np.hypot((x - a) / 1.25, z - b) + size * 0.5 * fbm(x / 34, z / 34, 64, 3)
        h = np.maximum(h, WATER + size * 0.19 - (d / size) ** 2 * size * 0.24)
    line, _ = curve(CREEK)
    away = nearest(line, line[:, 0], 78)[0]
    h = mix(np.minimum(h, 22.8 + 0.2 * np.maximum(away - 11, 0)), h, smooth((away - 40) / 36))
    h, trail = ways(h, PATHS)
    # The creek, with a pond at its end.
    line, _ = curve(CREEK)
    away, _ = nearest(line, line[:, 0], 40)
    away = np.minimum(away + 1.2 * noise(x / 14, z / 14, 71), np.maximum(0, np.hypot(x - 868, z - 812) - 17 + 3 * noise(x / 16, z / 16, 72)))
    h = np.minimum(h, 16.8 + (away / 7) ** 2 * 3.2)
    calm = smooth((trail - 1) / 10) * smooth((np.hypot(x - VILLAGE[0], z - VILLAGE[1]) - 90) / 60) * smooth((np.abs(h - WATER) - 1) / 4)
    return h + 0.35 * fbm(x / 9, z / 9, 81, 3) * calm, trail


def slope(h):
    dz, dx = np.gradient(h)
    return np.degrees(np.arctan(np.hypot(dx, dz)))


def cover(h, trail):
    """Weights of grass, earth, rock and sand at 2 m."""
    z, x = np.mgrid[0:DEPTH + 1, 0:WIDTH + 1].astype(float)
    ragged = fbm(x / 12, z / 12, 91, 3)
    steep = slope(blur(h, 8))
    rock = smooth((steep - 36 + 6 * ragged) / 8) + smooth((h - 165 + 14 * ragged) / 40) * smooth((steep - 22) / 12)
    beach = np.maximum(smooth(1.5 - np.hypot(x - 655, z - 668) / 100), smooth(2.5 * noise(x / 60, z / 60, 92)))
    sand = smooth((WATER - 0.15 + 1.9 * beach - h + 0.4 * ragged) / 0.7) * (h < 24)
    square = np.hypot((x - VILLAGE[0]) / 1.3, z - VILLAGE[1] - 4) - 10
    earth = smooth(0.5 - (np.minimum(trail, square) + 0.9 * ragged) / 1.8)
    earth = np.maximum(earth, 0.45 * smooth((square < 40) * (ragged - 0.15) * 2))
    earth = np.maximum(earth, 0.8 * smooth((heart(h) - 0.45 + 0.3 * ragged) / 0.4))
    return weigh(earth * (rock < 0.9), sand, rock)


def weigh(earth, sand, rock):
    """Four weights at 2 m that always make 255; grass takes what is left."""
    weights = np.zeros((*rock.shape, 4))
    left = np.ones_like(rock)
    for channel, value in ((1, earth), (3, sand), (2, rock)):
        weights[:, :, channel] = np.clip(value, 0, 1) * left
        left = left - weights[:, :, channel]
    weights[:, :, 0] = left
    small = weights[::2, ::2]
    out = np.round(small * 255).astype(int)
    out[np.arange(out.shape[0])[:, None], np.arange(out.shape[1]), out.argmax(2)] += 255 - out.sum(2)
    return out.astype(np.uint8)


def heart(h):
    """Where the northern forest is deep: 1 inside, 0 in its clearings."""
    z, x = np.mgrid[0:DEPTH + 1, 0:WIDTH + 1].astype(float)
    bent = 14 * noise(x / 42, z / 42, 98)
    deep = smooth((345 - z + bent) / 60) * smooth((z - 120 + bent) / 50) * smooth((x - 640 + bent) / 80) * smooth((1085 - x + bent) / 60)
    for a, b, r in CLEARINGS:
        deep = deep * smooth((np.hypot(x - a, z - b) - r + 0.45 * bent) / 9)
    return deep * smooth((34 - slope(blur(h, 2))) / 10)


def woodland(h):
    """How thick the trees stand: a forest in the north, thinner woods up the slopes, groves in between."""
    z, x = np.mgrid[0:DEPTH + 1, 0:WIDTH + 1].astype(float)
    patch = noise(x / 95, z / 95, 7) + 0.5 * noise(x / 36, z / 36, 8)
    north = smooth((395 - z) / 90) * smooth((x - 520) / 120) * smooth((1120 - x) / 80)
    edge = np.minimum(np.minimum(x, WIDTH - x), np.minimum(z, DEPTH - z))
    hills = 0.45 * smooth((250 - edge) / 70) * smooth((215 - h) / 90)
    thick = np.clip(np.maximum(0.95 * north, hills) + 0.42 * patch - 0.12, 0, 1)
    thick = np.maximum(thick, heart(h)) * smooth((42 - slope(blur(h, 2))) / 10)
    for a, b, r in CLEARINGS:
        thick = thick * smooth((np.hypot(x - a, z - b) - r + 6 * patch) / 9)
    return thick * (h > WATER + 2.2) * smooth((np.hypot(x - VILLAGE[0], (z - VILLAGE[1]) * 1.15) - 98) / 18) * mix(1, 0.25, smooth((h - 112) / 8) * (np.hypot(x - 1130, z - 390) < 120))


def tint(h):
    """Soft colour over the whole ground at 4 m: hollows and woods dark, some meadows golden."""
    z, x = np.mgrid[0:DEPTH + 1:4, 0:WIDTH + 1:4].astype(float)
    low = h[::4, ::4]
    shade = np.clip(1 + 0.035 * (low - blur(low, 40)), 0.74, 1.16) * mix(1, 0.8, blur(woodland(h)[::4, ::4], 4))
    gold = smooth(0.5 + 0.9 * fbm(x / 105, z / 105, 95, 3))[:, :, None]
    colour = mix(np.array([0.86, 0.97, 1.03]), np.array([1.2, 1.06, 0.82]), gold) * shade[:, :, None]
    colour = mix(colour, np.array([0.92, 0.72, 0.6]), 0.6 * heart(h)[::4, ::4, None])
    colour = layered(colour, low, x, z, slope(blur(h, 8))[::4, ::4])
    return np.clip(colour * 128, 0, 255).round().astype(np.uint8)


def layered(colour, h, x, z, steep):
    """Rock in broad bands and patches, so that its texture is not seen to repeat from afar."""
    band = noise(h / 17 + 1.3 * noise(x / 130, z / 130, 101), x / 420 + z / 510, 102)
    patch = fbm(x / 75, z / 75, 103, 3)
    rock = np.clip(1 + 0.26 * band + 0.2 * patch, 0.62, 1.4)[:, :, None] * mix(np.array([0.95, 0.99, 1.06]), np.array([1.1, 1.0, 0.92]), smooth(0.5 + fbm(x / 190, z / 190, 107, 2))[:, :, None])
    return mix(colour, rock, smooth((steep - 33) / 8)[:, :, None])


def horizon(h):
    """Mountains beyond the land, so that the view never ends at its edge."""
    def peaks(x, z, away):
        return 50 + 330 * ridges(x / 640 + 5, z / 640, 121, 4) * (0.7 + away / 900) + 12 * fbm(x / 130, z / 130, 131, 2)

    def colours(points, normals):
        return mix(np.array([[0.06, 0.15, 0.14]]), np.array([[0.2, 0.23, 0.38]]), smooth((points[:, 1:2] - 60) / 200))
    write_glb(HERE / "horizon.glb", [("horizon", {"solid": ring(h, peaks, colours)})])


def ring(h, peaks, colours):
    """A mesh that leads from the edge of the land to far peaks."""
    depth, width, step = h.shape[0] - 1, h.shape[1] - 1, 16
    rim = [(x, 0) for x in range(0, width, step)] + [(width, z) for z in range(0, depth, step)]
    rim += [(x, depth) for x in range(width, 0, -step)] + [(0, z) for z in range(depth, 0, -step)]
    rim, middle = np.array(rim, float), np.array([width / 2, depth / 2])
    out = (rim - middle) / np.hypot(*(rim - middle).T)[:, None]
    rings = [0, 20, 45, 75, 110, 150, 190, 235, 280, 330, 380, 435, 490, 550, 610, 680, 750, 830, 920, 1100]
    n, points = len(rim), []
    for k, away in enumerate(rings):
        p = rim + out * away
        x, z = p.T
        y = mix(sample(h, *rim.T), peaks(x, z, away), smooth(away / 260)) - (3 if k == 0 else 0) - (400 if k == len(rings) - 1 else 0)
        points.append(np.stack([x, y, z], 1))
    points = np.concatenate(points)
    quads = [(k * n + i, k * n + (i + 1) % n, k * n + n + (i + 1) % n, k * n + n + i) for k in range(len(rings) - 1) for i in range(n)]
    triangles = np.array([t for a, b, c, d in quads for t in ((a, b, c), (a, c, d))])
    corners = points[triangles]
    normals = np.zeros_like(points)
    flat = np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0])
    for k in range(3):
        np.add.at(normals, triangles[:, k], flat)
    normals /= np.linalg.norm(normals, axis=1, keepdims=True)
    return points, normals, np.column_stack([colours(points, normals), np.ones(len(points))]), triangles


def outlines(h, level, cell=4):
    """Closed lines along a height, largest first; the first is the lake's shore, others are islands."""
    g = h[::cell, ::cell] - level
    inside, edges = g < 0, {}

    def cut(a, b):
        return tuple(sorted((a, b)))

    def place(a, b):
        (j, i), (l, k) = a, b
        t = g[a] / (g[a] - g[b])
        return [round(float(cell * (i + (k - i) * t)), 1), round(float(cell * (j + (l - j) * t)), 1)]

    for j, i in zip(*np.nonzero(sum(inside[a:a + inside.shape[0] - 1, b:b + inside.shape[1] - 1].astype(int) for a in (0, 1) for b in (0, 1)) % 4)):
        ring = [(j, i), (j, i + 1), (j + 1, i + 1), (j + 1, i)]
        starts = [k for k in range(4) if inside[ring[k]] and not inside[ring[(k + 1) % 4]]]
        for k in starts:
            n = next(m % 4 for m in range(k + 1, k + 5) if not inside[ring[m % 4]] and inside[ring[(m + 1) % 4]])
            edges[cut(ring[k], ring[(k + 1) % 4])] = cut(ring[(n + 1) % 4], ring[n])
    lines = []
    while edges:
        start, at = edges.popitem()
        line = [start]
        while at in edges:
            line.append(at)
            at = edges.pop(at)
        if len(line) > 12:
            lines.append([place(*edge) for edge in line])
    return sorted(lines, key=len, reverse=True)


# Rows of the terrain table, for the sound of steps.
TERRAIN = {"rock": 1, "sand": 3, "frost": 6, "earth": 8, "grass": 9, "meadow": 9}


def make():
    h, trail = shape()
    horizon(h)
    layers = [(n, f"textures/{n}.png", f"textures/{n}_normal.png", m) for n, m in (("grass", 7), ("earth", 6), ("rock", 52), ("sand", 7))]
    write(HERE, h, cover(h, trail), tint(h), layers, {"level": WATER, "outlines": outlines(h, WATER)}, PATHS)
    return h


def write(folder, h, weights, colours, layers, water, paths, **more):
    """All maps of a land, and land.json that tells how to read them."""
    low, high = float(np.floor(h.min())), float(np.ceil(h.max()))
    write_png(folder / "heights.png", np.round((h - low) / (high - low) * 65535).astype(np.uint16))
    write_png(folder / "ground.png", weights)
    write_png(folder / "tint.png", colours)
    depth, width = h.shape[0] - 1, h.shape[1] - 1
    write_json(folder / "land.json", {
        "size": [width, depth], "tileSize": 128,
        "heights": {"file": "heights.png", "metresPerSample": 1, "lowest": low, "highest": high},
        "ground": {"file": "ground.png", "metresPerSample": 2,
                   "layers": [{"name": n, "texture": t, "normals": b, "metresPerRepeat": m, "terrain": TERRAIN[n]} for n, t, b, m in layers]},
        "tint": {"file": "tint.png", "metresPerSample": 4, "neutral": 128},
        "water": water,
        "paths": {name: [[round(float(v), 1) for v in p] for p in curve(path["points"], 12)[0]] for name, path in paths.items()}, **more})


def load(folder=HERE):
    """The heights as they were written, without Blender's picture reader."""
    land = json.loads((folder / "land.json").read_text())
    width, depth = land["size"]
    raw, data = (folder / "heights.png").read_bytes(), b""
    at = 8
    while at < len(raw):
        n, kind = struct.unpack(">I4s", raw[at:at + 8])
        data += raw[at + 8:at + 8 + n] if kind == b"IDAT" else b""
        at += 12 + n
    rows = np.frombuffer(zlib.decompress(data), np.uint8).reshape(depth + 1, -1)
    out = np.zeros((depth + 1, (width + 1) * 2), int)
    before = np.zeros((width + 1) * 2, int)
    for j, row in enumerate(rows):
        way, line = row[0], row[1:].astype(int)
        if way == 2:
            line = (line + before) % 256
        elif way:
            for b in (0, 1):
                new, old, left, corner = line[b::2].tolist(), before[b::2].tolist(), 0, 0
                for i, up in enumerate(old):
                    if way == 1:
                        add = left
                    elif way == 3:
                        add = (left + up) // 2
                    else:
                        p = left + up - corner
                        a, c, d = abs(p - left), abs(p - up), abs(p - corner)
                        add = left if a <= c and a <= d else up if c <= d else corner
                    left, corner = (new[i] + add) % 256, up
                    new[i] = left
                line[b::2] = new
        out[j] = before = line
    value = out[:, 0::2] * 256 + out[:, 1::2]
    return land["heights"]["lowest"] + value / 65535 * (land["heights"]["highest"] - land["heights"]["lowest"])
