"""Templates of furniture and the walls of the cottage's rooms: python3 homes.py"""
import json
import math
import pathlib

from fishing import Glb

HERE = pathlib.Path(__file__).resolve().parent
ASSETS = HERE.parent.parent / "assets"
SHAPES = json.loads((HERE / "furniture.json").read_text())

# Surfaces onto which other pieces snap; see HomeAdsorbConfigTable.
WALL, TOP = "ETag1", "ETag2"
# How high the soil of the flower bed lies, from which its flowers grow.
SOIL = 0.12
# Over their lower parts one sees what stands behind, so each part has a box of its own.
UNEVEN = ("bed", "chair", "window_seat", "garden_bench", "stove", "shelf")
# How much of a piece's whole box another one has to leave empty, and how finely it is cut.
WORTH, FINEST = 0.03, 0.02
# A surface looks along its third axis: that of a table up.
UP = [-90, 0, 0]

# The rooms: the middle of the floor, and half of its width and depth.
MIDDLE, WIDE, DEEP, STEP = (100, 10, 100), 5, 4, 2
PAINTED = "things/furniture/plain"


def dump(value):
    return json.dumps(value, separators=(", ", ": "))


def drawn(mesh, materials):
    return {"MeshFilter": {"sharedMesh_": f"things/furniture/{mesh}/{mesh}_lod0"}, "MeshRenderer": {"sharedMaterials_": materials}}


def load(mesh):
    """The file, and the mesh in it."""
    file = Glb(ASSETS / "things" / "furniture" / f"{mesh}.glb")
    return file, next(one for one in file.root["meshes"] if one["name"].startswith(f"{mesh}_lod0"))


def mesh_parts(mesh):
    """The names of its materials and the bounds of what has them."""
    file, shape = load(mesh)
    return {file.root["materials"][part["material"]]["name"]: file.root["accessors"][part["attributes"]["POSITION"]] for part in shape["primitives"]}


def triangles(mesh):
    """Their bounds."""
    file, shape = load(mesh)
    for part in shape["primitives"]:
        places, indices = file.read(part["attributes"]["POSITION"]), [i for i, in file.read(part["indices"])]
        for corners in zip(*[iter(indices)] * 3):
            axes = [[round(places[i][axis], 3) for i in corners] for axis in range(3)]
            yield [min(axis) for axis in axes], [max(axis) for axis in axes]


def divide(low, high, solid, least):
    """Boxes side by side in place of a single one, each as high as what is in it; another one has to leave at least so much empty."""
    solid = [(a, b) for a, b in solid if all(a[i] < high[i] and b[i] > low[i] for i in (0, 2))]
    if not solid:
        return []
    high = [high[0], max(b[1] for _, b in solid), high[2]]
    size = [b - a for a, b in zip(low, high)]
    best, cuts = size[0] * size[1] * size[2], None
    for axis in (0, 2):
        steps = max(round(size[axis] / FINEST), 1)
        edges = [low[axis] + size[axis] * i / steps for i in range(steps + 1)]
        tall = [max((b[1] - low[1] for a, b in solid if a[axis] < end and b[axis] > start), default=0) for start, end in zip(edges, edges[1:])]
        for i in range(steps):
            for j in range(i + 1, steps + 1):
                spans = [span for span in ((0, i), (i, j), (j, steps)) if span[0] < span[1]]
                room = sum((edges[b] - edges[a]) * max(tall[a:b]) for a, b in spans) * size[2 - axis] + least * (len(spans) - 1)
                if len(spans) > 1 and room < best:
                    best, cuts = room, (axis, [(edges[a], edges[b]) for a, b in spans])
    if not cuts:
        return [(low, high)]
    axis, spans = cuts
    return [box for a, b in spans for box in divide([*low[:axis], a, *low[axis + 1:]], [*high[:axis], b, *high[axis + 1:]], solid, least)]


def body(mesh):
    """The boxes round a mesh, by which a piece is taken hold of."""
    bounds = mesh_parts(mesh).values()
    low = [min(one["min"][i] for one in bounds) for i in range(3)]
    high = [max(one["max"][i] for one in bounds) for i in range(3)]
    boxes = divide(low, high, list(triangles(mesh)), math.prod(b - a for a, b in zip(low, high)) * WORTH) if mesh in UNEVEN else [(low, high)]
    # The game mirrors meshes as it reads them.
    boxes = [([-high[0], *low[1:]], [-low[0], *high[1:]]) for low, high in boxes]
    return [{"name": f"body{i or ''}", "position": [round((a + b) / 2, 3) for a, b in zip(low, high)],
             "components": {"BoxColliderProxy": {"size_": [round(max(b - a, 0.04), 3) for a, b in zip(low, high)]}}} for i, (low, high) in enumerate(boxes)]


def held(boxes, *surfaces):
    """What belongs to a piece: its body, and where others stand or hang on it."""
    return {"ZModelCollideCollect": {"ColliderList": [*(f"#{box['name']}" for box in boxes), *surfaces]}}


def furniture(name):
    shape = SHAPES[name]
    (x0, z0, x1, z1), height = shape["footprint"], shape["height"]
    if name == "shelf":
        # Between its books and its plant is room for one lamp.
        (x0, z0, x1, z1), height = (-0.15, 0, 0.15, 0.24), 0.235
    # What grows in the flower bed is a piece of its own.
    materials = [PAINTED] if name == "flower_bed" else [PAINTED if part == "solid" else f"things/furniture/{part}" for part in mesh_parts(name)]
    item = {"name": "item", "components": {"ZTransCollect": {}, **drawn(name, materials)}}
    boxes = body(name)
    root = {"name": name, "layer": "SmallObject", "components": {"ZHomeItemMono": {"Item": "#item"}, **held(boxes)}, "children": [item]}
    mono = root["components"]["ZHomeItemMono"]
    if name == "lamp":
        mono["AdsorbPoints"] = {"foot": "#foot"}
        root["children"].append({"name": "foot", "angles": UP})
        item["components"]["ZTransCollect"] = {"HomeLightList": ["#glow"]}
        shine = {"Light": {"type_": "Point", "color_": "#FFC27E", "intensity_": 1.25, "range_": 4.5}}
        item["children"] = [{"name": "glow", "position": [0, 0.3, 0], "components": {**shine, "MeshFilter": {"sharedMesh_": "environment/ball"},
            "MeshRenderer": {"sharedMaterials_": ["things/furniture/shine"], "shadows_": "Off"}, "VolumeLightObject": {"MaxDistance": 60}},
            "children": [{"name": "light", "components": {**shine, "MultiLight": {"isGridLow": True}, "MultiLightWatcher": {}}}]}]
    if name == "flower_bed":
        item["children"] = [{"name": "crops_point", "position": [0, 0, 0]}]
        # Its sign stands over what grows there.
        root["components"]["HudHeightFitter"] = {"IsManual": True, "HudInitialHeight": 1.1}
    if name in ("table", "cupboard", "chest", "stool", "shelf"):
        mono["AdsorbSurfaces"] = [{"Collider": "#top", "Tag": TOP}]
        root["components"] |= held(boxes, "#top")
        root["children"].append({"name": "top", "layer": "HomeAdsorb", "position": [round((x0 + x1) / 2, 3), round(height - 0.01, 3), round((z0 + z1) / 2, 3)], "angles": UP,
                                 "components": {"BoxColliderProxy": {"size_": [round(x1 - x0, 3), round(z1 - z0, 3), 0.02]}}})
    item.setdefault("children", []).extend(boxes)
    return root


def wild():
    """Flowers without a bed."""
    flowers = crop("bell_flowers", 1)
    flowers["children"][0]["children"] = boxes = body("flower_bed")
    flowers["components"].update(held(boxes))
    return flowers


def crop(name, height):
    # The flowers of the bed alone.
    return {"name": name, "layer": "SmallObject", "components": {"ZHomeItemMono": {"Item": "#item"}}, "children": [
        {"name": "item", "position": [0, round(SOIL * (1 - height), 3), 0], "scale": [1, height, 1], "components": {"ZTransCollect": {}, **drawn("flower_bed", [None, "things/furniture/crop"])}}]}


def box(name, layer, place, size):
    return {"name": name, "layer": layer, "position": place, "components": {"BoxColliderProxy": {"size_": size}}}


def wall(place, yaw, mesh):
    parts = [{"name": "seen", "components": drawn(mesh, ["lands/solid"])}]
    if mesh == "wall_window":
        # Only the frame is drawn, and the sky behind it.
        parts.append({"name": "window", "position": [0, 0.95, 0], "components": drawn("window", ["lands/solid"])})
        parts[-1]["components"]["MeshRenderer"]["shadows_"] = "Off"
        parts[-1]["components"]["ZHomeShadowProxy"] = {}
    if mesh == "wall_door":
        parts.append({"name": "door", "position": [-0.48, 0, 0], "components": drawn("door", ["lands/solid", "lands/glow"])})
    bodies = [box("face", "HomeAdsorb", [0, 1.3, 0.11], [2, 2.6, 0.02]), box("body", "Block", [0, 1.3, 0], [2, 2.6, 0.2])]
    if mesh == "wall_window":
        # Pictures hang before them.
        bodies += [box("shutters", "Invisible", [0, 1.5, 0.1], [1.9, 1.1, 0.1]), box("sill", "Invisible", [0, 0.925, 0.1], [1.16, 0.05, 0.2])]
    return {"name": mesh, "position": place, "angles": [0, yaw, 0], "children": parts + bodies,
        "components": {
            "HouseRenderComponent": {"rendererType_": "Wall", "renderers_": [f"#{mesh}/{p['name']}" for p in parts], "colliders_": [f"#{mesh}/{b['name']}" for b in bodies]},
            "ZModelCollideCollect": {"ColliderList": [f"#{mesh}/face"]}, "AdsorbSurface": {"Tag": WALL}}}


def partition():
    """A wall of the rooms that anybody can set up. Pictures hang on it, too."""
    boxes = body("wall")
    return {"name": "partition", "layer": "SmallObject", "components": {"ZHomeItemMono": {"Item": "#item", "AdsorbSurfaces": [{"Collider": "#face", "Tag": WALL}]}, **held(boxes, "#face")}, "children": [
        {"name": "item", "components": {"ZTransCollect": {}, **drawn("wall", [PAINTED])}, "children": boxes},
        {"name": "face", "layer": "HomeAdsorb", "position": [0, 1.3, 0.11], "components": {"BoxColliderProxy": {"size_": [2, 2.6, 0.02]}}}]}


def rooms():
    x, y, z = MIDDLE
    walls = []
    for i in range(5):
        at = x - WIDE + 1 + STEP * i
        walls.append(wall([at, y, z - DEEP], 0, "wall_door" if i == 2 else "wall"))
        walls.append(wall([at, y, z + DEEP], 180, "wall_window" if i in (1, 3) else "wall"))
    for i in range(4):
        at = z - DEEP + 1 + STEP * i
        walls.append(wall([x - WIDE, y, at], 90, "wall_window" if i == 1 else "wall"))
        walls.append(wall([x + WIDE, y, at], 270, "wall_window" if i == 2 else "wall"))
    # The ceiling looks down, and goes like a wall when one looks from above.
    for i in range(5):
        for k in range(4):
            walls.append({"name": "ceiling", "position": [x - WIDE + 1 + STEP * i, y + 2.6, z - DEEP + 1 + STEP * k], "angles": [90, 0, 0],
                          # Boards that lie across close the gaps between those below.
                          "children": [{"name": "seen", "angles": [90, 0, 0], "components": drawn("floor", ["lands/solid"])},
                                       {"name": "across", "position": [0, 0, -0.06], "angles": [0, 90, 90], "components": drawn("floor", ["lands/solid"])},
                                       {"name": "body", "layer": "Block", "position": [0, 0, -0.08], "components": {"BoxColliderProxy": {"size_": [2, 2, 0.16]}}}],
                          "components": {"HouseRenderComponent": {"rendererType_": "Wall", "renderers_": ["#ceiling/seen", "#ceiling/across"], "colliders_": ["#ceiling/body"]}}})
    # Names tell them apart.
    for i, one in enumerate(walls):
        old, new = one["name"], f"wall{i}"
        one.update(json.loads(json.dumps(one).replace(f"#{old}/", f"#{new}/")))
        one["name"] = new
    return walls


def main():
    out = ASSETS / "tmplets" / "furniture"
    out.mkdir(parents=True, exist_ok=True)
    for name, shape in SHAPES.items():
        if shape["on"] != "house":
            (out / f"{name}.tmplet.json").write_text(dump(furniture(name)) + "\n")
    for name, height in (("sprouts", 0.45), ("buds", 0.75), ("flowers", 1)):
        (out / f"{name}.tmplet.json").write_text(dump(crop(name, height)) + "\n")
    (out / "bell_flowers.tmplet.json").write_text(dump(wild()) + "\n")
    (out / "partition.tmplet.json").write_text(dump(partition()) + "\n")
    lines = ",\n    ".join(dump(one) for one in rooms())
    (ASSETS / "scenes" / "cottage.scene.json").write_text("// Walls, windows and door of the cottage's rooms.\n{ \"objects\": [\n    " + lines + " ] }\n")


main()
