# Light that runs along bright metal, and the sun that flashes in it.
shader "Farshore/Weapon/Gleam"  queue Transparent
properties {
  _GleamColor color hdr 1.3 1.4 1.6 1
  _Every      float 4      # seconds
  _Length     float 1.1    # metres of the way that the light takes, from the grip
  _Clip       float 1      # share of the weapon that is seen
  _Dissolution float 0
}
include "velt/core.glsl"
pass "Gleam" tag "Weapon" {
  state { zwrite off  blend One One }
  vertex {
    out vec3 normal, toEye, color3;
    out float along;
    void main() {
      vec3 world = velt_ObjectToWorld(velt_Position);
      // In front of the same surface, which is drawn by others.
      toEye = _WorldSpaceCameraPos - world;
      gl_Position = velt_WorldToClip(world + toEye * 0.0015);
      normal = velt_ObjectToWorldNormal(velt_Normal);
      along = max(abs(velt_Position.y), max(abs(velt_Position.x), abs(velt_Position.z)));
      color3 = velt_Color.rgb;
    }
  }
  fragment {
    uniform vec4 _MainLightPosition, _MainLightColor, velt_AmbientSky;
    in vec3 normal, toEye, color3;
    in float along;
    layout(location = 0) out vec4 color;
    void main() {
      float bright = max(color3.r, max(color3.g, color3.b)), dark = min(color3.r, min(color3.g, color3.b));
      float metal = smoothstep(0.25, 0.5, bright) * smoothstep(0.5, 0.25, (bright - dark) / max(bright, 0.01));
      float at = fract(_Time.y / _Every) * _Every * 2.2 * _Length - 0.3, line = exp(-60 * (along - at) * (along - at));
      vec3 half3 = normalize(normalize(toEye) + _MainLightPosition.xyz);
      float flash = pow(max(dot(normalize(normal), half3), 0), 60);
      color = vec4(metal * (_GleamColor.rgb * line * (0.25 + 0.75 * velt_AmbientSky.b) + 0.9 * _MainLightColor.rgb * flash) * max(_Clip - _Dissolution, 0), 0);
    }
  }
}
