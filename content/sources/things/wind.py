"""Makes the streaks of wind about gliders: one mesh, whose shader widens each streak towards the camera."""
import base64
import json
import struct
from pathlib import Path

FILE = Path(__file__).resolve().parents[2] / "assets/characters/streaks.gltf"
# Where the middle of each is, x to the right and z along the way, and half its length.
STREAKS = [(0.52, 0.19, 0.1, 0.8), (0.21, 0.77, -0.3, 0.65), (-0.39, 0.46, 0.25, 0.9), (-0.85, -0.07, 0, 0.7), (-0.29, -0.41, -0.2, 0.75), (0.26, -0.7, 0.3, 0.85), (0.86, -0.4, -0.1, 0.6)]

places, sides, times, triangles = [], [], [], []
for x, y, z, half in STREAKS:
    first = len(places)
    for side, end in ((-1, -1), (-1, 1), (1, 1), (1, -1)):
        places.append((-x, y, z + half * end))
        sides.append((side, 1 - end))    # rows of textures count the other way
        times.append((half * 7.3 % 1, 0))
    triangles += [(first + i,) for i in (0, 1, 2, 0, 2, 3)]

data, views, accessors = bytearray(), [], []


def add(rows, kind, code="f", form=5126, **more):
    views.append({"buffer": 0, "byteOffset": len(data), "byteLength": len(rows) * len(rows[0]) * struct.calcsize(code)})
    for row in rows:
        data.extend(struct.pack(f"<{len(row)}{code}", *row))
    accessors.append({"bufferView": len(views) - 1, "componentType": form, "count": len(rows), "type": kind} | more)
    return len(accessors) - 1


count = len(places)
attributes = {"POSITION": add(places, "VEC3", min=[min(axis) for axis in zip(*places)], max=[max(axis) for axis in zip(*places)]), "NORMAL": add([(0, 0, 1)] * count, "VEC3"),
    "TEXCOORD_0": add(sides, "VEC2"), "TEXCOORD_1": add(times, "VEC2"), "JOINTS_0": add([(0, 0, 0, 0)] * count, "VEC4", "B", 5121), "WEIGHTS_0": add([(1, 0, 0, 0)] * count, "VEC4")}
indices = add(triangles, "SCALAR", "H", 5123)
model = {"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": [0, 1]}],
    "nodes": [{"name": "streaks", "rotation": [-0.70710678, 0, 0, 0.70710678]}, {"name": "wind", "mesh": 0, "skin": 0}],
    "skins": [{"joints": [0]}], "meshes": [{"name": "wind", "primitives": [{"attributes": attributes, "indices": indices}]}], "accessors": accessors, "bufferViews": views,
    "buffers": [{"byteLength": len(data), "uri": "data:application/octet-stream;base64," + base64.b64encode(data).decode()}]}
FILE.write_text(json.dumps(model, indent=1) + "\n")
