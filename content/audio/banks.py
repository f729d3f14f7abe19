"""Writes the banks: which event plays which files, how loud, and how far one hears them."""
import json

from synth import FOLDER

# Decibels over the hours of the day; both curves together are always equally loud.
BY_DAY = {"parameter": "time_of_day", "target": "gain", "points": [[5, -96], [5.3, -16], [6, -3], [6.7, 0], [19.3, 0], [20, -3], [20.7, -16], [21, -96]]}
BY_NIGHT = {"parameter": "time_of_day", "target": "gain", "points": [[5.3, 0], [6, -3], [6.7, -16], [7, -96], [19, -96], [19.3, -16], [20, -3], [20.7, 0]]}
# Birds fall silent in the rain.
DRY = {"parameter": "rain", "target": "gain", "points": [[0, 0], [0.4, -8], [0.8, -30], [1, -96]]}
WET = {"parameter": "rain", "target": "gain", "points": [[0, -96], [0.05, -34], [0.4, -10], [1, 0]]}
ON_HEIGHTS = {"parameter": "Player_Height", "target": "gain", "points": [[70, -96], [90, -18], [130, 0]]}

# How loud the player wants what others do. His own sounds are told a value of their own.
OTHERS = {"parameter": "P3_Volume", "target": "gain", "points": [[0, -96], [1, -40], [50, -12], [100, 0]]}
INDOORS = {"parameter": "time_of_day", "target": "lowPass", "points": [[0, 600]]}

GROUNDS = {"": "earth", "Grass": "grass", "Earth": "earth", "Stone": "stone", "Sand": "sand", "Wood": "wood", "Water": "water", "Snow": "snow"}
VOICES = {"": "female", "F03": "female", "M01": "male"}


def several(start):
    """All files of that name with a number behind it, or the one without."""
    found = sorted(path.relative_to(FOLDER).as_posix() for path in FOLDER.glob(start + "_[0-9].ogg")) or [start + ".ogg"]
    return {"random": found} if len(found) > 1 else {"file": found[0]}


class Bank:
    def __init__(self, name, **common):
        self.name, self.common, self.sounds, self.events = name, common, {}, {}

    def add(self, event, files, *also, name=None, **how):
        """An event with a sound of its own. `also` are further steps of the event."""
        name = name or event.split("_", 1)[-1]
        self.sounds[name] = {**self.common, **(several(files) if isinstance(files, str) else files), **how}
        self.events.setdefault(event, []).extend([*also, {"play": name}])

    def add_any(self, event, sounds):
        """An event that begins one of several sounds, never the same twice in a row."""
        self.events[event] = [{"random": sounds}]

    def write(self):
        rows = lambda entries: ",\n".join(f"    {json.dumps(key)}: {json.dumps(value)}" for key, value in entries.items())
        (FOLDER / f"{self.name}.sound.json").write_text(f'{{\n  "sounds": {{\n{rows(self.sounds)}\n  }},\n  "events": {{\n{rows(self.events)}\n  }}\n}}\n')


def interface():
    bank = Bank("Interface", bus="UI")
    for event, file in {"sys_general_click": "click", "sys_general_toggle": "toggle", "UI_Hover": "hover", "UI_Open": "open", "UI_Close": "close", "UI_Refuse": "refuse", "UI_Shutter": "shutter",
                        "UI_Item": "item", "UI_Message": "message", "UI_LevelUp": "level_up", "UI_QuestBegun": "quest_begun", "UI_QuestDone": "quest_done"}.items():
        bank.add(event, "interface/" + file, name=file, limit=3)
    return bank


def characters():
    bank = Bank("Characters", bus="SFX", range=25, curves=[OTHERS])
    # A switch chooses one file only, so every variant is a sound of its own.
    for what, part, count in (("Step", "", 5), ("Land", "_land", 3)):
        for i in range(1, count + 1):
            cases = {ground: f"steps/{file}{part}_{i}.ogg" for ground, file in GROUNDS.items()}
            bank.sounds[f"{what}_{i}"] = {**bank.common, "switch": "GroundMaterialSwitch", "cases": cases, "pitch": [-80, 80]}
        bank.add_any("Player_" + what, [f"{what}_{i}" for i in range(1, count + 1)])
    # Stone feet are heavy.
    for i in range(1, 4):
        bank.sounds[f"GolemStep_{i}"] = {**bank.sounds[f"Land_{i}"], "range": 40, "pitch": [-700, -500], "gain": 3}
    bank.add_any("Golem_Step", [f"GolemStep_{i}" for i in range(1, 4)])
    # Hoofs and claws are heard from farther away than shoes.
    for i in range(1, 6):
        bank.sounds[f"MountStep_{i}"] = {**bank.sounds[f"Step_{i}"], "range": 35, "pitch": [-450, -250], "gain": 2}
    bank.add_any("Mount_Step", [f"MountStep_{i}" for i in range(1, 6)])
    # Paws are light.
    for i in range(1, 6):
        bank.sounds[f"PawStep_{i}"] = {**bank.sounds[f"Step_{i}"], "range": 18, "pitch": [250, 450], "gain": -4}
    bank.add_any("Paw_Step", [f"PawStep_{i}" for i in range(1, 6)])
    for event, file in {"Cloth": "cloth", "Jump": "jump", "Saddle": "saddle", "Dash": "dash", "GliderOpen": "glider_open", "GliderClose": "glider_close", "Splash": "splash", "Swim": "swim"}.items():
        bank.add("Player_" + event, "moves/" + file, pitch=[-60, 60])
    # Only the player hears the wind round his own ears.
    bank.add("Player_Glide", {"switch": "PlayerSwitch", "cases": {"p1": "moves/glide_wind.ogg"}}, loop=True, range=0)
    for event, files in {"Surface": ["moves/surface_{}"], "Effort": [f"voices/{{}}_effort_{i}" for i in range(1, 5)], "Hurt": [f"voices/{{}}_hurt_{i}" for i in range(1, 4)], "Death": ["voices/{}_death"]}.items():
        for i, file in enumerate(files, 1):
            bank.add(f"Player_{event}" + (f"_{i}" if len(files) > 1 else ""), {"switch": "CharacterVocalSwitch", "cases": {voice: file.format(who) + ".ogg" for voice, who in VOICES.items()}}, pitch=[-50, 50], bus="SFX" if event == "Surface" else "Voice")
    bank.add_any("Player_Effort", [f"Effort_{i}" for i in range(1, 5)])
    bank.add_any("Player_Hurt", [f"Hurt_{i}" for i in range(1, 4)])
    for event, file in {"Swing": "swing", "Block": "block", "Bow": "bow", "ArrowHit": "arrow_hit", "Fire": "fire", "Ice": "ice", "Wind": "wind", "Heal": "heal"}.items():
        bank.add("Player_" + event, "fight/" + file, pitch=[-80, 80], range=35)
    bank.add("Player_Explosion", "fight/explosion", pitch=[-100, 50], range=70)
    bank.add("Player_Burst", "fight/burst", pitch=[-100, 100], range=45)
    for event in ("Cast", "Float", "Bite", "Strike", "Reel"):
        bank.add("Fish_" + event, "fishing/" + event.lower(), name="Fish" + event, range=35, **({"loop": True} if event == "Reel" else {"pitch": [-60, 60]}))
    for event, file in (("Hit", "blade"), ("HitBlunt", "blunt")):
        for i in range(1, 4):
            cases = {"": f"fight/hit_{file}_{i}.ogg", "Stone": f"fight/hit_stone_{min(i, 2)}.ogg", "Spirit": f"fight/hit_spirit_{min(i, 2)}.ogg"}
            bank.add(f"Player_{event}_{i}", {"switch": "PunchSwitch", "cases": cases}, pitch=[-80, 80], range=35)
    for creature in ("Troll", "Golem", "Wolf", "Fox", "Boar", "Wisp"):
        for what in ("Attack", "Hurt", "Death"):
            bank.add(f"{creature}_{what}", f"voices/{creature}_{what}".lower(), name=f"{creature}{what}", pitch=[-120, 120], range=45, bus="Voice")
        bank.add(f"{creature}_Hit", "fight/hit_blunt", name=f"{creature}Hit", pitch=[-120, 120], range=35)
    return bank


def world():
    bank = Bank("World", loop=True, stream=True)
    pieces = {"Theme": ["theme"], "Village": ["village"], "Meadow": ["meadow_day", "night"], "Forest": ["forest"], "Lake": ["lake"], "Home": ["home"]}
    # A fight has music of its own, which waits until there is one.
    fight = [{"play": "music_danger"}, {"play": "music_boss"}]
    for place, files in pieces.items():
        others = [{"stop": "music_" + file, "fade": 2500} for more in pieces.values() if more != files for file in more]
        for file in files:
            when = {"curves": [BY_NIGHT if file == "night" else BY_DAY]} if len(files) > 1 else {}
            # Away from the menu there is more to hear than music.
            how = {"limit": 1} if place == "Theme" else {"once": True, "rest": 60}
            bank.add("BGM_" + place, "music/" + file, *others, name="music_" + file, bus="Calm", **how, **when)
            others = []
        if place not in ("Theme", "Home"):
            bank.events["BGM_" + place] += fight
    for file in ("danger", "boss"):
        bank.sounds["music_" + file] = {**bank.common, "file": f"music/{file}.ogg", "bus": file.title(), "once": True}
    bank.add("BGM_Victory", "music/victory", name="music_victory", bus="BGM", loop=False, limit=1)
    # So far there is nothing but music.
    for event, step in {"PauseAll_BGM": "pause", "ResumeAll_BGM": "resume"}.items():
        bank.events[event] = [{step: sound} for sound in bank.sounds]
    air = lambda file, *when, **how: {"bus": "SFX", "loop": True, "stream": True, "file": f"ambience/{file}.ogg", **how, "curves": when}
    for place, when in {"meadow_day": [BY_DAY, DRY], "village": [BY_DAY, DRY], "forest": [BY_DAY, DRY], "lake": [DRY], "night": [BY_NIGHT, DRY], "rain": [WET], "high_wind": [ON_HEIGHTS]}.items():
        bank.sounds[place] = air(place, *when)
    bank.sounds["rain"]["gain"] = 3
    # Waves go on when the ducks are silent.
    bank.sounds["waves"] = air("shore", WET, gain=-5)
    for event, places in {"Meadow": ["meadow_day"], "Village": ["village"], "Forest": ["forest"], "Lake": ["lake", "waves"]}.items():
        bank.events["Amb_" + event] = [{"play": place} for place in (*places, "night", "rain", "high_wind")]
    # What comes through the walls.
    for place, when in {"village": BY_DAY, "night": BY_NIGHT}.items():
        bank.add("Amb_Rooms", air(place, when, INDOORS), name=place + "_outside")
    bank.add("Cut_Dusk", air("high_wind"), name="evening_wind")
    # These have a place in the land.
    for event, (file, reach) in {"Amb_Shore": ("shore", 35), "Amb_CampFire": ("camp_fire", 18)}.items():
        bank.add(event, "ambience/" + file, name=file, bus="SFX", range=reach)
    # One hears them all round the lake.
    for event, file in {"Firework_Rise": "firework_rise", "Firework_Burst": "firework_burst"}.items():
        bank.add(event, "ambience/" + file, name=file, bus="SFX", range=600, loop=False, stream=False, pitch=[-150, 100])
    return bank


def make():
    for bank in (interface(), characters(), world()):
        bank.write()
