uniform sampler2D _BaseMap, _EmissiveMap, _MainTex;
uniform vec4 _BaseColor, _EmissiveColor, _AreaCenter;
uniform float _FarPlane, _VolumnAlpha, _NormalLerp;
uniform int _AtlasIndex;

#ifdef VELT_VERTEX
out vec3 world, normal, tint;
out vec2 uv;

void place() {
  world = velt_ObjectToWorld(velt_Position);
  normal = velt_ObjectToWorldNormal(velt_Normal);
  tint = velt_Color.rgb;
  uv = velt_UV0.xy;
  gl_Position = velt_WorldToClip(world);
}

void cover() {
  uv = velt_UV0.xy;
  gl_Position = vec4(velt_Position.xy, 0, 1);
}
#else
in vec3 world, normal, tint;
in vec2 uv;
layout(location = 0) out vec4 color;

void cut() {
  if (texture(_BaseMap, uv).a < 0.5 * step(_VolumnAlpha, 0.9))
    discard;
}

// Fills the rim of what is covered, so that smaller copies don't show the ground between.
vec4 widened() {
  vec4 c = texture(_MainTex, uv);
  for (int i = 0; c.a < 0.5 && i < 8; i++) {
    vec4 near = texture(_MainTex, uv + 2 * vec2(cos(i * 0.7854), sin(i * 0.7854)) / vec2(textureSize(_MainTex, 0)));
    if (near.a >= 0.5)
      c = vec4(near.rgb, c.a);
  }
  return c;
}
#endif
