"""Makes everything in this folder again, after that of ../world: blender -b --python make.py"""
import json, sys
from pathlib import Path
sys.dont_write_bytecode = True
HERE = Path(__file__).resolve().parent
sys.path[:0] = [str(HERE), str(HERE.parent / "world")]
import beach, coast, common, plants, props, sea, sky

# The times of the land behind, clearer and with more sea in the air.
COLOURS = {
    "morning": dict(zenith="#4a86c8", middle="#a4c8e4", horizon="#ffe2bc", glow="#ffcc96", fog="#c9d4e2", start=110, end=3200),
    "noon": dict(zenith="#2a78cc", middle="#70b4e4", horizon="#dcf0f6", fog="#bcdcec", start=180, end=4600, water="#3fa9b8", deep="#135a86"),
    "dusk": dict(zenith="#2c2f6c", middle="#8a5f98", horizon="#ffab78", glow="#ffb868", fog="#9c7ea4", start=90, end=3000),
    "night": dict(start=60, end=2400),
}
sea.make()
heights = coast.make()
places, placed = beach.make(heights)
sky.make(HERE, {name: sky.TIMES[name] | colours for name, colours in COLOURS.items()}, "../world/clouds.png")
listed = props.make(props=beach.PROPS, folder=HERE, first=200)
common.write_json(HERE / "props.json", {"props": listed})

below = common.HERE
sizes = json.loads((below / "props.json").read_text())["props"] | listed
counts = {name: plant["triangles"] for name, plant in json.loads((below / "plants.json").read_text())["plants"].items()}
values = plants.density(heights, places.weights, places.trail, places.thick, coast.WATER)
values[..., 3] = 0  # Reeds don't stand in salt water.
plants.write(HERE, plants.keep_off(values, placed["props"], sizes), counts, {"grass": plants.GREENS, "flowers": ["#808080", "#8c8080"], "undergrowth": ["#808080", "#748078"]}, "../world/plants/")
