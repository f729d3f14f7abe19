# One mask of all regions of a land: hidden ones are red, those that open just now green, open ones blue; alpha is where the land is.
shader "Farshore/MapRegions"
properties {
  _MapAlpha       texture2D white
  _LockCount      int 0
  _UnlockingCount int 0
  _UnlockCount    int 0
}
include "velt/core.glsl"
pass "Combine" {
  state { cull Off  ztest Always  zwrite off }
  vertex { out vec2 uv; void main() { uv = velt_UV0.xy; gl_Position = vec4(velt_Position.xy, 0, 1); } }
  fragment {
    uniform sampler2DArray _LockArray, _UnlockingArray, _UnlockArray;
    in vec2 uv;
    layout(location = 0) out vec4 color;
    float most(sampler2DArray regions, int count) {
      float value = 0;
      for (int i = 0; i < count; i++)
        value = max(value, texture(regions, vec3(uv, i)).r);
      return value;
    }
    void main() {
      color = vec4(most(_LockArray, _LockCount), most(_UnlockingArray, _UnlockingCount), most(_UnlockArray, _UnlockCount), texture(_MapAlpha, uv).r);
    }
  }
}
