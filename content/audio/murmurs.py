"""Speech without words: what people of stories say, and how their lips move to it."""
import json

import numpy as np

from synth import FOLDER, RATE, dice, growl, save, throat

# How far the mouth is open, and what it lets through: (hertz, width, strength) ...
VOWELS = {
    "a": (2, ((760, 110, 1), (1250, 130, 0.7), (2600, 200, 0.3))),
    "e": (1, ((500, 90, 1), (1850, 140, 0.5), (2550, 200, 0.3))),
    "i": (1, ((300, 70, 1), (2250, 160, 0.4), (3000, 220, 0.3))),
    "o": (2, ((480, 80, 1), (860, 100, 0.7), (2450, 200, 0.15))),
    "u": (1, ((330, 70, 1), (750, 90, 0.6), (2300, 200, 0.1))),
}

# Pitch, size of the head, seconds of a syllable, how rough the voice is.
PEOPLE = {"elder": (104, 1, 0.2, 0.22), "gardener": (224, 1.17, 0.15, 0.08)}

# Who says it, and in which syllables. After a comma the voice goes on, after a full stop it begins anew; "!" lifts it.
LINES = {
    "dusk_elder_1": ("elder", "na solema ora, ti hano velu mera. ano sila."),
    "dusk_elder_2": ("elder", "emo ta, noru ila sena molu."),
    "dusk_gardener_1": ("gardener", "ela! ela! na tiro pase, sumi alo ne, sumi oru ta!"),
    "dusk_elder_3": ("elder", "sa. ulo mane ti vora ela no."),
}

LIPS = FOLDER.parent / "assets" / "bin" / "lipsync" / "en"


def parts(line, length):
    """Each syllable as (start, seconds, vowel, how far the sentence is, lifted), and how long all takes."""
    at, found = 0.08, []
    for sentence in line.replace("!", "!.").split("."):
        lifted = sentence.endswith("!")
        count = max(sum(letter in VOWELS for letter in sentence), 1)
        said = 0
        for letter in sentence:
            if letter in VOWELS:
                last = said == count - 1
                seconds = length * (1.5 if last else 1)
                found.append((at, seconds, letter, said / count, lifted))
                at += seconds
                said += 1
            elif letter in " ,":
                at += 0.03 if letter == " " else 0.22
        at += 0.35 if said else 0
    return found, at


def speak(name):
    who, line = LINES[name]
    pitch, size, length, rough = PEOPLE[who]
    r = dice(name)
    said, seconds = parts(line, length)
    n = round(seconds * RATE)
    melody, loud, mouth = np.full(n, float(pitch)), np.zeros(n), []
    for at, during, vowel, share, lifted in said:
        begin, count = round(at * RATE), round(during * RATE)
        high = pitch * (1.28 - 0.36 * share + (0.35 if lifted else 0)) * r.uniform(0.94, 1.08)
        melody[begin:begin + count] = np.linspace(high, high * (1.1 if lifted else 0.93), count)
        shape = np.interp(np.linspace(0, 1, count), (0, 0.22, 0.4, 0.8, 1), (0.12, 0.3, 1, 0.75, 0.1)) * r.uniform(0.75, 1)
        loud[begin:begin + count] = shape[:max(min(count, n - begin), 0)]
        mouth.append(((at + during * 0.5) / seconds, *((hertz * size, width, level) for hertz, width, level in VOWELS[vowel][1])))
    soft = np.hanning(1920) / np.hanning(1920).sum()
    melody = np.convolve(np.pad(melody, 960, "edge"), soft, "valid")[:n]
    save(f"English/{name}", throat(growl(melody, r, rough, 0.06), *mouth) * np.convolve(loud, soft, "same"), -19, long=True)
    shapes = []
    for at, during, vowel, _, _ in said:
        shapes += [[round(at, 2), 0], [round(at + during * 0.25, 2), VOWELS[vowel][0]], [round(at + during * 0.9, 2), 0]]
    LIPS.mkdir(parents=True, exist_ok=True)
    (LIPS / f"{name}.lips.json").write_text(json.dumps(shapes) + "\n")
