"""How things are modelled: by parts of one colour that run into each other, at three levels of detail, or four."""
import math
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree
from common import mix

# One palette for all, as seen on a screen.
COLOURS = {
    "pine": "#2c6462", "pine tip": "#6fae8c", "oak": "#46805a", "oak tip": "#93b96c", "birch": "#7a9a55", "birch tip": "#d6c673",
    "bark": "#5b4550", "bark light": "#8a6a62", "white bark": "#d9d2cf", "wood": "#8c6248", "wood light": "#bd8a5c", "wood dark": "#543c40",
    "stone": "#767d98", "stone light": "#aeb3c4", "stone dark": "#4e5474", "moss": "#6f9460", "plaster": "#eddcc0", "plaster low": "#dcc3a8",
    "roof blue": "#4f5f9a", "roof blue light": "#8593c8", "roof plum": "#7d4a72", "roof plum light": "#b87a93", "roof clay": "#b5584a", "roof clay light": "#e09468",
    "iron": "#3a3d52", "glow": "#ffdf9a", "flame": "#ffb04d", "grass": "#548a60", "grass tip": "#a3c077", "reed": "#6f9455", "reed tip": "#cfc27c",
    "cloth red": "#c4524f", "cloth cream": "#f3e3c3", "cloth blue": "#4d6fae", "fruit": "#e2713c", "leaf fruit": "#8fae4d",
    "slab": "#9c9498", "slab light": "#cdc3ba", "violet": "#9a7fd6", "gold": "#f5cb5c", "white": "#fbf4ea", "berry": "#d4506a", "water": "#4b86b4", "rope": "#c9ab7a",
    "violet light": "#c3aef0", "poppy": "#ee7a5a", "poppy dark": "#b8403e", "blade": "#467a56", "blade tip": "#709b63", "seed": "#85965c", "fern": "#3c7354", "fern tip": "#74a065", "needle": "#6a4a42", "needle light": "#a8754f", "cut wood": "#d8b184",
}


def colour(name):
    c = np.array([int(COLOURS[name][i:i + 2], 16) / 255 for i in (1, 3, 5)])
    return np.where(c < 0.04045, c / 12.92, ((c + 0.055) / 1.055) ** 2.4)


def turn(points, yaw=0, pitch=0, roll=0):
    """Turns about z, then x, then y, in degrees."""
    for angle, a, b in ((roll, 0, 1), (pitch, 1, 2), (yaw, 2, 0)):
        if angle:
            c, s = math.cos(math.radians(angle)), math.sin(math.radians(angle))
            points = points.copy()
            points[..., a], points[..., b] = points[..., a] * c - points[..., b] * s, points[..., a] * s + points[..., b] * c
    return points


class Model:
    """Triangles with a colour per corner. Detail 0 is the finest."""

    def __init__(self, detail, seed=1):
        self.detail, self.rng, self.parts, self.points = detail, np.random.default_rng(seed), [], []

    def fine(self, *choices):
        return choices[min(self.detail, len(choices) - 1)]

    def add(self, points, faces, low, high=None, material="solid", soft=False, sway=0.0, at=(0, 0, 0), puff=None, **angles):
        """Faces of three or more corners; the colour runs from low to high over the part's height."""
        points = np.asarray(points, float)
        t = (points[:, 1] - points[:, 1].min()) / max(np.ptp(points[:, 1]), 1e-6)
        a, b = colour(low), colour(high or low)
        colours = np.column_stack([mix(a, b, t[:, None]), 1 - sway * t])
        centre = None if puff is None else turn(np.array([puff], float), **angles)[0] + at
        points = turn(points, **angles) + at
        tris = np.array([(f[0], f[i], f[i + 1]) for f in faces for i in range(1, len(f) - 1)])
        corners = points[tris]
        normals = np.cross(corners[:, 1] - corners[:, 0], corners[:, 2] - corners[:, 0])
        keep = np.linalg.norm(normals, axis=1) > 1e-9
        tris, corners, normals = tris[keep], corners[keep], normals[keep]
        if soft:
            smooth_normals = np.zeros_like(points)
            for k in range(3):
                np.add.at(smooth_normals, tris[:, k], normals)
            normals = smooth_normals[tris]
        else:
            normals = np.repeat(normals[:, None], 3, 1)
        normals = normals / np.maximum(np.linalg.norm(normals, axis=2, keepdims=True), 1e-9)
        if centre is not None:
            out = corners - centre
            normals = normals * 0.35 + out / np.maximum(np.linalg.norm(out, axis=2, keepdims=True), 1e-9)
            normals /= np.linalg.norm(normals, axis=2, keepdims=True)
        self.parts.append((material, corners, normals, colours[tris]))

    def box(self, size, at, low, high=None, taper=1.0, only=range(6), **more):
        """`at` is the middle of the underside; `only` picks from the faces below, above, -z, +x, +z and -x."""
        x, y, z = size[0] / 2, size[1], size[2] / 2
        p = [(-x, 0, -z), (x, 0, -z), (x, 0, z), (-x, 0, z)]
        p += [(a * taper, y, c * taper) for a, _, c in p]
        faces = [(0, 1, 2, 3), (7, 6, 5, 4), (0, 4, 5, 1), (1, 5, 6, 2), (2, 6, 7, 3), (3, 7, 4, 0)]
        self.add(p, [faces[i] for i in only], low, high, at=at, **more)

    def lathe(self, rings, sides, low, high=None, jag=0.0, cap=True, **more):
        """Rings of (height, radius[, x, z]) joined to a body."""
        p, f = [], []
        for k, ring in enumerate(rings):
            y, r, ox, oz = (*ring, 0, 0)[:4]
            for i in range(sides):
                a = 2 * math.pi * (i + 0.5 * (k % 2) * (jag > 0)) / sides
                q = r * (1 + jag * (self.rng.random() - 0.5))
                p.append((ox + q * math.sin(a), y + jag * r * 0.25 * (self.rng.random() - 0.5) * (0 < k), oz + q * math.cos(a)))
        for k in range(len(rings) - 1):
            for i in range(sides):
                a, b = k * sides + i, k * sides + (i + 1) % sides
                f.append((a, b, b + sides, a + sides))
        if cap:
            f += [tuple(range(sides))[::-1], tuple(range(len(p) - sides, len(p)))]
        self.add(p, f, low, high, **more)

    def beam(self, a, b, width, low, high=None, sides=4, end=None, **more):
        """A pole between two points."""
        a, b = np.array(a, float), np.array(b, float)
        along = (b - a) / np.linalg.norm(b - a)
        side = np.cross(along, (0, 0, 1) if abs(along[2]) < 0.9 else (1, 0, 0))
        side /= np.linalg.norm(side)
        up = np.cross(along, side)
        p = [c + r * (side * math.sin(t) + up * math.cos(t)) for c, r in ((a, width / 2), (b, (end or width) / 2))
             for t in (2 * math.pi * (i + 0.5) / sides for i in range(sides))]
        f = [(i, i + sides, (i + 1) % sides + sides, (i + 1) % sides) for i in range(sides)]
        self.add(p, [*f, tuple(range(sides)), tuple(range(2 * sides - 1, sides - 1, -1))], low, high, **more)

    def ball(self, at, size, low, high=None, rough=0.15, level=2, flat=0.0, cut=None, **more):
        """A rounded lump; `flat` presses facets into it, `cut` ends it below a height."""
        p, f = sphere(level)
        bumps = np.ones(len(p))
        for _ in range(7):
            d = self.rng.normal(size=3)
            bumps += rough * 0.35 * np.cos(2.6 * (p @ (d / np.linalg.norm(d))) + self.rng.random() * 6)
        p = p * bumps[:, None]
        for _ in range(int(flat)):
            d = self.rng.normal(size=3)
            d /= np.linalg.norm(d)
            over = np.maximum(p @ d - self.rng.uniform(0.5, 0.8), 0)
            p = p - over[:, None] * d
        p = p * np.array(size)
        if cut is not None:
            p[:, 1] = np.maximum(p[:, 1], cut)
        self.add(p, f, low, high, at=at, **more)

    def roof(self, width, height, length, at, low, high, lift=0.0, thick=0.16, sag=0.0, **more):
        """A gable roof along z, slightly swung."""
        n = self.fine(3, 3, 1)
        p, f = [], []
        for z in (-length / 2, length / 2):
            for side in (-1, 1):
                for i in range(n + 1):
                    t = i / n
                    x, y = side * width / 2 * (1 - t), height * t + lift * (1 - t) ** 2 - sag * math.sin(math.pi * t)
                    p += [(x, y, z), (x, y - thick, z)]
        m = 2 * (n + 1)
        for s in range(2):
            for i in range(n):
                a, b = s * m + 2 * i, 2 * m + s * m + 2 * i
                quads = [(a, b, b + 2, a + 2), (a + 1, a + 3, b + 3, b + 1), (a, a + 2, a + 3, a + 1), (b, b + 1, b + 3, b + 2)]
                quads += [(a, a + 1, b + 1, b)] if i == 0 else []
                f += quads if s == 0 else [q[::-1] for q in quads]
        self.add(p, f, low, high, at=at, **more)

    def light(self, name, at):
        self.points.append((name, at))


def sphere(level):
    """An icosphere's points and triangles."""
    g = (1 + 5 ** 0.5) / 2
    p = [(-1, g, 0), (1, g, 0), (-1, -g, 0), (1, -g, 0), (0, -1, g), (0, 1, g), (0, -1, -g), (0, 1, -g), (g, 0, -1), (g, 0, 1), (-g, 0, -1), (-g, 0, 1)]
    f = [(0, 11, 5), (0, 5, 1), (0, 1, 7), (0, 7, 10), (0, 10, 11), (1, 5, 9), (5, 11, 4), (11, 10, 2), (10, 7, 6), (7, 1, 8),
         (3, 9, 4), (3, 4, 2), (3, 2, 6), (3, 6, 8), (3, 8, 9), (4, 9, 5), (2, 4, 11), (6, 2, 10), (8, 6, 7), (9, 8, 1)]
    p = [np.array(q) / math.hypot(*q) for q in p]
    for _ in range(level):
        middles, new = {}, []

        def middle(a, b):
            key = (min(a, b), max(a, b))
            if key not in middles:
                q = p[a] + p[b]
                p.append(q / np.linalg.norm(q))
                middles[key] = len(p) - 1
            return middles[key]
        for a, b, c in f:
            ab, bc, ca = middle(a, b), middle(b, c), middle(c, a)
            new += [(a, ab, ca), (b, bc, ab), (c, ca, bc), (ab, bc, ca)]
        f = new
    return np.array(p), f


def shade(parts, grounded=True):
    """Darkens what other parts and the ground cover, towards the violet of dusk."""
    points = np.concatenate([c for _, c, _, _ in parts]).reshape(-1, 3)
    tree = BVHTree.FromPolygons([Vector(p) for p in points], np.arange(len(points)).reshape(-1, 3).tolist())
    reach = 0.25 * max(np.ptp(points, axis=0).max(), 2) ** 0.7
    rays = np.array([(math.cos(2.4 * i) * (1 - ((i + 0.5) / 14) ** 2) ** 0.5, math.sin(2.4 * i) * (1 - ((i + 0.5) / 14) ** 2) ** 0.5, (i + 0.5) / 14) for i in range(14)])
    seen, out = {}, []
    for material, corners, normals, colours in parts:
        colours = colours.copy()
        if material != "glow":
            for t in range(len(corners)):
                # Only corners are darkened, so a large face would turn dark as a whole.
                large = min(1, max(0, np.ptp(corners[t], axis=0).max() / reach - 0.8)) * 0.75
                for k in range(3):
                    p, n = corners[t, k], normals[t, k]
                    key = (*p.round(3), *n.round(1))
                    if key not in seen:
                        side = np.cross(n, (0, 1, 0) if abs(n[1]) < 0.9 else (1, 0, 0))
                        side /= np.linalg.norm(side)
                        start = Vector(p + n * 0.03 + 0.02 * (corners[t].mean(0) - p))
                        open_ = 0.0
                        for r in rays @ np.array([side, np.cross(n, side), n]):
                            hit = tree.ray_cast(start, Vector(r), reach)[3]
                            if grounded and r[1] < 0 and 0 <= start.y < -r[1] * reach:
                                hit = min(hit or reach, start.y / -r[1])
                            open_ += 1 if hit is None else hit / reach
                        seen[key] = open_ / len(rays)
                    colours[t, k, :3] *= mix(np.array([0.36, 0.34, 0.52]), 1.0, mix(seen[key] ** 0.65, 1, max(large, 0.7 * (material == "leaf"))))
        out.append((material, corners, normals, colours))
    return out


def join(parts, collider=False):
    """Triangles by material, with equal corners shared."""
    out = {}
    for material in sorted({p[0] for p in parts}, key=("solid", "leaf", "glow", "gleam", "footing").index):
        rows = [np.concatenate([p[i].reshape(-1, p[i].shape[2]) for p in parts if p[0] == material]) for i in (1, 2, 3)]
        rows = np.column_stack([rows[0].round(4), rows[1].round(3), rows[2].round(3)])[:, :3 if collider else 10]
        unique, index = np.unique(rows, axis=0, return_inverse=True)
        normals = None if collider else unique[:, 3:6] / np.linalg.norm(unique[:, 3:6], axis=1, keepdims=True)
        out[material] = (unique[:, :3], normals, None if collider else unique[:, 6:], index.reshape(-1, 3))
    return out


def thin(parts, share):
    """Fewer triangles for lumps that have no parts to leave out."""
    import bpy
    points, index = np.unique(np.concatenate([p[1] for p in parts]).reshape(-1, 3).round(4), axis=0, return_inverse=True)
    mesh = bpy.data.meshes.new("thin")
    mesh.from_pydata(points.tolist(), [], index.reshape(-1, 3).tolist())
    thing = bpy.data.objects.new("thin", mesh)
    bpy.context.scene.collection.objects.link(thing)
    change = thing.modifiers.new("thin", "DECIMATE")
    change.ratio = share
    done = thing.evaluated_get(bpy.context.evaluated_depsgraph_get()).to_mesh()
    done.calc_loop_triangles()
    result = np.array([v.co for v in done.vertices]), [tuple(t.vertices) for t in done.loop_triangles]
    bpy.data.objects.remove(thing)
    return result
