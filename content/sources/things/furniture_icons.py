"""Pictures of furniture for the editor of homes: blender -b --python furniture_icons.py"""
import math
import pathlib

import bpy
import numpy
from mathutils import Vector

# The importer of Blender 3.4 asks for a name that newer libraries have dropped.
numpy.bool = bool

HERE = pathlib.Path(__file__).resolve().parent
THINGS = HERE.parent.parent / "assets" / "things" / "furniture"
OUT = HERE.parent.parent / "assets" / "ui" / "furniture"
SIZE = 128


def material(name):
    made = bpy.data.materials.new(name)
    made.use_nodes = True
    nodes = made.node_tree.nodes
    colours = nodes.new("ShaderNodeVertexColor")
    surface = nodes["Principled BSDF"]
    surface.inputs["Roughness"].default_value = 0.85
    made.node_tree.links.new(colours.outputs["Color"], surface.inputs["Base Color"])
    if name == "glow":
        made.node_tree.links.new(colours.outputs["Color"], surface.inputs["Emission"])
        surface.inputs["Emission Strength"].default_value = 0.8
    return made


def light(yaw, pitch, energy, colour):
    data = bpy.data.lights.new("sun", "SUN")
    data.energy, data.color, data.angle = energy, colour, 0.3
    sun = bpy.data.objects.new("sun", data)
    sun.rotation_euler = (math.radians(pitch), 0, math.radians(yaw))
    bpy.context.collection.objects.link(sun)


def draw(path):
    bpy.ops.wm.read_factory_settings(use_empty=True)
    scene = bpy.context.scene
    bpy.ops.import_scene.gltf(filepath=str(path))
    body = None
    for thing in list(scene.objects):
        if thing.type == "MESH" and thing.name.endswith("_lod0"):
            body = thing
        elif thing.type == "MESH":
            bpy.data.objects.remove(thing)
    for slot in body.material_slots:
        slot.material = material(slot.material.name.split(".")[0])
    corners = [body.matrix_world @ Vector(corner) for corner in body.bound_box]
    middle = sum(corners, Vector()) / 8
    eye = Vector((0.62, -1, 0.62)).normalized()
    camera = bpy.data.objects.new("eye", bpy.data.cameras.new("eye"))
    scene.collection.objects.link(camera)
    camera.data.type = "ORTHO"
    camera.location = middle + eye * 10
    camera.rotation_euler = eye.to_track_quat("Z", "Y").to_euler()
    bpy.context.view_layer.update()
    seen = [camera.matrix_world.inverted() @ corner for corner in corners]
    camera.data.ortho_scale = 1.06 * max(2 * max(abs(point.x), abs(point.y)) for point in seen)
    scene.camera = camera
    light(35, 45, 3.2, (1, 0.93, 0.82))
    light(-70, 65, 1.1, (0.7, 0.8, 1))
    scene.world = bpy.data.worlds.new("sky")
    scene.world.use_nodes = True
    scene.world.node_tree.nodes["Background"].inputs[0].default_value = (0.55, 0.6, 0.7, 1)
    scene.render.engine = "CYCLES"
    scene.cycles.samples = 24
    scene.cycles.use_denoising = False
    scene.render.threads_mode, scene.render.threads = "FIXED", 2
    scene.render.film_transparent = True
    scene.view_settings.view_transform = "Standard"
    scene.render.resolution_x = scene.render.resolution_y = SIZE
    scene.render.filepath = str(OUT / f"{path.stem}.png")
    bpy.ops.render.render(write_still=True)


OUT.mkdir(exist_ok=True)
for path in sorted(THINGS.glob("*.glb")):
    draw(path)
