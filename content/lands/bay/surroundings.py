"""Takes what the glass floats of the bay mirror, as cubes: blender -b --python surroundings.py"""
import math, sys
from pathlib import Path
sys.dont_write_bytecode = True
HERE = Path(__file__).resolve().parent
sys.path[:0] = [str(HERE), str(HERE.parent / "world")]
import numpy as np
import bpy, common, land, preview
from mathutils import Matrix, Vector

SIDE = 64
# Where, as in placements.json, at which times of day, and the cabin's own light.
PLACES = {"beach": ((276, 22, 264.2), ("morning", "noon", "dusk", "night"), False), "cabin": ((262, 26.4, 196), ("dusk",), True)}
# To the right, left, top, bottom, front and back: where one looks, and what is up there.
FACES = [((1, 0, 0), (0, 0, 1)), ((-1, 0, 0), (0, 0, 1)), ((0, 0, 1), (0, -1, 0)), ((0, 0, -1), (0, 1, 0)), ((0, 1, 0), (0, 0, 1)), ((0, -1, 0), (0, 0, 1))]


def take(place, time, is_room):
    bpy.ops.wm.read_factory_settings(use_empty=True)
    scene, heights, (x, y, z) = bpy.context.scene, land.load(HERE), place
    t = preview.sky(time)
    preview.ground(heights, t, 4)
    preview.water(t)
    preview.props(t, place, False)
    if is_room:
        lamp = bpy.data.lights.new("lamp", "POINT")
        lamp.energy, lamp.color, lamp.shadow_soft_size = 60, (1, 0.48, 0.16), 0.2
        preview.link("lamp", lamp).location = (x, -z, y + 0.85)
    camera = bpy.data.cameras.new("eye")
    camera.angle, camera.clip_start, camera.clip_end = math.pi / 2, 0.05, 6000
    scene.camera = eye = preview.link("eye", camera)
    scene.render.engine = "CYCLES"
    scene.cycles.samples, scene.cycles.use_denoising, scene.cycles.max_bounces = 48, False, 4
    scene.render.resolution_x = scene.render.resolution_y = SIDE
    scene.view_settings.view_transform = "Standard"
    scene.render.image_settings.file_format = "PNG"
    scene.render.filepath = file = str(Path(bpy.app.tempdir) / "face.png")
    faces = []
    for look, up in FACES:
        look, up = Vector(look), Vector(up)
        eye.matrix_world = Matrix.Translation((x, -z, y)) @ Matrix((look.cross(up), up, -look)).transposed().to_4x4()
        bpy.ops.render.render(write_still=True)
        picture = bpy.data.images.load(file)
        picture.colorspace_settings.name = "Non-Color"
        pixels = np.empty(SIDE * SIDE * 4, np.float32)
        picture.pixels.foreach_get(pixels)
        faces.append(np.round(pixels.reshape(SIDE, SIDE, 4)[::-1, :, :3] * 255).astype(np.uint8))
        bpy.data.images.remove(picture)
    return np.concatenate(faces, 1)


preview.PLACE = HERE
for name, (place, times, is_room) in PLACES.items():
    for time in times:
        common.write_png(HERE / "mirrored" / f"{name}{'' if is_room else '_' + time}.png", take(place, time, is_room))
