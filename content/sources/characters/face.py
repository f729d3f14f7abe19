"""Faces are put together from parts: skin, eyes with lashes, brows, mouth, beard, earrings. All parts share one set of pictures."""
import numpy as np

from body import BLUSH, EYE, RIG, SKIN, skin, weigh
from paint import colour, mix, save_picture, step
from shape import Shape, Surface, curve, ease, tree_of

# Where parts lie in the pictures of a face: left, low, width and height, in shares of the side. Brows and lashes have no picture there.
CELLS = {"skin": (0, 0, 0.5, 0.5), "brow": (0.5, 0, 0.5, 0.25), "lash": (0.5, 0.25, 0.5, 0.25), "eye": (0.5, 0.5, 0.25, 0.25),
    "beard": (0.75, 0.5, 0.25, 0.25), "earrings": (0.5, 0.75, 0.25, 0.25), "mouth": (0.75, 0.75, 0.25, 0.25)}
EYE_SIDE = 0.05             # metres that the picture of an eye shows
FRONT = (0, 1.53, 0.09)     # what is painted on a face sees it from the front: the middle, and how far it reaches to each side

EYES = {"round": (0.0235, 0.0198, 0.0187, 0.003), "sharp": (0.0247, 0.0162, 0.0137, 0.0062), "soft": (0.0232, 0.0188, 0.0172, -0.0026), "weary": (0.0222, 0.0136, 0.0122, -0.0034)}
BROWS = {"soft": ((0.017, 1.583, 0.0034), (0.027, 1.5885, 0.0058), (0.039, 1.5915, 0.0054), (0.051, 1.5895, 0.004), (0.061, 1.5835, 0.0008)),
    "bold": ((0.0145, 1.5795, 0.0048), (0.026, 1.5845, 0.0072), (0.039, 1.5895, 0.0068), (0.052, 1.5905, 0.0046), (0.0625, 1.5865, 0.0008)),
    "worried": ((0.017, 1.5895, 0.0034), (0.027, 1.591, 0.0054), (0.039, 1.5895, 0.005), (0.051, 1.585, 0.0034), (0.06, 1.5785, 0.0008))}
MOUTHS = {"smile": ((0, 0), (0.005, 0.0002), (0.01, 0.0009), (0.0145, 0.0022), (0.0175, 0.0036)),
    "calm": ((0, 0.0004), (0.005, 0.0003), (0.009, 0.0001), (0.0125, -0.0003), (0.0145, -0.0009)),
    "cat": ((0, 0.0022), (0.004, 0.0004), (0.0085, -0.0008), (0.013, 0.0008), (0.0165, 0.0042))}
BEARDS = ["full", "short"]
FOR_MEN = {*BEARDS, "weary"}


class Skin:
    """Finds the skin of a build behind a place on the picture of a face."""
    trees = {}

    def __init__(self, build, detail):
        if build not in self.trees:
            self.trees[build] = tree_of([Surface(head_skin(build, 0), RIG, weigh)])
        self.tree, self.rise = self.trees[build], (0, 0.003, 0.005)[detail]     # coarse skin bulges

    def __call__(self, x, y, lift):
        return np.array([x, y, self.tree.ray_cast((x, y, 0.3), (0, 0, -1))[0][2] + lift + self.rise])


def head_skin(build, detail):
    shape = Shape()
    angles = np.array([0, 4, 9, 15, 22, 30, 39, 49, 61, 75, 90, 107, 126, 144, 162, 180.0])
    rows = [0, 1, 2, 3, 4, 5, 5.9, 6.6, 7.1, 7.5, 8, 8.6, 9.3, 10, 11, 12, 13, 14, 15]
    grid = [[shape.point(p * (a not in (0, 180), 1, 1), Head_J=float(ease(row, 2, 4))) for a,
        p in zip(angles, skin(angles, np.full(len(angles), row), build))]
            for row in rows]
    grid[-1] = [grid[-1][0]] * len(angles)
    Shape.afar = detail == 2
    shape.sheet(grid, (0.01, 0.01, 0.78, 0.99), "skin", far=((0, 2, 5, 10, 15, 18), (0, 5, 10, 13, 15)))
    Shape.afar = False
    if detail < 2:
        ear = []
        for t in np.linspace(0, 1, 5):
            size, spot = np.sin(np.pi * (0.12 + 0.8 * t)) * 0.014, np.array([0.078 + 0.004 * t * (2 - t), 1.522 + 0.052 * t, -0.008 - 0.012 * t])
            ear.append([spot + np.array([0.55 * np.sin(a) - 0.35 * np.cos(a), 0,
                np.cos(a)]) * size * (1 if np.sin(a) >= 0 else 0.9) for a in np.linspace(0, 2 * np.pi, 6, endpoint=False)])
        shape.tube([[np.mean(ear[0], 0) - (0, 0.004, 0)], *ear, [np.mean(ear[-1], 0) + (0, 0.004, 0)]], (0.8, 0.02, 0.99, 0.3), "skin", Head_J=1)
    shape.mirror()
    return shape.thin(0.33) if detail == 1 else shape


def eyes(build, detail, style):
    """The rim of an eye stays where it is when the eye looks about; the lid closes it."""
    wide, high, deep, slant = EYES[style]
    shape, face = Shape(), Skin(build, detail)
    count, tall = (11, 7, 3)[detail], 1 - 0.16 * build.jaw
    s = np.linspace(-1, 1, count)
    top = EYE[1] + high * tall * (1 - np.abs(s) ** 2.8) ** 0.55 + slant * s
    low = EYE[1] - deep * tall * (1 - np.abs(s) ** 2.4) ** 0.62 + slant * s
    across = EYE[0] + wide * s
    rows = []
    for t in (0, 0.18, 0.4, 0.62, 0.84, 1)[::(1, 1, 5)[detail]]:
        row = []
        for x, a, b, side in zip(across, low, top, s):
            inner = 1 - max(abs(side), abs(2 * t - 1)) ** 4
            row.append(shape.point(face(x, a + (b - a) * t, 0.0012), L_Eye_J=inner, L_Lid_J=(1 - inner) * t, Head_J=(1 - inner) * (1 - t)))
        rows.append(row)
    shape.sheet(rows, (0, 0, 1, 1), "eye")
    if detail < 2:
        # Lashes are painted on a band along the upper lid, which reaches beyond the outer corner; a thin one follows the lower lid.
        rise = 0.0118 * tall
        band = [(x, y - 0.0016, 0.35 + 0.65 * ease(side, -1, 0.6)) for x, y, side in zip(across, top, s)]
        band.append((across[-1] + 0.0062, top[-1] + 0.0016 + 0.25 * slant, 1))
        shape.sheet([[shape.point(face(x + 0.25 * t * rise * grow, y + t * rise * grow, 0.0022), L_Lid_J=1) for x, y, grow in band] for t in (0, 1)], (0, 0, 1, 1), "lash")
        below = [(x, y, 0.0021 * ease(side, -0.3, 0.75)) for x, y, side in zip(across, low, s)][count // 3:]
        shape.sheet([[shape.point(face(x, y + t * thick, 0.0018), Head_J=1) for x, y, thick in below] for t in (-0.5, 0.5)], (0.1, 0, 0.2, 0.02), "lash")
    return shape.mirror()


def brows(build, detail, style):
    shape, face, line = Shape(), Skin(build, detail), BROWS[style][::(1, 2, 2)[detail]]
    shape.sheet([[shape.point(face(x, y + t * up * (1 + 0.35 * build.jaw), 0.0018), L_Brow_J=1) for x, y, up in line] for t in (-0.5, 0.5)], (0.1, 0.1, 0.9, 0.9), "brow")
    return shape.mirror()


def mouth(build, detail, style):
    shape, face, line = Shape(), Skin(build, detail), MOUTHS[style][::(1, 2, 4)[detail]]
    end = MOUTHS[style][-1][0]
    shape.sheet([[shape.point(face(x, 1.4815 + y + t * (1 - (x / end / 1.01) ** 4) * 0.0014, 0.001), Mouth_J=1 - x / end, L_Mouth_J=x / end) for x, y in line]
        for t in ((-1, 0, 1) if detail < 2 else (-1, 1))], (0.04, 0.34, 0.96, 0.5), "mouth")
    return shape.mirror()


def beard(build, detail, style):
    """A shell over the jaw, thickest below the chin; the mouth stays free."""
    shape = Shape()
    across, rows = np.linspace(0, 84, (13, 8, 5)[detail]), np.linspace(0, 1, (8, 5, 3)[detail])
    rise = [5.15, 5.2, 5.75, 6.3, 6.5, 6.6, 7.4] if style == "full" else [5.05, 5.1, 5.15, 5.2, 5.4, 6.2, 7.2]
    top = curve([(angle, row) for angle, row in zip((0, 9, 17, 27, 42, 62, 84), rise)], across)[:, 0]
    grid = []
    for t in rows:
        row = []
        for angle, high in zip(across, top):
            place = skin(np.array([angle]), np.array([2.9 + (high - 2.9) * t]), build)[0]
            swell = np.sin(np.pi * min(1, 0.12 + 0.86 * t)) ** 0.7 * (0.0085 if style == "full" else 0.005) * (1 - 0.6 * angle / 84) + 0.0012
            out = place - (0, 1.53, -0.01)
            place = place + out / np.linalg.norm(out) * swell - (0, 0.012 * (1 - t) * (1 - angle / 84) * (style == "full"), 0)
            row.append(shape.point(place * (angle > 0, 1, 1), Head_J=1))
        grid.append(row)
    shape.sheet(grid, (0.02, 0.02, 0.98, 0.98), "beard")
    return shape.mirror()


def earrings(build, detail, style):
    shape, lobe, sides = Shape(), np.array([0.0815, 1.5165, -0.0075]), (8, 5, 3)[detail]
    turns = np.linspace(0, 2 * np.pi, sides, endpoint=False)
    rings = [(0, 0.0005), (-0.006, 0.0009), (-0.009, 0.0034), (-0.0145, 0.0046), (-0.02, 0.0034), (-0.025, 0.0004)]
    shape.tube([[lobe + (np.cos(a) * r, y, np.sin(a) * r) for a in turns] for y, r in rings], (0.02, 0.02, 0.98, 0.98), "earrings", Head_J=1)
    return shape.mirror()


def surface(shape):
    """With its places in the pictures of a whole face. What an eye looks like does not hang on the shape of its lids."""
    made = Surface(shape, RIG, weigh)
    for region, name in enumerate(made.names):
        own = made.regions == region
        if name == "eye":
            places = made.points[made.triangles[own]]
            made.uvs[own] = np.stack([(np.abs(places[..., 0]) - EYE[0]) / EYE_SIDE + 0.5, (places[..., 1] - EYE[1]) / EYE_SIDE + 0.5], -1)
        left, low, width, height = CELLS[name]
        made.uvs[own] = made.uvs[own] * (width, height) + (left, low)
    return made


def from_front(points, _):
    """The second texture coordinates: -1 to 1 across the face and upwards, far outside behind the ears."""
    x, y, z = points.T
    return np.column_stack([(x - FRONT[0]) / FRONT[2], 1 - ((y - FRONT[1]) / FRONT[2] + 9 * (z < 0.01))])


def paint_skin(_, spots):
    """How much of its colour skin shows; its tone comes from the client."""
    x, y = np.abs(spots.x), spots.y
    front = step(spots.z, 0.03, 0.03)
    red, warm = BLUSH / SKIN, colour("c98479") / SKIN
    cheek = np.exp(-((x - 0.05) / 0.017) ** 2 - ((y - 1.517) / 0.011) ** 2) * front
    lip = np.exp(-(x / 0.011) ** 2 - ((y - 1.4755) / 0.0035) ** 2) * front
    nose = np.exp(-(x / 0.008) ** 2 - ((y - 1.5125) / 0.006) ** 2) * front
    tone = mix(spots.flat(np.ones(3)), red, 0.45 * cheek + 0.34 * lip + 0.2 * nose)
    shadow = np.exp(-((x - EYE[0]) / 0.024) ** 2 - ((y - EYE[1] - 0.017) / 0.011) ** 2) * front
    crease = np.exp(-((y - EYE[1] - 0.0285 + 7 * (x - EYE[0]) ** 2) / 0.0011) ** 2) * step(x, 0.02, 0.01) * (1 - step(x, 0.06, 0.01)) * front
    tone = mix(tone, warm, 0.28 * shadow + 0.45 * crease)
    return mix(tone, colour("e0a58f") / SKIN, 0.5 * (1 - step(y, 1.45, 0.06))), spots.flat([0, 0, 0])


def grid(width, height):
    """Places on a picture, from its lower left corner."""
    y, x = np.mgrid[0:height, 0:width]
    return (x + 0.5) / width, (y + 0.5) / height


def pictures(path):
    """What is not painted on a mesh: eyes, lashes, lips, lids and stickers, seen from the front."""
    x, y = grid(256, 256)
    dx, dy = (x - 0.5) * EYE_SIDE + 0.0012, (y - 0.5) * EYE_SIDE - 0.0005
    ball = mix(np.tile(colour("fdf8f4"), (256, 256, 1)), colour("a294c2"), 0.85 * step(dy, 0.0085, 0.011))
    save_picture(path("eye_white"), ball)

    # Half grey shows the colour of the eye as it is, darker and lighter shade it; how opaque it is says where the iris ends.
    far, turn = np.hypot(dx / 0.0156, dy / 0.0186), np.arctan2(dy, dx)
    tone = 0.5 - 0.2 * step(dy, 0.004, 0.018) + 0.1 * (1 - step(dy, -0.006, 0.012))
    tone = tone + 0.035 * np.sin(turn * 26) * step(far, 0.45, 0.3) * (1 - step(far, 0.84, 0.1))
    gleam = np.maximum(1 - step(np.hypot((dx + 0.0047) / 0.0043, (dy - 0.0078) / 0.0047), 1, 0.16),
        0.85 * (1 - step(np.hypot((dx - 0.0052) / 0.0022, (dy + 0.0088) / 0.0023), 1, 0.25)))
    save_picture(path("iris"), np.dstack([tone + (1 - tone) * gleam] * 3 + [1 - step(far, 1, 0.06)]))
    # The dyes of eyes: pupil, glow and rim.
    dy = dy - 0.001
    for name, pupil in (("clear", np.hypot(dx / 0.0058, dy / 0.0074)), ("cat", np.hypot(dx / 0.0023, dy / 0.0128)),
            ("star", np.hypot(dx, dy) / 0.0058 * (1 + 0.42 * np.cos(5 * turn - np.pi / 2)))):
        rim, hole = step(far, 0.8, 0.14), 1 - step(pupil, 1, 0.14)
        glow = 0.9 * (1 - step(dy, -0.002, 0.012)) * np.exp(-(dx / 0.0095) ** 2)
        save_picture(path("dyes/eye_" + name), np.dstack([hole * (1 - rim), glow * (1 - rim) * (1 - hole), rim]))

    # Lashes: a line that swells towards the outer corner, and some hairs.
    u, v = grid(256, 128)

    def lash(name, line, hairs):
        cover = 1 - step(v, 0.32 + line * ease(u, 0, 0.8) * (1 - 0.7 * ease(u, 0.88, 1)), 0.1)
        for root, lean, long, wide in hairs:
            t = np.clip(v / long, 0, 1)
            cover = np.maximum(cover, (1 - step(np.abs(u - root - lean * t * t), wide * (1 - t) + 0.002, 0.012)) * (v < long))
        save_picture(path(name), np.dstack([np.ones_like(u)] * 3 + [cover]))

    lash("lash_soft", 0.24, [(0.8, 0.1, 0.85, 0.035), (0.9, 0.07, 0.98, 0.03)])
    lash("lash_full", 0.32, [(0.3, 0.03, 0.62, 0.018), (0.45, 0.05, 0.75, 0.02), (0.6, 0.07, 0.86, 0.024), (0.74, 0.1, 0.95, 0.03), (0.87, 0.1, 1, 0.034)])

    # On white, where dark takes the colour.
    lips = np.exp(-np.abs((x - 0.5) / 0.24) ** 3 - np.abs((y - 0.36) / 0.22) ** 3)[::2]
    save_picture(path("lips"), np.dstack([1 - 0.75 * lips] * 3))
    a, b = (u - 0.5) / 0.5, (v - 0.62) / 0.5
    lid = np.exp(-np.abs(a / 0.62) ** 3 - (np.maximum(b, 0) / 0.34) ** 2 - (np.minimum(b, 0) / 0.6) ** 2) * (0.55 + 0.45 * ease(a, -0.6, 0.6))
    save_picture(path("lid_shade"), np.dstack([1 - 0.85 * lid] * 3))

    # The mouth: dark between the lips, which are the dye.
    lower = 1 - step(y, 0.42, 0.2)
    save_picture(path("mouth"), mix(np.tile(colour("7d2f3e"), (256, 256, 1)), colour("d9736f"), 0.8 * lower)[::2, ::2])
    save_picture(path("dyes/mouth"), np.dstack([lower, 0 * lower, 0 * lower])[::2, ::2])

    # Stickers are as bright as they cover.
    px, py = (x - 0.5) * 2, (y - 0.5) * 2
    spots = np.zeros_like(px)
    for i in range(44):
        a, b = 0.94 * np.sin(i * 2.4) * np.sqrt((i + 0.5) / 44), 0.3 * np.cos(i * 2.4) * np.sqrt((i + 0.5) / 44)
        spots = np.maximum(spots, (1 - step(np.hypot(px - a, py - b), 0.014 + 0.006 * (i % 3), 0.02)) * (0.35 + 0.1 * (i % 4)))
    save_picture(path("freckles"), np.dstack([spots] * 3))
    # Brow, between the brows, beside the eyes, below them, and from the nose down: begin, bend and end of each line.
    creases = [((0, 0.83), (0.26, 0.87), (0.5, 0.78)), ((0, 0.95), (0.24, 0.98), (0.42, 0.9)), ((0.07, 0.48), (0.09, 0.58), (0.07, 0.66)),
        ((0.74, 0.28), (0.84, 0.34), (0.93, 0.44)), ((0.75, 0.22), (0.86, 0.23), (0.96, 0.26)), ((0.73, 0.15), (0.83, 0.1), (0.92, 0.06)),
        ((0.2, 0.08), (0.42, -0.14), (0.72, 0.04)), ((0.19, -0.24), (0.33, -0.34), (0.37, -0.56))]
    lines = np.zeros_like(px)
    for begin, bend, end in creases:
        for t in np.linspace(0, 1, 40):
            a, b = ((1 - t) ** 2 * np.array(begin) + 2 * t * (1 - t) * np.array(bend) + t * t * np.array(end))
            lines = np.maximum(lines, 0.85 * np.sin(np.pi * (0.1 + 0.8 * t)) * (1 - step(np.hypot(np.abs(px) - a, py - b), 0.012, 0.022)))
    save_picture(path("wrinkles"), np.dstack([lines] * 3))
    heart = (px * 1.2) ** 2 + (py * 1.15 - 0.78 * np.sqrt(np.abs(px * 1.2)) + 0.12) ** 2
    save_picture(path("heart"), np.dstack([1 - step(heart, 0.62, 0.06)] * 3)[::2, ::2])
    stripe = sum((1 - step(np.abs(py - at - 0.12 * px), 0.085 * (1 - 0.6 * np.abs(px)), 0.03)) for at in (-0.42, 0, 0.42)) * (1 - step(np.abs(px), 0.86, 0.04))
    save_picture(path("stripes"), np.dstack([np.clip(stripe, 0, 1)] * 3)[::2, ::2])


def paint_beard(_, spots):
    hair = 0.9 + 0.1 * np.sin(spots.x * 900 + 3 * np.sin(spots.y * 160)) + 0.06 * np.sin(spots.x * 2100)
    return np.clip(spots.flat(np.ones(3)) * (hair * (0.72 + 0.28 * ease(spots.y, 1.43, 1.52)))[:, None], 0, 1), spots.flat([0, 0, 0])


def paint_earrings(_, spots):
    gem = 1 - step(spots.y, 1.5083, 0.001)
    return mix(spots.flat(colour("f0c560")), colour("5fc6cf"), gem), np.column_stack([gem, 0 * gem, 0 * gem])
