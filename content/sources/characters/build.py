"""Makes all characters in ../../assets/characters again: blender -b --python build.py"""
import json
import os
import sys

import bpy
import numpy as np

FOLDER = os.path.dirname(os.path.abspath(__file__))
ASSETS = os.path.join(FOLDER, "../../assets/characters")
sys.path.insert(0, FOLDER)
sys.dont_write_bytecode = True

from body import FEMALE, HAIR_CELLS, MALE, RIG, hair_back, hair_front, hair_long, hair_short, hair_side, paint_hair, weigh  # noqa: E402
from clothes import OUTFITS  # noqa: E402
from creatures import CREATURES, bare  # noqa: E402
import face  # noqa: E402
from glb import Glb  # noqa: E402
from moves import all_clips, resting  # noqa: E402
from paint import paint, save_picture  # noqa: E402
from shape import Surface, Whole, coarser, from_afar, in_crowds  # noqa: E402
from wear import WEAR, made  # noqa: E402

CELLS = {"top": (0, 0, 0.5), "bottom": (0.5, 0, 0.5), "gloves": (0.5, 0.5, 0.25), "shoes": (0.25, 0.5, 0.25)}    # in the picture of a whole body
HAIR = {"short": (hair_short, ("d09a62", "74433a")), "long": (hair_long, ("cfc9ea", "6c689c"))}


def path(name):
    return os.path.join(ASSETS, name)


def in_cell(cell):
    """The second texture coordinates of a garment: its square (left, low, side) in the picture of a whole body."""
    left, low, side = cell
    return lambda _, uvs: uvs * side + (left, 1 - low - side)


def save(name, picture, levels, rig, clips=(), second=None):
    """A skinned file; its meshes are called lod0, lod1 and so on and name only the bones that they need."""
    glb, bones = Glb(), sorted({bone for surface in levels for bone in surface.used()})
    names = [rig.names[bone] for bone in bones]
    nodes = glb.skeleton(rig, rig.names if clips else names, points=bool(clips))
    skin, material = glb.skin(rig, names, nodes), glb.material(picture, picture + ".png")
    for i, surface in enumerate(levels):
        glb.mesh(f"lod{i}", surface, bones, skin, material, second)
    for clip in clips:
        glb.clip(clip, nodes)
    glb.save(path(name + ".glb"))
    return [len(surface.triangles) for surface in levels]


def notes(clips):
    return {clip.name: {"seconds": round(clip.frames / 30, 3), "frames": clip.frames, "loop": clip.loop} | clip.notes for clip in clips}


def wardrobe():
    """Both builds wear the same pictures, painted on the female one."""
    parts = {}
    for build_name, build in (("female", FEMALE), ("male", MALE)):
        made = {"hair_" + style: (make, paint_hair(*tones), 512, "hair") for style, (make, tones) in HAIR.items()} if build is FEMALE else {}
        for outfit, pieces in OUTFITS.items():
            made |= {f"{slot}_{outfit}": (*piece, slot) for slot, piece in pieces.items()}
        whole = {name: Surface(make(build), RIG, weigh) for name, (make, *_) in made.items()}
        skin = Surface(face.head_skin(build, 0), RIG, weigh)
        for name, (make, brush, size, slot) in made.items():
            if build is FEMALE:
                style = {"short": "traveller", "long": "festival"}.get(name.split("_")[-1], name.split("_")[-1])
                near = [s for n, s in whole.items() if n != name and n.endswith(style)]
                paint(whole[name].darken([] if slot == "gloves" else [skin, *near]), size, brush, path(name))
            file = name if slot == "hair" else f"{build_name}_{name}"
            rough = [Surface(less, RIG, weigh) for less in coarser(make, build)]
            triangles = save(file, name, [whole[name], *rough], RIG, second=in_cell(CELLS[slot]) if slot in CELLS else None)
            parts[file] = {"slot": slot, "build": "both" if slot == "hair" else build_name, "triangles": triangles, "picture": name + ".png"}
            if os.path.exists(path(f"dyes/{name}.png")):
                parts[file]["dye"] = f"dyes/{name}.png"
            print(file, triangles)
    return parts


def hair_pieces():
    """Hair that the client puts together. The pieces know their places in the common picture, and keep only their own part of it."""
    parts, shapes = {}, {"front": hair_front, "back": hair_back, "side": hair_side}
    for piece, make in shapes.items():
        name, whole = "hair_" + piece, Surface(make(FEMALE), RIG, weigh)
        paint(whole.darken([]), 256, paint_hair("e2b98a", "8a4f3c"), path(name))
        cut(name, HAIR_CELLS[piece])
        cut("dyes/" + name, HAIR_CELLS[piece])
        levels = [whole, *(Surface(less, RIG, weigh) for less in coarser(make, FEMALE))]
        parts[name] = {"slot": "hair", "build": "both", "triangles": save(name, name, levels, RIG), "picture": name + ".png", "dye": f"dyes/{name}.png"}
        print(name, parts[name]["triangles"])
    return parts


def cut(name, cell):
    left, low, wide, high = cell
    image = bpy.data.images.load(path(name + ".png"))
    side = image.size[0]
    pixels = np.array(image.pixels).reshape(side, side, 4)[..., :3]
    save_picture(path(name), pixels[int(low * side):int((low + high) * side), int(left * side):int((left + wide) * side)])


def faces():
    """Everything that faces are made of. Men and women have their own shapes, and the same pictures."""
    parts, pictures = {}, lambda name: path("face/" + name)
    face.pictures(pictures)
    paint(Surface(face.head_skin(FEMALE, 0), RIG, weigh).darken([Surface(hair_short(FEMALE), RIG, weigh)]), 256, face.paint_skin, pictures("skin"), shadow="a88080")
    paint(Surface(face.beard(MALE, 0, "full"), RIG, weigh), 128, face.paint_beard, pictures("beard"))
    paint(Surface(face.earrings(FEMALE, 0, "drop"), RIG, weigh), 128, face.paint_earrings, pictures("earrings"))
    kinds = {"skin": (lambda build, detail, _: face.head_skin(build, detail), ["skin"]), "eyes": (face.eyes, face.EYES), "brows": (face.brows, face.BROWS),
        "mouth": (face.mouth, face.MOUTHS), "beard": (face.beard, face.BEARDS), "earrings": (face.earrings, ["drop"])}
    for build_name, build in (("female", FEMALE), ("male", MALE)):
        for kind, (make, styles) in kinds.items():
            for style in (style for style in styles if build is MALE or style not in face.FOR_MEN):
                name = f"{build_name}_{kind}" + (f"_{style}" if len(styles) > 1 else "")
                shapes = [make(build, detail, style) for detail in range(3)]
                levels = [face.surface(shape) for shape in (*shapes, in_crowds(shapes[-1]))]
                triangles = save("face/" + name, "skin", levels, RIG, second=face.from_front)
                parts["face/" + name] = {"slot": kind, "build": build_name, "triangles": triangles}
                print(name, triangles)
    return parts


def wear():
    parts = {}
    for name, (make, rig, brush, size) in WEAR.items():
        levels = made(make, rig)
        paint(levels[0].darken([]), size, brush, path(name))
        parts[name] = {"slot": "wear", "build": "both", "triangles": save(name, name, levels, rig), "picture": name + ".png", "dye": f"dyes/{name}.png"}
        print(name, parts[name]["triangles"])

    def flat(build, fine=True):
        return hair_short(build, fine, loose=False)

    below_hats = [Surface(shape, RIG, weigh) for shape in (flat(FEMALE), *coarser(flat, FEMALE))]
    parts["hair_short_a"] = {"slot": "hair", "build": "both", "triangles": save("hair_short_a", "hair_short", below_hats, RIG), "picture": "hair_short.png"}
    return parts


def sheet(name, side, pieces, rest, channels=3):
    """One picture out of others, by the squares (left, low, side) that they have in it."""
    whole = np.tile(np.array(rest, float), (side, side, 1))
    for piece, (left, low, share) in pieces:
        image = bpy.data.images.load(path(piece + ".png"))
        image.scale(int(side * share), int(side * share))
        x, y = int(side * left), int(side * low)
        whole[y:y + image.size[1], x:x + image.size[0]] = np.array(image.pixels).reshape(image.size[1], image.size[0], 4)[..., :channels]
    save_picture(path(name), whole)


def villager():
    """Somebody who never changes clothes: a body and a head, each of one mesh with its own pictures."""
    slots = OUTFITS["festival"]
    levels = []
    for shapes in zip(*((make(FEMALE), *coarser(make, FEMALE)) for make, *_ in slots.values())):
        levels.append(Whole([Surface(shape, RIG, weigh) for shape in shapes], [in_cell(CELLS[slot]) for slot in slots]))
    sheet("villager", 512, [(f"{slot}_festival", CELLS[slot]) for slot in slots], (1, 1, 1))
    print("villager", save("villager", "villager", levels, RIG))

    looks = ((lambda detail: face.head_skin(FEMALE, detail)), *(lambda detail, make=make, style=style: make(FEMALE, detail, style)
        for make, style in ((face.eyes, "soft"), (face.brows, "soft"), (face.mouth, "smile"))))
    shapes = [[look(detail) for look in looks] for detail in range(3)]
    heads = [Whole([face.surface(shape) for shape in level], [lambda _, uvs: uvs] * len(looks)) for level in (*shapes, [in_crowds(shape) for shape in shapes[-1]])]
    cells = {name: (*face.CELLS[name][:2], face.CELLS[name][2]) for name in ("skin", "eye", "mouth")}
    sheet("villager_head", 256, [("face/skin", cells["skin"]), ("face/eye_white", cells["eye"])], (1, 1, 1))
    sheet("villager_head_light", 256, [("face/iris", cells["eye"]), ("face/mouth", cells["mouth"])], (1, 1, 1, 1), 4)
    sheet("dyes/villager_head", 256, [("face/dyes/eye_clear", cells["eye"]), ("face/dyes/mouth", cells["mouth"])], (0, 0, 0))
    print("villager_head", save("villager_head", "villager_head", heads, RIG, second=face.from_front))


def skeleton(name, clips):
    glb = Glb()
    nodes = glb.skeleton(RIG, RIG.names, points=True)
    glb.skin(RIG, RIG.names, nodes)
    for clip in clips:
        glb.clip(clip, nodes)
    glb.save(path(name + ".glb"))
    return notes(clips)


def main():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    listed = {"skeleton": skeleton("skeleton", all_clips()), "resting": skeleton("resting", resting())}
    for name, (rig, make, brush, moves) in CREATURES.items():
        shape, moves = make(), moves()
        whole = Surface(shape, rig, bare(rig)).darken([])
        paint(whole, 512, brush, path(name))
        rough = [Surface(less, rig, bare(rig)) for less in (shape.thin(0.33, ("eye", "mouth")), from_afar(make))]
        print(name, save(name, name, [whole, *rough], rig, moves))
        listed[name] = notes(moves)
    for file, content in (("clips.json", listed), ("parts.json", wardrobe() | hair_pieces() | faces() | wear())):
        with open(os.path.join(FOLDER, file), "w") as out:
            rows = [f' "{key}": {json.dumps(value)}' if file == "parts.json" else f' "{key}": {{\n' + ",\n".join(f'  "{k}": {json.dumps(v)}' for k,
                v in value.items()) + "\n }"
                    for key, value in content.items()]
            out.write("{\n" + ",\n".join(rows) + "\n}\n")
    villager()


main()
