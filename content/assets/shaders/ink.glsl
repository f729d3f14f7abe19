// Where depth jumps from a thing to what lies behind it.

#ifdef VELT_FRAGMENT
uniform sampler2D _CameraDepthTexture;
uniform vec4 _BufferSizeAndInvSize, _OutlineColor;
uniform vec4 _Sensitivity;   // strength near and far, distance from one to the other, width
uniform vec4 _Sensitivity2;  // depth's weight and threshold, weights of colour and direction
uniform vec4 _Sensitivity3;  // widths of colour, depth and direction

float distanceAt(vec2 at) { return 1 / (textureLod(_CameraDepthTexture, at, 0).r * _ZBufferParams.z + _ZBufferParams.w); }

// How dark the edge of a thing is, how far away, and 0 for what is small, such as a flower: it has no side to which it goes on, and would turn black.
vec3 edgeAt(vec2 uv) {
  vec2 d = _BufferSizeAndInvSize.zw * _Sensitivity.w * 0.5 * _Sensitivity3.y, w = d * 4;
  float far = distanceAt(uv);
  vec4 beside = vec4(distanceAt(uv - vec2(d.x, 0)), distanceAt(uv + vec2(d.x, 0)), distanceAt(uv - vec2(0, d.y)), distanceAt(uv + vec2(0, d.y))) - far;
  vec4 onwards = vec4(distanceAt(uv + vec2(w.x, 0)), distanceAt(uv - vec2(w.x, 0)), distanceAt(uv + vec2(0, w.y)), distanceAt(uv - vec2(0, w.y))) - far;
  vec4 jump = max(beside - 2 * abs(onwards), 0);
  return vec3(clamp(max(max(jump.x, jump.y), max(jump.z, jump.w)) / far - _Sensitivity2.y * 0.05, 0, 1) * _Sensitivity2.x * 6, far,
    1 - clamp(max(min(onwards.x, onwards.y), min(onwards.z, onwards.w)) / far * 20, 0, 1));
}

float inkOf(float edges, float far) {
  return clamp(edges * mix(_Sensitivity.x, _Sensitivity.y, clamp(far / _Sensitivity.z, 0, 1)), 0, 1) * _OutlineColor.a * exp(-far * 0.01);
}
#endif
