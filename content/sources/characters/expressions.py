"""Writes the poses of faces into content/assets, and the lips of spoken lines: python3 expressions.py"""
import json
from pathlib import Path

ASSETS = Path(__file__).resolve().parents[2] / "assets"
FACES = ("as_f_emo_f200-00_", "as_m_emo_m100-00_")


def pair(bone, x, y, z, scale, turn=0):
    """A bone of the left side and its twin. Turned by degrees: up on the outside."""
    tracks = {}
    for side, way in (("L", -1), ("R", 1)):
        tracks[f"{side}_{bone}_J"] = {"position": [[0, round(way * x, 4), y, z]], "scale": [[0, 1, round(scale, 3), 1]], "angles": [[0, 0, 0, way * -turn]]}
    return tracks


def eyes(opened):
    shut = (1 - opened) / 0.95
    return pair("Eye", 0.04, round(0.092 - 0.01 * shut, 4), round(0.093 - 0.002 * max(shut, 0), 4), opened) | pair("Lid", 0.04, round(0.114 - 0.034 * shut, 4), 0.093 + 0.002 * max(shut, 0), 1 - 0.65 * shut)


def brows(y, x=0.04, turn=0):
    return pair("Brow", x, y, 0.093, 1, turn)


def mouth(corner, corner_scale, middle, middle_scale, width=1.0):
    tracks = pair("Mouth", *corner, corner_scale)
    tracks["Mouth_J"] = {"position": [[0, 0, middle, 0.099]], "scale": [[0, width, middle_scale, 1]]}
    return tracks


POSES = {
    "e_half_01": eyes(0.5), "e_smile_01": eyes(0.7), "e_narrow_01": eyes(0.74), "e_wide_01": eyes(1.14),
    "b_smile_01": brows(0.1355), "b_anger_01": brows(0.127, 0.037, -16), "b_surprise_01": brows(0.143, turn=4),
    "m_half_01": mouth((0.0165, 0.0276, 0.0948), 2, 0.0247, 4.5), "m_open_01": mouth((0.0165, 0.0276, 0.0948), 3, 0.0227, 8),
    "m_smile_01": mouth((0.0195, 0.0318, 0.0932), 1.8, 0.0232, 3.8), "m_anger_01": mouth((0.0175, 0.0235, 0.0945), 1.5, 0.0285, 1.6),
    "m_surprise_01": mouth((0.012, 0.0262, 0.0962), 3.2, 0.0225, 8.5, 0.8),
}

# By their content ids, and how long they are spoken.
LINES = {9101: ("Ah, there you are. Come closer, my eyes are not what they were.", 4.2)}
OPEN, HALF, SHUT = "aou", "eilrnstdkgyhcwfvjqxz", "mbp,. "


def lips(line, seconds):
    rows, step = [], seconds / len(line)
    for place, letter in enumerate(line.lower()):
        shape = 2 if letter in OPEN else 1 if letter in HALF else 0
        # No mouth is quicker than a tenth of a second.
        if not rows or shape != rows[-1][1] and place * step - rows[-1][0] >= 0.1:
            rows.append([round(place * step, 2), shape])
    return rows + [[seconds, 0]]


for face in FACES:
    for name, tracks in POSES.items():
        rows = ",\n".join(f'  "{bone}": {json.dumps(track)}' for bone, track in tracks.items())
        (ASSETS / f"{face}{name}.clip.json").write_text(f'{{ "tracks": {{\n{rows}\n}} }}\n')
(ASSETS / "bin/lipsync/en").mkdir(parents=True, exist_ok=True)
for name, (line, seconds) in LINES.items():
    (ASSETS / f"bin/lipsync/en/{name}.lips.json").write_text(json.dumps(lips(line, seconds)) + "\n")
