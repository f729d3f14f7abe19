"""Makes the environments of all landscapes from their sky.json, and how colours change in the shade: python3 environment.py"""
import json, math, struct, zlib
from pathlib import Path

HERE = Path(__file__).resolve().parent
OUT = HERE.parent / "assets" / "environment"

# Which of the four times is shown at which hour of the sun's course. It rises at 6 and sets at 18; then its light becomes the moon's.
HOURS = [(0, "night"), (4.6, "night"), (7.4, "morning"), (10, "noon"), (14, "noon"), (16.5, "dusk"), (17.9, "dusk"), (19.6, "night"), (24, "night")]
# When lanterns shine.
LIT = {"startTime": 16.8, "endTime": 6.6, "fadeTime": 0.5}
SUN = [(0, "night", 1), (4.6, "night", 1), (5.9, "night", 0.05), (6.1, "morning", 0.05), (7.4, "morning", 1), (10, "noon", 1), (14, "noon", 1), (16.5, "dusk", 1),
       (17.9, "dusk", 0.1), (18.1, "night", 0.05), (19.6, "night", 1), (24, "night", 1)]
# The hours of the sun's course at which the four times look best. It stands low for long.
BEST = [("morning", 7.4), ("noon", 12.2), ("dusk", 16.5)]
SUNSET = (20, 18)


# How brightly the glass of windows and lanterns shines. By day it is dark.
GLOW = [(0, 2.2), (4.6, 2.2), (6.6, 1), (7.4, 0.04), (15.8, 0.04), (16.5, 1.3), (17.9, 1.3), (19.6, 2.2), (24, 2.2)]

# What all lanterns and fires can be told to do: seconds, and shares of their usual brightness and reach.
CHANGES = {"dim": (5, 0.35, 0.8), "bright": (3, 1.5, 1.15), "usual": (3, 1, 1)}

# How much brighter people are than the land, in the sun's light and in that of the sky.
PEOPLE = {"morning": (1.05, 1.2), "noon": (1, 1.15), "dusk": (1.05, 1.25), "night": (1.5, 2.9)}
# By night what the moon leaves in the shade is warm, as if a lantern were near.
NIGHT_WARMTH = (1.5, 1, 0.55)
TOON = 0.35

# What each land tells all shaders: here and there grass has another colour, and light from below reaches what lies in the shade.
GRASS = {"GrassColorB": [0.5, 0.6, 0.22, 1], "WorldColorMask": "lands/world/clouds", "WorldColorMask_ContrastA": 1.5, "WorldColorMask_ScaleA": 0.9, "WorldColorMask_Tessellation_Far": 23000, "WorldColorMask_Tessellation_Near": 6100}
SHADE = {"minMobileEnvColor": [0.01, 0.012, 0.02, 1], "envShadowColor": [0.93, 0.97, 1.06, 1], "targetEmissionStrength": 0.7}
SURFACES = {
    "world": GRASS | {"globalParameters_": SHADE | {"shadowColor": [0.015, 0.03, 0.07, 1]}},
    "pass": GRASS | {"globalParameters_": SHADE | {"shadowColor": [0.02, 0.03, 0.07, 1]}},
    "bay": GRASS | {"globalParameters_": SHADE | {"shadowColor": [0.05, 0.045, 0.05, 1]}, "EnableTerrainSide": True, "TerrainSideColor": "lands/world/textures/rock", "TerrainSideNearTilling": 2400, "TerrainSideFarTilling": 7000,
                    "TerrainSideFarCrossDistance": 9000},
}
# Lands above the clouds, and how high those reach.
ABOVE = {"pass": (512, 126, 512)}

# Whose windows throw light on the ground at night: how far from the middle the front and the sides stand.
HOUSES = {"house_small": (3.2, 2.7), "house_tall": (3.4, 2.8), "house_long": (5.25, 3.1)}

# What the shade of the finest pictures leans to by the hour of the sun's course: below which brightness, hue, richness.
TINTS = [(0, 0.03, 0.63, 0.35), (5, 0.03, 0.63, 0.35), (7.4, 0.1, 0.68, 0.3), (10, 0.14, 0.62, 0.32), (14, 0.14, 0.62, 0.32), (16.5, 0.12, 0.74, 0.34), (17.9, 0.08, 0.72, 0.34), (19.6, 0.03, 0.63, 0.35), (24, 0.03, 0.63, 0.35)]

# Density of the mist by the hour of the sun's course.
MIST = [(0, 0.012), (4.6, 0.02), (7.4, 0.03), (10, 0.006), (14, 0.004), (16.5, 0.008), (19.6, 0.012), (24, 0.012)]


def between(a, b, share):
    return [round(x + (y - x) * share, 4) for x, y in zip(a, b)]


def linear(colour, strength=1.0):
    parts = [int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)]
    return [round(strength * (c / 12.92 if c <= 0.04045 else ((c + 0.055) / 1.055) ** 2.4), 4) for c in parts] + [1]


def on_skin(colour):
    """As bright, but nearly without the blue of the sky, in which skin would turn grey."""
    gray = 0.3 * colour[0] + 0.59 * colour[1] + 0.11 * colour[2]
    return between([1.06 * gray, gray, 0.97 * gray, 1], colour, 0.35)


def around_people(name, time):
    """The light that reaches them from everywhere."""
    colour = on_skin(between(linear(time["ambient"]["above"]), linear(time["ambient"]["below"], 0.6), 0.4))
    return [round(c * warm, 4) for c, warm in zip(colour, NIGHT_WARMTH)] + [1] if name == "night" else colour


def curve(points):
    """Straight lines."""
    slopes = [(b[1] - a[1]) / (b[0] - a[0]) for a, b in zip(points, points[1:])]
    return [[t, round(v, 5), round(slopes[max(i - 1, 0)], 5), round(slopes[min(i, len(slopes) - 1)], 5)] for i, (t, v) in enumerate(points)]


def always(value):
    return curve([(0, value), (24, value)])


def lamps(land):
    """The lights of all lanterns, then those of watch towers and of fires."""
    depth = json.loads((land / "land.json").read_text())["size"][1]
    props = json.loads((land / "placements.json").read_text())["props"]
    kinds = json.loads((HERE / "world" / "props.json").read_text())["props"]
    result = []
    for name in ("lantern", "watch_tower", "camp_fire"):
        places = []
        px, py, pz = kinds[name]["light"]["position"]
        for x, y, z, yaw, scale in props.get(name, []):
            sine, cosine = scale * math.sin(math.radians(yaw)), scale * math.cos(math.radians(yaw))
            places.append([round(x + px * cosine + pz * sine, 2), round(y + py * scale, 2), round(depth - (z - px * sine + pz * cosine), 2)])
        result.append(places)
    return result


def windows(land):
    """Where light falls out of houses, and which way it looks."""
    depth = json.loads((land / "land.json").read_text())["size"][1]
    props = json.loads((land / "placements.json").read_text())["props"]
    result = []
    for name, (front, side) in HOUSES.items():
        for x, y, z, yaw, scale in props.get(name, []):
            for turn, wall in ((0, front), (90, side), (-90, side)):
                way = math.radians(yaw + turn)
                result.append(([round(x + wall * scale * math.sin(way), 2), round(y + 2 * scale, 2), round(depth - z - wall * scale * math.cos(way), 2)], 180 - yaw - turn))
    return result


def changes(colour, brightness, reach, down=0):
    """How one light changes."""
    return json.dumps({name: {"AniDuration": seconds, "TargetColor": colour, "TargetIntensity": round(brightness * bright, 2), "TargetRange": round(reach * far, 2), "TargetDir": [down, 0, 0]}
                       for name, (seconds, bright, far) in CHANGES.items()})


def environment(land):
    times = json.loads((land / "sky.json").read_text())["times"]
    number = lambda of: curve([(hour, of(times[time])) for hour, time in HOURS])
    colour = lambda of, at=HOURS: {"keys": [{"colour": of(times[key[1]]), "time": round(key[0] / 24, 5)} for key in at]}
    sky = lambda name: colour(lambda time: linear(time["sky"][name]))
    weather = {
        "time": 19, "lightGroupActiveEvents": [LIT],
        "timeMap": curve([(0, 0), *((times[time]["hour"], hour) for time, hour in BEST), SUNSET, (24, 24)]),
        "DaytimeLut3D": "render/grade_day", "EveningLut3D": "render/grade_evening", "NightLut3D": "render/grade_night",
        "DaytimeLut2D": "render/grade_fine_day", "EveningLut2D": "render/grade_fine_evening", "NightLut2D": "render/grade_fine_night",
        "sunIntensity": curve([(hour, times[time]["sun"]["strength"] / math.pi * share) for hour, time, share in SUN]),
        "sunShadowStrength": always(1),
        "lightColor": colour(lambda time: linear(time["sun"]["colour"]), SUN),
        "emissionColor": {"keys": [{"colour": [glow] * 3 + [1], "time": round(hour / 24, 5)} for hour, glow in GLOW]},
        "skyColor": colour(lambda time: linear(time["ambient"]["above"], time["ambient"]["strength"])),
        "skyIntensity": always(1),
        "reflectionFallbackColor": colour(lambda time: linear(time["ambient"]["below"], time["ambient"]["strength"] * 0.6)),
        "mobileDistanceFogColor": colour(lambda time: linear(time["fog"]["colour"])),
        "mobileDistanceFogStart": number(lambda time: time["fog"]["start"]),
        "mobileDistanceExp": number(lambda time: 1.7 / (time["fog"]["end"] - time["fog"]["start"])),
        # Over the finished scene the same haze lies, and mist in the valleys that is thickest in the morning. Heights and starts are in hundredths of metres.
        "fogDistanceStart": number(lambda time: time["fog"]["start"]), "fogDistanceRange": number(lambda time: time["fog"]["end"] - time["fog"]["start"]),
        "fogDistanceDensity": always(1), "fogDistanceGradient": always(1.7),
        "fogDistanceInscatteringColor": colour(lambda time: linear(time["fog"]["colour"])),
        "fogDensity": curve(MIST), "fogHeightFallOff": always(0.9), "fogHeight": always(2400), "fogMaxOpacity": always(0.55),
        "startDistance": always(2500), "fogInscatteringColor": colour(lambda time: between(linear(time["fog"]["colour"]), linear(time["sky"]["horizon"]), 0.4)),
        "directionalInscatteringExponent": always(10), "directionalInscatteringStartDistance": always(8000),
        "directionalInscatteringColor": colour(lambda time: linear(time["sky"]["glow"], 0.25 * (1 - time["stars"]))),
        # Clouds' shadows: metres a second, metres of the picture of clouds, strength, softness of the edges.
        "cloudShadowSpeedX": always(4), "cloudShadowSpeedY": always(1.5), "cloudShadowScale": always(420), "cloudShadowContrast": always(0.14),
        # Their edges waver, and from afar they are lost in the haze.
        "cloudShadowNoiseSpeedX": always(2), "cloudShadowNoiseSpeedY": always(3), "cloudShadowNoiseStrength": always(0.012), "cloudShadowNoiseScale": always(23),
        "cloudShadowBlendContrast": always(2), "cloudShadowBlendDistance": always(1800),
        "cloudShadowIntensity": curve([(0, 0.2), (6, 0.2), (9, 0.45), (15, 0.45), (17.5, 0.2), (24, 0.2)]),
        # Light along the edges of people.
        "envRimColor": colour(lambda time: between([1, 1, 1, 1], linear(time["sky"]["glow"]), 0.5)),
        # The upper edge of the picture takes some of the zenith's colour, the lower some of the ground's.
        "vignetteTopFrontColor": colour(lambda time: linear(time["sky"]["zenith"], 0.35)[:3] + [0.35]), "vignetteTopBackColor": colour(lambda time: linear(time["sky"]["zenith"], 0.25)[:3] + [0.4]),
        "vignetteBottomFrontColor": colour(lambda time: linear(time["ambient"]["below"], 0.1)[:3] + [0.3]), "vignetteBottomBackColor": colour(lambda time: linear(time["ambient"]["below"], 0.1)[:3] + [0.3]),
        "vignetteTopRangeStart": always(0.3), "vignetteTopRangeEnd": always(0.4), "vignetteBottomRangeStart": always(0.3), "vignetteBottomRangeEnd": always(0.3),
        "vignetteTopCrossParam": always(1.6), "vignetteBottomCrossParam": always(1.6), "vignetteTopRotateSensitivity": always(1), "vignetteBottomRotateSensitivity": always(1),
        "ZenithColor": sky("zenith"), "SkyColor": sky("middle"), "HorizonColorMiddle": sky("horizon"), "SunSideColorInside": sky("glow"),
        "CloudColorFront": colour(lambda time: linear(time["clouds"]["colour"])), "CloudColorShadow": colour(lambda time: linear(time["clouds"]["shade"])),
        "HorizonColorLow": colour(lambda time: linear(time["water"]["shallow"])), "SkyBottom": colour(lambda time: linear(time["water"]["deep"])),
        # Half of these leaves water as it is.
        "waterSpecularAttenuation": always(0.5), "oceanSpecularAttenuation": always(0.5), "oceanSpecularGlossness": always(0.4),
        "quadPC_oceanFoamColor": colour(lambda time: between([1, 1, 1, 1], linear(time["sun"]["colour"]), 0.3)), "quadPC_FogColor": colour(lambda time: between([1, 1, 1, 1], linear(time["sky"]["glow"]), 0.25)),
        "plantShadowColor": colour(lambda time: linear(time["ambient"]["above"], 0.06 * time["ambient"]["strength"])),
        "mobileSkyFogDensity": always(0.35), "mobileSkyFogExp": always(9),
        "parallaxFogLightColor": colour(lambda time: linear(time["clouds"]["colour"])[:3] + [0.9]), "parallaxFogDarkColor": colour(lambda time: linear(time["clouds"]["shade"])),
        "stageSahdowThreshold": curve([(hour, dark) for hour, dark, *_ in TINTS]), "stageShadowDistance": always(90), "stageShadowNearWeight": always(0.45), "stageShadowFarWeight": always(0.6),
        **{name: {"keys": [{"colour": [hue, rich, 1.05, 1], "time": round(hour / 24, 5)} for hour, _, hue, rich in TINTS]} for name in ("stageShadowNearColorHSV", "stageShadowFarColorHSV")},
        "DaytimeNight": number(lambda time: time["stars"]),
        "creatureSunLightColor": colour(lambda time: linear(time["sun"]["colour"]), SUN),
        "creatureSunlightColorIntensity": curve([(hour, PEOPLE[time][0] * times[time]["sun"]["strength"] / math.pi * share / TOON) for hour, time, share in SUN]),
        "creatureSunlight_ToonIntensityScale": always(TOON), "creatureSunlight_ToonSaturationScale": always(0.9), "creatureSunlight_LowLightIntensity": always(0.3),
        "creatureSkyLightColor": {"keys": [{"colour": around_people(time, times[time]), "time": round(hour / 24, 5)} for hour, time in HOURS]},
        "creatureSkylightColorIntensity": curve([(hour, PEOPLE[time][1] * times[time]["ambient"]["strength"] / TOON) for hour, time in HOURS]),
        "creatureSkylight_ToonIntensityScale": always(TOON), "creatureSkylight_ToonSaturationScale": always(1), "creatureSkyight_LowLightIntensity": always(0.75),
        "creaturePointlightColorIntensity": curve([(hour, 1.7 if time == "night" else 1) for hour, time in HOURS]),
    }
    lit = windows(land)
    if lit:
        weather["lightGroupActiveEventsPC"] = [LIT]
    if land.name == "pass":
        omen(weather)
    if land.name == "world":
        evening(weather)
    posts, towers, fires = lamps(land)
    lanterns = posts + towers
    # Lanterns shine down, into the faces of those who stand near, and a little round themselves into the air; fires light all that is near.
    # In a tower the floor, so close to the lamp, would lie in its own shadow.
    lights = ",\n      ".join(f"""{{ "name": "lamp{i}", "position": {place}, "angles": [90, 0, 0], "components": {{
        "Light": {{ "type_": "Spot", "color_": "#FFB45A", "intensity_": 2.2, "range_": 12, "spotAngle_": 164, "innerSpotAngle_": 140, "shadowNearPlane_": 0.5 }}, "MultiLight": {{ "isCastShadow": {json.dumps(i < len(posts))}, "maxDistance": 400 }},
        "LightEffectData": {{ "LightParams": {changes("#FFB45A", 2.2, 12, 90)} }} }} }},
      {{ "name": "glow{i}", "position": {place}, "components": {{ "Light": {{ "type_": "Point", "color_": "#FFB45A", "intensity_": 2.2, "range_": 4 }},
        "MeshFilter": {{ "sharedMesh_": "environment/ball" }}, "MeshRenderer": {{ "sharedMaterials_": ["environment/glow"], "shadows_": "Off" }}, "VolumeLightObject": {{ "MaxDistance": 60 }},
        "LightEffectData": {{ "LightParams": {changes("#FFB45A", 2.2, 4)} }} }} }}"""
                             for i, place in enumerate(lanterns))
    # They burn by day, too, and whoever comes near hears them.
    burning = ",".join(f"""
      {{ "name": "fire{i}", "position": {place}, "components": {{
        "Light": {{ "type_": "Point", "color_": "#FF9A48", "intensity_": 3.4, "range_": 11 }}, "MultiLight": {{ "maxDistance": 400 }},
        "LightEffectData": {{ "LightParams": {changes("#FF9A48", 3.4, 11)} }} }} }},
      {{ "name": "crackling{i}", "layer": "LogicTrigger", "position": {place}, "components": {{ "SphereColliderProxy": {{ "radius_": 20, "isTrigger_": true }}, "ZAdareTriggerBride": {{}}, "TriggerEnter": {{}}, "TriggerExit": {{}},
        "AmbientEmitter": {{ "Event": {{ "Name": "Amb_CampFire" }} }} }} }}""" for i, place in enumerate(fires))
    burning = f""",
    {{ "name": "fires", "children": [{burning} ] }}""" if fires else ""
    warm = ",\n      ".join(f"""{{ "name": "window{i}", "position": {place}, "angles": [45, {yaw}, 0], "components": {{
        "Light": {{ "type_": "Spot", "color_": "#FFB868", "intensity_": 5, "range_": 9, "spotAngle_": 140, "innerSpotAngle_": 90 }}, "MultiLight": {{ "maxDistance": 160 }} }} }}"""
                           for i, (place, yaw) in enumerate(lit))
    inside = finer = ""
    if lit:
        inside = f""",
    {{ "name": "windows", "children": [
      {warm} ] }}"""
        finer = f""",
      "lightingGroupsPC_": {json.dumps([{"LightRoot": "#windows", "MultiLights": [f"#window{i}" for i in range(len(lit))]}])}"""
    shining = [f"#lamp{i}" for i in range(len(lanterns))]
    group = json.dumps([{"LightRoot": "#lamps", "MultiLights": shining}])
    together = json.dumps({name: {"Lights": shining + [f"#fire{i}" for i in range(len(fires))] + [f"#glow{i}" for i in range(len(lanterns))]} for name in CHANGES})
    fields = ",\n      ".join(f"{json.dumps(name)}: {json.dumps(value)}" for name, value in weather.items())
    above, fog, clouds = ABOVE.get(land.name), "", ""
    if above:
        fog = ' "parallaxFogMat": "environment/cloud_sea", "parallaxFogRenderers": ["#clouds below"],'
        clouds = f"""
    {{ "name": "clouds below", "layer": "FarView", "position": {list(above)}, "scale": [3000, 1, 3000], "components": {{ "MeshFilter": {{ "sharedMesh_": "effect/plane" }}, "MeshRenderer": {{ "sharedMaterials_": ["environment/cloud_sea"], "shadows_": "Off" }} }} }},"""
    # Grass that stands between the eye and the player is left out.
    surfaces = json.dumps({"snakeRange_": 1.1, "grassCutParams_": [2.5, 3.5, 0, 0]} | SURFACES.get(land.name, {}))
    text = f"""{{ "name": "environment",
  "components": {{
    "Volume": {{ "sharedProfile_": "environment/profile", "priority_": -1 }},
    "FarshoreEnvTimeOfDay": {{ "LimitLightAngle": false, "Latitude": 32, "CreatureLatitude": 32 }},
    "FarshoreEnvMgr": {{ "controlVolumn": "#environment", "timeOfDay": "#environment", "globalParams": "#environment", "skyboxMat": "environment/sky", "mainLight": "#sun",{fog}
      "lightingGroups_": {group}{finer} }},
    "FarshoreEnvWeatherCom": {{
      {fields} }},
    "FarshoreEnvRecordCom": {{ "envRecordData": ["environment/clear", "environment/rain", "environment/omen"], "enableDayAndNightCorss_": true, "dayAndNightEnvVolumn_": "#weather" }},
    "FarshoreEnvPostCom": {{}},
    "CreatureGlobalIllumination": {{}},
    "FarshoreEnvInterface": {{}},
    "FarshoreCloudShadow": {{ "m_CloudShadowSettings": {{ "cloudShadowTex": "lands/world/clouds" }} }},
    "ZGlobalParamsMono": {surfaces},
    "ZEnvTimeExt": {{}} }},
  "children": [{clouds}
    {{ "name": "sun", "components": {{ "Light": {{ "type_": "Directional", "shadows_": "Soft" }}, "LensFlareSource": {{ "data": "environment/sun_flare" }} }} }},
    {{ "name": "sky", "components": {{ "MeshFilter": {{ "sharedMesh_": "environment/dome" }}, "ZEnvSkyboxExt": {{}} }} }},
    {{ "name": "wind", "angles": [0, 249, 0], "components": {{ "ZWindManager": {{}}, "WindManager": {{ "windIntensity": 0.12, "lockFrequency": true, "windCurveIntensity": 1, "step": 0.0625,
      "windIntensityCurve": [[0, 0.5], [0.2, 1.3], [0.45, 0.7], [0.6, 1.1], [1, 0.5]] }} }} }},
    {{ "name": "weather", "components": {{ "Volume": {{ "priority_": 1, "weight_": 0, "sharedProfile_": "environment/weather" }} }} }},
    {{ "name": "lamps", "components": {{ "Volume": {{ "sharedProfile_": "environment/streaks" }}, "LightAnimEventMgr": {{ "LightAnims": {together} }} }}, "children": [
      {lights} ] }}{inside}{burning} ] }}
"""
    (OUT / f"{land.name}.tmplet.json").write_text(text)


def at(value, hour):
    """What a curve or a run of colours has at an hour of the sun's course."""
    keys = [(key["time"] * 24, key["colour"]) for key in value["keys"]] if isinstance(value, dict) else [(time, [number]) for time, number, *_ in value]
    after = next((i for i, key in enumerate(keys) if key[0] > hour), len(keys) - 1)
    (start, a), (end, b) = keys[max(after - 1, 0)], keys[after]
    found = [x if x == y else round(x + (y - x) * (hour - start) / (end - start), 5) for x, y in zip(a, b)]
    return found if isinstance(value, dict) else found[0]


def whole(name, weather, hour, changes):
    """The light, air and sky of a land at an hour of the sun's course, as one weather with changes."""
    names = {"emissionColor": "emissionInt", "envRimColor": "weatherRimColor"}
    record = {names.get(field, field): at(value, hour)[:3] if field.endswith("HSV") else at(value, hour) for field, value in weather.items()
              if isinstance(value, dict) or isinstance(value, list) and field not in ("timeMap", "lightGroupActiveEvents", "lightGroupActiveEventsPC")}
    rows = ",\n  ".join(f"{json.dumps(field)}: {json.dumps(value)}" for field, value in (record | {"isWhole": True} | changes).items())
    (OUT / f"{name}.asset.json").write_text(f'// Made by lands/environment.py.\n{{ "class": "FarshoreEnvRecordConfig",\n  {rows} }}\n')


def omen(weather):
    """Night under a ring and a sky that burns at the horizon."""
    whole("omen", weather, 0, {
        "CrossTime": 5, "RingOpacity": 1, "RingBrightness": 0.75, "CloudHOpacity": 0.85, "WindSpeed_CloudZ": 2.5,
        "ZenithColor": linear("#140a2c"), "SkyColor": linear("#3a1850"), "HorizonColorMiddle": linear("#a8405a"), "SunSideColorInside": linear("#ff8a70"),
        "CloudColorFront": linear("#d06a80"), "CloudColorShadow": linear("#2a1238"), "SkyBottom": linear("#1a0c30"), "HorizonColorLow": linear("#5a2a58"),
        "mobileDistanceFogColor": linear("#54284e"), "fogDistanceInscatteringColor": linear("#54284e"), "fogInscatteringColor": linear("#6a3050"),
        "lightColor": linear("#ffb0b8"), "skyColor": linear("#7a5a9c", 0.95), "directionalInscatteringColor": linear("#ff6a5e", 0.5),
        "EnableLoopData": True, "LoopData": {"WindIntensityOffset": [[0, 0.2], [4, 0.45], [9, 0.2]]},
    })


def evening(weather):
    """The evening in which a story begins: clouds come up, lit from below by the last light."""
    whole("evening", weather, 17.4, {
        "CloudHOpacity": 0.7, "WindSpeed_CloudZ": 6,
        "CloudColorFront": linear("#eca48c"), "CloudColorShadow": linear("#5d5090"),
    })


def save(name, points, corners):
    """A mesh of triangles round the origin, from where its surface looks away."""
    normals = [[c / math.hypot(*point) for c in point] for point in points]
    data = b"".join(struct.pack("<3f", *row) for row in points + normals) + struct.pack(f"<{len(corners)}H", *corners)
    data += b"\0" * (-len(data) % 4)
    ends = [[f(point[i] for point in points) for i in range(3)] for f in (min, max)]
    head = json.dumps({
        "asset": {"version": "2.0"}, "buffers": [{"byteLength": len(data)}],
        "bufferViews": [{"buffer": 0, "byteOffset": 12 * len(points) * i, "byteLength": 12 * len(points) if i < 2 else 2 * len(corners)} for i in range(3)],
        "accessors": [{"bufferView": 0, "componentType": 5126, "count": len(points), "type": "VEC3", "min": ends[0], "max": ends[1]},
                      {"bufferView": 1, "componentType": 5126, "count": len(points), "type": "VEC3"}, {"bufferView": 2, "componentType": 5123, "count": len(corners), "type": "SCALAR"}],
        "meshes": [{"name": name, "primitives": [{"attributes": {"POSITION": 0, "NORMAL": 1}, "indices": 2}]}],
        "nodes": [{"mesh": 0}], "scenes": [{"nodes": [0]}], "scene": 0}).encode()
    head += b" " * (-len(head) % 4)
    (OUT / f"{name}.glb").write_bytes(struct.pack("<4sII", b"glTF", 2, 28 + len(head) + len(data)) + struct.pack("<I4s", len(head), b"JSON") + head
                                      + struct.pack("<I4s", len(data), b"BIN\0") + data)


def ball(name, around, rows, lowest, radius, outward):
    """From the lowest angle above the horizon to the zenith. Its faces look outward or inward."""
    points, corners = [], []
    for row in range(rows + 1):
        up = math.radians(lowest + (90 - lowest) * row / rows)
        for i in range(around + 1):
            turn = 2 * math.pi * i / around
            points.append((radius * math.sin(turn) * math.cos(up), radius * math.sin(up), radius * math.cos(turn) * math.cos(up)))
    for row in range(rows):
        for i in range(around):
            a = row * (around + 1) + i
            b = a + around + 1
            corners += [a, a + 1, b, b, a + 1, b + 1] if outward else [a, b, a + 1, a + 1, b, b + 1]
    save(name, points, corners)


def table(name, change, size=16):
    """A table of colours: squares of red and green in a row, one for each blue. Values are those of a screen."""
    steps = [i / (size - 1) for i in range(size)]
    clip = lambda value: min(max(round(255 * value), 0), 255)
    rows = b"".join(b"\0" + bytes(clip(c) for blue in steps for red in steps for c in change(red, green, blue)) for green in reversed(steps))
    chunk = lambda name, data: struct.pack(">I", len(data)) + name + data + struct.pack(">I", zlib.crc32(name + data))
    head = struct.pack(">2I5B", size * size, size, 8, 2, 0, 0, 0)
    (OUT.parent / "render" / f"{name}.png").write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", head) + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))


def shade(red, green, blue):
    """Colours of characters in the shade: a little darker, richer and towards violet."""
    gray = 0.3 * red + 0.59 * green + 0.11 * blue
    return [min(max(gray + 1.15 * (value - gray), 0), 1) * tint for value, tint in ((red, 0.98), (green, 0.93), (blue, 1.02))]


def grade(contrast, colour, dark, bright):
    """Deeper darks and richer colours; darks and brights lean towards a tint each."""
    def change(*c):
        gray = 0.3 * c[0] + 0.59 * c[1] + 0.11 * c[2]
        curved = lambda v: v + contrast * (v * v * (3 - 2 * v) - v)
        return [curved(min(max(gray + (v - gray) * colour, 0), 1)) * (a + (b - a) * gray) for v, a, b in zip(c, dark, bright)]
    return change


OUT.mkdir(exist_ok=True)
ball("dome", 24, 18, -90, 1, outward=False)
ball("ball", 16, 8, -90, 0.53, outward=True)
table("shade", shade)
table("grade_day", grade(0.3, 1.08, (0.96, 0.99, 1.06), (1.02, 1, 0.97)))
table("grade_evening", grade(0.3, 1.1, (0.97, 0.95, 1.08), (1.05, 0.99, 0.93)))
table("grade_night", grade(0.2, 1.02, (0.92, 0.98, 1.1), (1.02, 1, 0.98)))
# The higher grades have more light and shade to show.
table("grade_fine_day", grade(0.38, 1.1, (0.93, 0.98, 1.08), (1.05, 1.01, 0.95)))
table("grade_fine_evening", grade(0.38, 1.13, (0.94, 0.93, 1.1), (1.08, 1, 0.91)))
table("grade_fine_night", grade(0.2, 1.12, (0.92, 1, 1.16), (1.06, 1.01, 0.95)))
table("grade_room", grade(0.25, 1.05, (1.04, 0.97, 0.92), (1.05, 1, 0.9)))
for file in sorted(HERE.glob("*/sky.json")):
    environment(file.parent)
