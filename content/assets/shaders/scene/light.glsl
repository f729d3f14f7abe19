// Sun, sky and fog of a clear noon.

const vec3 SunDirection = normalize(vec3(0.137, 0.848, -0.512));
const vec3 SunColor = vec3(1.0, 0.896, 0.701) * 1.08, SkyColor = vec3(0.332, 0.527, 0.823) * 0.9, GroundColor = vec3(0.205, 0.254, 0.150) * 0.54;
const vec3 FogColor = vec3(0.456, 0.624, 0.776);
const vec2 FogRange = vec2(120, 3400);

vec3 scene_Light(vec3 normal) {
    return mix(GroundColor, SkyColor, 0.48 + 0.48 * normal.y) + SunColor * max(dot(normal, SunDirection), 0);
}

vec3 scene_Fog(vec3 color, float distance) {
    return mix(color, FogColor, 1 - exp(-1.7 * max(distance - FogRange.x, 0) / (FogRange.y - FogRange.x)));
}
