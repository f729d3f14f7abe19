"""Things that are worn on the head and on the arm. Each hangs on a bone of its own, so that it can be placed on any body."""
import numpy as np

from body import ARM, EYE, FEMALE, PALM, along, skin
from face import Skin
from paint import colour, mix, step
from rig import Rig
from shape import Shape, Surface, ease, in_crowds

HEAD = Rig([("Wear_J", None, (0, 1.57, 0))])
UPPER_ARM = Rig([("Wear_J", None, along(0.13))])


def bound(points, _):
    return np.ones((len(points), 1))


def ring(high, size, sides, lean=0.0):
    """A level of a hat: heads are longer than wide."""
    turns = np.linspace(0, 2 * np.pi, sides, endpoint=False)
    return [(np.sin(a) * size * 0.95, high + lean * np.cos(a), np.cos(a) * size * 1.08 - 0.008) for a in turns]


def hat(detail):
    shape, sides = Shape(), (28, 14, 8)[detail]
    brim = [(1.628, 0.108, 0), (1.62, 0.15, 0.004), (1.606, 0.196, 0.01), (1.609, 0.199, 0.01), (1.626, 0.16, 0.005), (1.637, 0.119, 0)]
    crown = [(1.637, 0.119), (1.655, 0.118), (1.685, 0.114), (1.71, 0.105), (1.729, 0.089), (1.74, 0.066), (1.741, 0.044), (1.734, 0.02)]
    shape.tube([ring(y, r, sides, lean) for y, r, lean in brim[::(1, 1, 5)[detail]]], (0.01, 0.01, 0.99, 0.44), "felt")
    shape.tube([*(ring(y, r, sides) for y, r in crown[::(1, 2, 3)[detail]]), [(0, 1.732, -0.008)]], (0.01, 0.56, 0.99, 0.99), "felt")
    shape.tube([ring(y, r, sides) for y, r in ((1.638, 0.1185), (1.6395, 0.1215), (1.6575, 0.1195), (1.659, 0.1165))], (0.01, 0.46, 0.99, 0.54), "band")
    return shape


def wire(shape, line, thick, sides, closed=False):
    line = np.array(line)
    rings = []
    for i, place in enumerate(line):
        way = line[(i + 1) % len(line)] - line[i - 1] if closed or 0 < i < len(line) - 1 else line[min(i + 1, len(line) - 1)] - line[max(i - 1, 0)]
        way = way / np.linalg.norm(way)
        side = np.cross(way, (0, 0.05, 1))
        side /= np.linalg.norm(side)
        rings.append([place + thick * (np.cos(a) * side + np.sin(a) * np.cross(way, side)) for a in np.linspace(0, 2 * np.pi, sides, endpoint=False)])
    shape.tube(rings + rings[:1] if closed else rings, (0.02, 0.02, 0.98, 0.98), "metal")


def glasses(detail):
    shape, face, count, sides = Shape(), Skin(FEMALE, 0), (20, 12, 6)[detail], (5, 4, 3)[detail]

    def before(x, y):
        return face(x, y, 0.0085 + 0.004 * ease(x, 0.02, 0.065))

    turns = np.linspace(0, 2 * np.pi, count, endpoint=False)
    wire(shape, [before(EYE[0] + 0.0255 * np.cos(a), EYE[1] + 0.0225 * np.sin(a) - 0.002) for a in turns], 0.0012, sides, closed=True)
    wire(shape, [before(x, EYE[1] + 0.004 + 0.002 * np.cos(x * 110)) for x in (0, 0.007, 0.014)], 0.0011, sides)
    hinge = before(0.0648, EYE[1] + 0.002)
    wire(shape, [hinge, hinge + (0.011, 0.001, -0.016), (0.088, EYE[1] + 0.004, 0.02), (0.0885, EYE[1] + 0.003, -0.006), (0.086, EYE[1] - 0.012, -0.02)], 0.0011, sides)
    return shape.mirror()


def bandana(detail):
    """Over nose and mouth, tied behind the head."""
    shape = Shape()
    angles, rows = np.linspace(0, 180, (23, 13, 9)[detail]), np.linspace(0, 1, (9, 5, 3)[detail])
    grid = []
    for t in rows:
        row = []
        for angle in angles:
            low, high = 3.15 + 2.9 * ease(angle, 40, 150), 7.55 - 0.7 * ease(angle, 30, 140)
            place = skin(np.array([angle]), np.array([low + (high - low) * t]), FEMALE)[0]
            out = place - (0, 1.5, -0.01)
            out = out * (1, 0.15, 1) / np.linalg.norm(out * (1, 0.15, 1))
            fold = 0.0012 * np.sin(angle * 0.32 + 7 * t) * (1 - t)
            place = place + out * (0.0065 + 0.013 * (1 - t) ** 1.5 * (1 - ease(angle, 50, 120)) + 0.012 * ease(angle, 75, 110) + fold)
            row.append(shape.point((place - (0, 0.05 * (1 - t) ** 2 * (1 - ease(angle, 0, 62)), 0)) * (0 < angle < 180, 1, 1)))
        grid.append(row)
    shape.sheet(grid, (0.02, 0.02, 0.98, 0.98), "cloth")
    return shape.mirror()


def armband(detail):
    shape, sides = Shape(), (16, 10, 6)[detail]
    side = np.cross(ARM, PALM)
    turns = np.linspace(0, 2 * np.pi, sides, endpoint=False)
    rings = [[along(0.13) + ARM * far + size * (np.cos(a) * np.array(PALM) * -1 + np.sin(a) * side) for a in turns]
        for far, size in ((-0.032, 0.053), (-0.031, 0.0575), (0, 0.059), (0.031, 0.0575), (0.032, 0.053))]
    shape.tube(rings, (0.01, 0.02, 0.99, 0.98), "cloth")
    return shape


def made(make, rig):
    shapes = [make(detail) for detail in range(3)]
    return [Surface(shape, rig, bound) for shape in (*shapes, in_crowds(shapes[-1]))]


def paint_hat(region, spots):
    if region == "band":
        return spots.flat(colour("b5482f")), spots.flat([0, 1, 0])
    grain = 0.97 + 0.03 * np.sin(spots.x * 900) * np.sin(spots.z * 900)
    edge = step(np.hypot(spots.x / 0.95, (spots.z + 0.008) / 1.08), 0.19, 0.003)
    return mix(spots.flat(colour("6d7f4e")) * grain[:, None], colour("4c5a37"), edge), spots.flat([1, 0, 0])


def paint_metal(_, spots):
    return spots.flat(colour("d9b25a")), spots.flat([1, 0, 0])


def paint_bandana(_, spots):
    x, y = np.abs(spots.x), spots.y
    dots = 1 - step(np.hypot((spots.uv[:, 0] * 26) % 1 - 0.5, (spots.uv[:, 1] * 9 + 0.5 * np.floor(spots.uv[:, 0] * 26)) % 1 - 0.5), 0.2, 0.08)
    border = np.maximum(1 - step(spots.uv[:, 1], 0.09, 0.01), step(spots.uv[:, 1], 0.93, 0.01))
    return mix(mix(spots.flat(colour("a33b44")), colour("f3e4cf"), 0.9 * dots), colour("6f2431"), border) * (0.94 + 0.06 * ease(y - x, 1.4, 1.5))[:, None], \
        np.column_stack([1 - np.maximum(dots, border), 0 * x, border])


def paint_armband(_, spots):
    edge = np.maximum(1 - step(spots.uv[:, 1], 0.14, 0.02), step(spots.uv[:, 1], 0.86, 0.02))
    return mix(spots.flat(colour("e9e2d3")), colour("c9a04a"), edge), np.column_stack([1 - edge, edge, 0 * edge])


WEAR = {"hat": (hat, HEAD, paint_hat, 256), "glasses": (glasses, HEAD, paint_metal, 64), "bandana": (bandana, HEAD, paint_bandana, 256),
    "armband": (armband, UPPER_ARM, paint_armband, 128)}
