#ifdef VELT_VERTEX
out vec3 world, normal;
out vec2 uv;

void standOff(float layer) {
  normal = velt_ObjectToWorldNormal(velt_Normal);
  // Tips hang down a little and give way to the wind.
  vec3 droop = vec3(0.25 * sin(_Time.y * 2.3 + velt_Position.z * 9), -0.45, 0) * layer * layer;
  world = velt_ObjectToWorld(velt_Position) + (normal + droop) * (_Length * layer);
  uv = velt_UV0.xy;
  gl_Position = velt_WorldToClip(world);
}
#else
uniform vec4 _UELightColor, _UESkylightColor, _CreatureLightDir, _CreatureMainLightParam1;
in vec3 world, normal;
in vec2 uv;

void hairAt(float layer) {
  // Before strands end: the picture chooses its level by the neighbours of a pixel.
  vec3 albedo = texture(_Tex0_di, uv).rgb * (0.72 + 0.4 * layer);
  vec2 at = uv * _Strands, cell = floor(at), off = fract(at) - 0.5;
  vec2 chance = fract(sin(vec2(dot(cell, vec2(127.1, 311.7)), dot(cell, vec2(269.5, 183.3)))) * 43758.5453);
  off -= 0.4 * (chance - 0.5);
  // Strands get thinner, and few reach the last layer.
  if (dot(off, off) > 0.2 * (1.15 - layer) || chance.x < layer * 0.45 || chance.y >= _Clip * (1 - _Dissolution))
    discard;
  vec3 n = normalize(normal);
  bool ofLand = _CreatureMainLightParam1.y > 0;
  vec3 towardsSun = ofLand ? _CreatureLightDir.xyz : _MainLightPosition.xyz, sunColor = ofLand ? _UELightColor.rgb : _MainLightColor.rgb;
  float sun = max(dot(n, towardsSun), 0);
  deeper = 0;
  if (sun > 0)
    sun *= sunlightAt(world);
  vec3 sky = ofLand ? _UESkylightColor.rgb * (0.75 + 0.25 * n.y) : skylightIn(world, n);
  finishLit(albedo * (sunColor * sun + sky + lamplightAt(world, n)), world);
}
#endif
