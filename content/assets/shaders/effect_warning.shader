# An area that says where a blow will fall: a box, a ball or sectors of one, which fills until it does.
shader "Farshore/Effect/Warning"  queue Transparent-60
properties {
  _BaseColor          color hdr 1.059 0 0 1
  _BaseColorLineColor color hdr 2.119 0.488 0 1
  _BaseLineScale      float 0.02
  _OverlayColor       color hdr 2.119 0 0 1
  _OverlayLineColor   color hdr 5.992 1.38 0 1
  _CenterLineColor    color hdr 5.992 1.38 0 1
  _CenterPos          float 0            # an empty middle, as part of the radius
  _WarmingParms       vector 0 0 0 0     # sectors, how much of each stays empty, how far it has filled
  _WarningFade        float 1
  _DottedLineSpeed    float 0
  _LineScale          float 0
  _Clip               float 1
  _AniIndex           float 1            # how large it is in its box
}
keywords { _BOX }
include "velt/core.glsl"
include "shaders/effect_ground.glsl"
pass "Effect" tag "Effect" {
  state { cull Off  zwrite off  blend SourceAlpha OneMinusSourceAlpha  stencil ref=8 read=8 comp=NotEqual }  // on grass, but not on bodies
  vertex { void main() { drawSolid(0); } }
  fragment {
    uniform float _WarmingFlag[12];
    layout(location = 0) out vec4 color;
    void main() {
      float painted;
      vec2 at = groundAt(painted);
      // How far it is from the middle, or from the near end of a box, and how deep inside of the edge; both in parts of the whole.
      float far, inside;
#ifdef KW_BOX
      far = at.y * 0.5 + 0.5;
      inside = 1 - max(abs(at.x), abs(at.y));
#else
      far = length(at);
      inside = 1 - far;
      float sectors = _WarmingParms.x;
      if (sectors >= 1 && _WarmingParms.y > 0) {
        float turn = fract(atan(at.x, at.y) / 6.2832 + 0.5 / sectors) * sectors;
        float aside = abs(fract(turn) - 0.5) * 2;
        inside = min(inside, (1 - _WarmingParms.y - aside) * far * 3.1416 / sectors);
        if (_WarmingFlag[min(int(turn), 11)] < 0.5)
          discard;
      }
      inside = min(inside, far - _CenterPos);
#endif
      if (painted <= 0 || inside <= 0)
        discard;
      float filled = step(far, _WarmingParms.z), width = max(_BaseLineScale, 0.005);
      float dots = _LineScale > 0 ? step(0.5, fract((at.x + at.y) * _LineScale + _Time.y * _DottedLineSpeed)) : 1;
      float edge = smoothstep(width, width * 0.5, inside) * dots;
      float front = smoothstep(width, 0, abs(far - _WarmingParms.z)) * step(0.001, _WarmingParms.z) * step(_WarmingParms.z, 0.999);
      vec4 face = mix(_BaseColor, _OverlayColor, filled);
      face.a *= mix(0.22, 0.42, filled) + 0.2 * smoothstep(0.25, 0, inside);
      vec4 line = mix(_BaseColorLineColor, _OverlayLineColor, filled);
      color = mix(mix(face, line, edge), _OverlayLineColor, front);
      color.rgb *= 0.2 + 0.8 * daylight().g;
      color.a *= _WarningFade * _Clip * painted;
    }
  }
}
