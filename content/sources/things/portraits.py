"""Pictures of mounts for the choice among them: blender -b --python portraits.py"""
import math
from pathlib import Path
import bpy
import numpy

numpy.bool = bool  # the importer of Blender 3.4 asks for it

ASSETS = Path(__file__).resolve().parents[2] / "assets"
SIDE, SAMPLES = 256, 48


def portrait(name, height):
    bpy.ops.wm.read_factory_settings(use_empty=True)
    bpy.ops.import_scene.gltf(filepath=str(ASSETS / f"characters/{name}.glb"))
    colours = bpy.data.images.load(str(ASSETS / f"characters/{name}.png"))
    for body in [o for o in bpy.data.objects if o.type == "MESH"]:
        if not body.name.startswith("lod0"):
            bpy.data.objects.remove(body)
            continue
        paint = bpy.data.materials.new(name)
        paint.use_nodes = True
        picture = paint.node_tree.nodes.new("ShaderNodeTexImage")
        picture.image = colours
        shader = paint.node_tree.nodes["Principled BSDF"]
        shader.inputs["Roughness"].default_value = 0.7
        paint.node_tree.links.new(picture.outputs["Color"], shader.inputs["Base Color"])
        body.data.materials.clear()
        body.data.materials.append(paint)
    scene = bpy.context.scene
    eye = bpy.data.objects.new("eye", bpy.data.cameras.new("eye"))
    scene.collection.objects.link(eye)
    scene.camera = eye
    eye.data.type, eye.data.ortho_scale = "ORTHO", height * 1.12
    turn = math.radians(-52)
    eye.location = (8 * math.sin(turn), -8 * math.cos(turn), height / 2 + 8 * math.tan(math.radians(7)))
    eye.rotation_euler = (math.radians(83), 0, turn)
    for angle, power in ((-20, 3.2), (130, 1.4)):
        sun = bpy.data.objects.new("sun", bpy.data.lights.new("sun", "SUN"))
        sun.data.energy, sun.data.angle = power, 0.3
        sun.rotation_euler = (math.radians(48), 0, math.radians(angle))
        scene.collection.objects.link(sun)
    scene.world = bpy.data.worlds.new("sky")
    scene.world.use_nodes = True
    scene.world.node_tree.nodes["Background"].inputs[0].default_value = (0.75, 0.82, 1, 1)
    scene.world.node_tree.nodes["Background"].inputs[1].default_value = 0.55
    scene.render.engine, scene.cycles.samples, scene.render.film_transparent = "CYCLES", SAMPLES, True
    scene.cycles.use_denoising = False
    scene.render.resolution_x = scene.render.resolution_y = SIDE
    scene.view_settings.view_transform = "Standard"
    scene.render.filepath = str(ASSETS / f"ui/mounts/{name}.png")
    bpy.ops.render.render(write_still=True)


portrait("stag", 2.05)
portrait("runner_bird", 1.8)
