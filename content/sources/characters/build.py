"""Makes all characters in ../../assets/characters again: blender -b --python build.py"""
import json
import os
import sys

import bpy

FOLDER = os.path.dirname(os.path.abspath(__file__))
ASSETS = os.path.join(FOLDER, "../../assets/characters")
sys.path.insert(0, FOLDER)
sys.dont_write_bytecode = True

from body import FEMALE, MALE, RIG, hair_long, hair_short, head, paint_hair, paint_head, weigh  # noqa: E402
from clothes import OUTFITS  # noqa: E402
from creatures import CREATURES, bare  # noqa: E402
from glb import Glb  # noqa: E402
from moves import all_clips  # noqa: E402
from paint import paint  # noqa: E402
from shape import Surface, from_afar  # noqa: E402

CELLS = {"top": (0, 0, 0.5), "bottom": (0.5, 0, 0.5), "gloves": (0.5, 0.5, 0.25), "shoes": (0.25, 0.5, 0.25)}    # in the picture of a whole body
HAIR = {"short": (hair_short, ("d09a62", "74433a")), "long": (hair_long, ("cfc9ea", "6c689c"))}


def path(name):
    return os.path.join(ASSETS, name)


def save(name, picture, levels, rig, clips=(), cell=None):
    """A skinned file; its meshes are called lod0, lod1 and lod2 and name only the bones that they need."""
    glb, bones = Glb(), sorted({bone for surface in levels for bone in surface.used()})
    names = [rig.names[bone] for bone in bones]
    nodes = glb.skeleton(rig, rig.names if clips else names, points=bool(clips))
    skin, material = glb.skin(rig, names, nodes), glb.material(picture, picture + ".png")
    for i, surface in enumerate(levels):
        glb.mesh(f"lod{i}", surface, bones, skin, material, cell)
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
        made = {"head": (head, paint_head, 512, "head")}
        if build is FEMALE:
            made |= {"hair_" + style: (make, paint_hair(*tones), 512, "hair") for style, (make, tones) in HAIR.items()}
        for outfit, pieces in OUTFITS.items():
            made |= {f"{slot}_{outfit}": (*piece, slot) for slot, piece in pieces.items()}
        whole = {name: Surface(make(build), RIG, weigh) for name, (make, *_) in made.items()}
        for name, (make, brush, size, slot) in made.items():
            if build is FEMALE:
                style = {"short": "traveller", "long": "festival", "head": "short"}.get(name.split("_")[-1], name.split("_")[-1])
                near = [s for n, s in whole.items() if n != name and (n == "head" or n.endswith(style)) and slot != "gloves"]
                paint(whole[name].darken(near), size, brush, path(name), shadow="a88080" if slot == "head" else "5a3f78")
            file = name if slot == "hair" else f"{build_name}_{name}"
            rough = [Surface(less, RIG, weigh) for less in (make(build, False), from_afar(make, build, False))]
            triangles = save(file, name, [whole[name], *rough], RIG, cell=CELLS.get(slot))
            parts[file] = {"slot": slot, "build": "both" if slot == "hair" else build_name, "triangles": triangles, "picture": name + ".png"}
            if os.path.exists(path(f"dyes/{name}.png")):
                parts[file]["dye"] = f"dyes/{name}.png"
            print(file, triangles)
    return parts


def main():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    clips = all_clips()
    glb = Glb()
    nodes = glb.skeleton(RIG, RIG.names, points=True)
    glb.skin(RIG, RIG.names, nodes)
    for clip in clips:
        glb.clip(clip, nodes)
    glb.save(path("skeleton.glb"))
    listed = {"skeleton": notes(clips)}
    for name, (rig, make, brush, moves) in CREATURES.items():
        shape, moves = make(), moves()
        whole = Surface(shape, rig, bare(rig)).darken([])
        paint(whole, 512, brush, path(name))
        rough = [Surface(less, rig, bare(rig)) for less in (shape.thin(0.33, ("eye", "mouth")), from_afar(make))]
        print(name, save(name, name, [whole, *rough], rig, moves))
        listed[name] = notes(moves)
    for file, content in (("clips.json", listed), ("parts.json", wardrobe())):
        with open(os.path.join(FOLDER, file), "w") as out:
            rows = [f' "{key}": {json.dumps(value)}' if file == "parts.json" else f' "{key}": {{\n' + ",\n".join(f'  "{k}": {json.dumps(v)}' for k,
                v in value.items()) + "\n }"
                    for key, value in content.items()]
            out.write("{\n" + ",\n".join(rows) + "\n}\n")


main()
