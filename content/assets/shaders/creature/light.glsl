// The sun and the sky as the pipeline sets them for the whole scene.

uniform vec4 _MainLightPosition;   // towards the sun
uniform vec4 _MainLightColor;
uniform vec4 _AmbientSky, _AmbientGround;

vec3 creatureLight(vec3 albedo, vec3 normal, vec3 view) {
  vec3 ambient = mix(_AmbientGround.rgb, _AmbientSky.rgb, 0.5 + 0.5 * normal.y);
  float sun = max(dot(normal, _MainLightPosition.xyz), 0.0);
  return albedo * (ambient + _MainLightColor.rgb * sun);
}
