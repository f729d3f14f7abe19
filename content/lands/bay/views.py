"""Renders views of the bay as .jpg: blender -b --python views.py -- FOLDER [view ...]"""
import sys
from pathlib import Path
sys.dont_write_bytecode = True
HERE = Path(__file__).resolve().parent
sys.path[:0] = [str(HERE), str(HERE.parent / "world")]
import preview

preview.PLACE = HERE
preview.VIEWS = {
    "above": (40, 480, 210, 270, 230, 20, 62, "noon"), "arrival": (354, 232, 2.4, 300, 290, 24, 70, "noon"), "beach": (300, 290, 2.2, 200, 250, 22, 72, "noon"),
    "cabin": (240, 220, 2.4, 262, 196, 27, 66, "dusk"), "head": (380, 396, 2.4, 250, 240, 24, 72, "morning"),
}

if __name__ == "__main__":
    preview.main()
