"""Adds parts of clips to people.glb: a weapon is in the hand from the first frame of its clip, or hangs on the back after the last."""
import json
import struct
from pathlib import Path

FILE = Path(__file__).resolve().parents[2] / "assets/characters/people.glb"
CUTS = {"take_out": ("draw", 10, 28), "put_away": ("sheathe", 0, 18)}
SIZE = {"SCALAR": 4, "VEC3": 12, "VEC4": 16}

data = FILE.read_bytes()
length = struct.unpack_from("<I", data, 12)[0]
model, rest = json.loads(data[20:20 + length]), data[20 + length:]
accessors = model["accessors"]


def part(index, first, count):
    """The same numbers, fewer of them."""
    whole = dict(accessors[index])
    whole["byteOffset"] = whole.get("byteOffset", 0) + first * SIZE[whole["type"]]
    if "max" in whole:
        whole["max"] = [(count - 1) / 30]
    accessors.append(whole | {"count": count})
    return len(accessors) - 1


model["animations"] = [clip for clip in model["animations"] if clip["name"] not in CUTS]
for name, (source, first, last) in CUTS.items():
    clip = next(clip for clip in model["animations"] if clip["name"] == source)
    samplers = []
    for sampler in clip["samplers"]:
        # Bones at rest have only a first and a last frame.
        moves = accessors[sampler["input"]]["count"] > last
        count = last - first + 1 if moves else 1
        samplers.append(sampler | {"input": part(sampler["input"], 0, count), "output": part(sampler["output"], first if moves else 0, count)})
    model["animations"].append(clip | {"name": name, "samplers": samplers})

text = json.dumps(model, separators=(",", ":")).encode()
text += b" " * (-len(text) % 4)
FILE.write_bytes(struct.pack("<4sII", b"glTF", 2, 20 + len(text) + len(rest)) + struct.pack("<I4s", len(text), b"JSON") + text + rest)
