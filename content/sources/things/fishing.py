"""Makes what fishing needs besides the things of make.py: a rod that bends, three fish, and clips for the stages of each cast.

python3 fishing.py FOLDER_WITH_THE_ROD   (the one that make.py calls held)"""
import json
import math
import struct
import sys
from pathlib import Path

ASSETS = Path(__file__).resolve().parents[2] / "assets"
FLOAT, BYTE, SHORT = 5126, 5121, 5123
CODES, SIZES = {FLOAT: "f", BYTE: "B", SHORT: "H"}, {"SCALAR": 1, "VEC3": 3, "VEC4": 4, "MAT4": 16}

# The clip of a stage, the clip of people that it is taken from, its first and last frame, and whether it repeats.
CLIPS = {"pullupcasting": ("fish_cast", 0, 37, False), "miss": ("shake_head", 0, 40, False), "_cancel": ("fish_wait", 0, 24, False), "hit": ("fish_pull", 0, 18, False),
    "show01_start": ("fish_catch", 0, 15, False), "show01_loop": ("fish_catch", 15, 27, True)}


class Glb:
    """A glTF file: its parts and one buffer."""

    def __init__(self, path=None):
        if path is None:
            self.root, self.data = {"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": []}]}, bytearray()
            return
        raw = Path(path).read_bytes()
        length = struct.unpack_from("<I", raw, 12)[0]
        self.root, self.data = json.loads(raw[20:20 + length]), bytearray(raw[28 + length:])

    def read(self, index):
        accessor = self.root["accessors"][index]
        view = self.root["bufferViews"][accessor["bufferView"]]
        n, code = SIZES[accessor["type"]], CODES[accessor["componentType"]]
        step = view.get("byteStride", n * struct.calcsize(code))
        start = view.get("byteOffset", 0) + accessor.get("byteOffset", 0)
        return [struct.unpack_from(f"<{n}{code}", self.data, start + i * step) for i in range(accessor["count"])]

    def add(self, what, part):
        self.root.setdefault(what, []).append(part)
        return len(self.root[what]) - 1

    def write(self, rows, kind, code=FLOAT, normalized=False, bounds=False):
        self.data += b"\0" * (-len(self.data) % 4)
        start = len(self.data)
        for row in rows:
            self.data += struct.pack(f"<{SIZES[kind]}{CODES[code]}", *row)
        accessor = {"bufferView": self.add("bufferViews", {"buffer": 0, "byteOffset": start, "byteLength": len(self.data) - start}), "componentType": code,
            "count": len(rows), "type": kind}
        if normalized:
            accessor["normalized"] = True
        if bounds:
            accessor |= {"min": [min(column) for column in zip(*rows)], "max": [max(column) for column in zip(*rows)]}
        return self.add("accessors", accessor)

    def save(self, path):
        self.data += b"\0" * (-len(self.data) % 4)
        self.root["buffers"] = [{"byteLength": len(self.data)}]
        text = json.dumps(self.root, separators=(",", ":")).encode()
        text += b" " * (-len(text) % 4)
        Path(path).write_bytes(struct.pack("<4sII", b"glTF", 2, 28 + len(text) + len(self.data)) + struct.pack("<I4s", len(text), b"JSON") + text
            + struct.pack("<I4s", len(self.data), b"BIN\0") + self.data)


def clips():
    people = Glb(ASSETS / "characters/people.glb")
    for name, (source, first, last, repeats) in CLIPS.items():
        clip, glb = next(one for one in people.root["animations"] if one["name"] == source), Glb()
        glb.root["nodes"] = [{key: value for key, value in node.items() if key not in ("mesh", "skin")} for node in people.root["nodes"]]
        glb.root["scenes"] = people.root["scenes"]
        samplers, times = [], {}
        for sampler in clip["samplers"]:
            values = people.read(sampler["output"])
            moves = len(values) > 2
            stamps = [(i / 30,) for i in range(last - first + 1)] if moves else [(0,), ((last - first) / 30,)]
            values = values[first:last + 1] if moves else [values[0], values[0]]
            stamps = stamps[:len(values)]
            key = len(stamps)
            if key not in times:
                times[key] = glb.write(stamps, "SCALAR", bounds=True)
            samplers.append({"input": times[key], "output": glb.write(values, "VEC4" if len(values[0]) == 4 else "VEC3")})
        glb.add("animations", {"name": name, "samplers": samplers, "channels": clip["channels"]} | ({"extras": {"loop": True}} if repeats else {}))
        glb.save(ASSETS / f"as_f_base_int_fishing{name}.glb")


def skeleton(glb, places):
    """A chain of bones along z. Children take their places from their parents."""
    first = len(glb.root.get("nodes", []))
    before = 0
    for i, (name, z) in enumerate(places):
        glb.add("nodes", {"name": name, "translation": [0, 0, z - before]} | ({"children": [first + i + 1]} if i + 1 < len(places) else {}))
        before = z
    glb.root["scenes"][0]["nodes"].append(first)
    turned = [(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, -z, 1) for _, z in places]
    return first, glb.add("skins", {"joints": list(range(first, first + len(places))), "inverseBindMatrices": glb.write(turned, "MAT4")})


def weights(z, places):
    """Between two bones it belongs to both."""
    heights = [height for _, height in places]
    if z <= heights[0]:
        return (0, 0, 0, 0), (1, 0, 0, 0)
    for i in range(len(heights) - 1):
        if z < heights[i + 1]:
            share = (z - heights[i]) / (heights[i + 1] - heights[i])
            share = share * share * (3 - 2 * share)
            return (i, i + 1, 0, 0), (1 - share, share, 0, 0)
    return (len(heights) - 1, 0, 0, 0), (1, 0, 0, 0)


def mesh(glb, name, skin, places, corners, normals, colours, triangles):
    bones, shares = zip(*(weights(corner[2], places) for corner in corners))
    material = 0 if "materials" in glb.root else glb.add("materials", {"name": "solid", "pbrMetallicRoughness": {"metallicFactor": 0, "roughnessFactor": 0.9}})
    glb.root["scenes"][0]["nodes"].append(glb.add("nodes", {"name": name, "skin": skin, "mesh": glb.add("meshes", {"name": name, "primitives": [{
        "attributes": {"POSITION": glb.write(corners, "VEC3", bounds=True), "NORMAL": glb.write(normals, "VEC3"),
            "COLOR_0": glb.write([[round(min(1, max(0, value)) * 65535) for value in colour] for colour in colours], "VEC4", SHORT, True),
            "JOINTS_0": glb.write(bones, "VEC4", BYTE), "WEIGHTS_0": glb.write(shares, "VEC4")},
        "indices": glb.write([(i,) for i in triangles], "SCALAR", SHORT), "material": material}]})}))


ROD = [("Rod_J", 0), ("Rod1_J", 0.45), ("Rod2_J", 0.9), ("Rod3_J", 1.25), ("Rod4_J", 1.55)]
# Where the line runs: the reel, the rings and the tip, as far as each is beside the middle, and the bone that it follows.
LINE = {"ep_weapon_effect06_point": (-0.04, 0.16, 0), "ep_weapon_effect05_point": (-0.012, 0.6, 1), "ep_weapon_effect04_point": (-0.003, 1.05, 2),
    "ep_weapon_effect03_point": (0.009, 1.45, 3), "ep_weapon_effect02_point": (0.03, 1.85, 4)}


def rod(source):
    old, glb = Glb(source / "fishing_rod.glb"), Glb()
    first, skin = skeleton(glb, ROD)
    for name, (aside, along, bone) in LINE.items():
        place = [-aside * 0.7071, -aside * 0.7071, along - ROD[bone][1]]
        glb.root["nodes"][first + bone].setdefault("children", []).append(glb.add("nodes", {"name": name, "translation": [round(value, 4) for value in place]}))
    glb.root["nodes"][first].setdefault("children", []).append(glb.add("nodes", {"name": "ap_handik_l_point", "translation": [0, 0, 0.3]}))
    for part in old.root["meshes"]:
        primitive = part["primitives"][0]
        corners, normals, colours = (old.read(primitive["attributes"][key]) for key in ("POSITION", "NORMAL", "COLOR_0"))
        whole = 65535 if max(max(colour) for colour in colours) > 1 else 1
        mesh(glb, part["name"], skin, ROD, corners, normals, [[value / whole for value in colour] for colour in colours], [i for (i,) in old.read(primitive["indices"])])
    glb.save(ASSETS / "things/fishing_rod.glb")


FISH = [("Fish_J", 0), ("Fish1_J", 0.35), ("Fish2_J", 0.62), ("Fish3_J", 0.82)]


def colour(text):
    """To linear light."""
    return [(int(text[i:i + 2], 16) / 255) ** 2.2 for i in (1, 3, 5)]


def fish(glb, skin, name, high, wide, back, belly, fin, spots):
    """From the mouth at 0 to the tail at 1, its back up."""
    back, belly, fin, spots = (colour(text) for text in (back, belly, fin, spots))
    corners, normals, colours, triangles = [], [], [], []
    outline = [(0, 0.1), (0.03, 0.34), (0.1, 0.66), (0.2, 0.9), (0.34, 1), (0.48, 0.92), (0.62, 0.68), (0.74, 0.4), (0.82, 0.26), (0.86, 0.27)]
    sides = 12

    def add(place, normal, tint):
        corners.append(place)
        length = math.sqrt(sum(value * value for value in normal)) or 1
        normals.append([value / length for value in normal])
        colours.append([*tint, 1])
        return len(corners) - 1

    for row, (z, thick) in enumerate(outline):
        before, after = outline[max(0, row - 1)], outline[min(len(outline) - 1, row + 1)]
        slope = (before[1] - after[1]) * high / (after[0] - before[0])
        for i in range(sides):
            a = math.tau * i / sides
            x, y = math.cos(a) * wide * thick, math.sin(a) * high * thick
            light = 0.5 - 0.5 * math.sin(a)
            light = light * light * (3 - 2 * light)
            tint = [b + (c - b) * light for b, c in zip(back, belly)]
            if math.sin(a) > -0.3 and (row * 5 + i * 3) % 7 == 0 and row > 1:
                tint = [0.35 * t + 0.65 * s for t, s in zip(tint, spots)]
            add((x, y, z), (math.cos(a) * high, math.sin(a) * wide, slope * wide), tint)
    for row in range(len(outline) - 1):
        for i in range(sides):
            a, b = row * sides + i, row * sides + (i + 1) % sides
            triangles += [a, b, a + sides, b, b + sides, a + sides]
    mouth = add((0, 0, -0.004), (0, 0, -1), [0.4 * t for t in belly])
    triangles += [i for k in range(sides) for i in (mouth, (k + 1) % sides, k)]

    def sheet(points, faces):
        """Seen from both sides; darker where it begins."""
        for side in (1, -1):
            start = len(corners)
            for n, point in enumerate(points):
                add(point, (side, 0.2, 0), [t * (0.75 if n < 2 else 1.15) for t in fin])
            for face in faces:
                triangles.extend(start + i for i in (face if side == 1 else face[::-1]))

    tail = high * 1.5
    sheet([(0, high * 0.2, 0.84), (0, -high * 0.2, 0.84), (0, tail, 1.0), (0, 0, 0.93), (0, -tail, 1.0)], [(0, 3, 2), (0, 1, 3), (1, 4, 3)])
    sheet([(0, high * 0.92, 0.3), (0, high * 0.68, 0.58), (0, high * 1.6, 0.42), (0, high * 1.15, 0.6)], [(0, 1, 2), (1, 3, 2)])
    sheet([(0, -high * 0.6, 0.56), (0, -high * 0.4, 0.7), (0, -high * 1.15, 0.68)], [(0, 2, 1)])
    for s in (1, -1):
        sheet([(s * wide * 0.85, -high * 0.2, 0.2), (s * wide * 0.9, -high * 0.38, 0.25), (s * wide * 2.2, -high * 0.75, 0.36)], [(0, 1, 2)])
        size, at = 0.016, (s * wide * 0.6, high * 0.26, 0.085)
        rim = [add((at[0] + s * 0.006, at[1] + size * math.sin(a), at[2] + size * math.cos(a)), (s, 0, 0), (0.8, 0.75, 0.5)) for a in (math.tau * k / 8 for k in range(8))]
        middle = add((at[0] + s * 0.012, at[1], at[2]), (s, 0.2, 0), (0.005, 0.005, 0.01))
        triangles += [i for k in range(8) for i in ((middle, rim[(k + 1) % 8], rim[k]) if s > 0 else (middle, rim[k], rim[(k + 1) % 8]))]
    mesh(glb, name, skin, FISH, corners, normals, colours, triangles)


def all_fish():
    glb = Glb()
    _, skin = skeleton(glb, FISH)
    fish(glb, skin, "trout", 0.105, 0.06, "#5d7a62", "#f0dcc0", "#c98a5e", "#3d4c40")
    fish(glb, skin, "carp", 0.15, 0.085, "#a9602c", "#f4cf8a", "#c2562f", "#e08f3e")
    fish(glb, skin, "moonfish", 0.21, 0.055, "#6a86c4", "#eef4ff", "#b9c8f4", "#dfe9ff")
    glb.save(ASSETS / "things/fish.glb")


if __name__ == "__main__":
    clips()
    rod(Path(sys.argv[1]))
    all_fish()
