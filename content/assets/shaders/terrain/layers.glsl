// What ground is made of. Places are metres on the land; the outer samples of maps lie on its edges.

vec4 onLand(sampler2D map, vec2 place) {
  vec2 size = vec2(textureSize(map, 0));
  return texture(map, (place / _LandSize.xy * (size - 1) + 0.5) / size);
}

#ifdef VELT_FRAGMENT
vec3 groundAlbedo(vec2 place, vec3 world, vec3 n) {
  vec4 weight = onLand(_GroundMap, place);
  vec3 side = n * n, rock = world / _LayerRepeat.z;
  side /= side.x + side.y + side.z;
  // What lies flat on the land is drawn out into streaks where it is steep, unless it is blurred.
  float steep = 5 * smoothstep(0.8, 0.5, n.y);
  vec3 albedo = weight.r * texture(_Layer0, place / _LayerRepeat.x, steep).rgb + weight.g * texture(_Layer1, place / _LayerRepeat.y, steep).rgb
    + weight.b * (side.y * texture(_Layer2, rock.xz).rgb + side.x * texture(_Layer2, rock.zy).rgb + side.z * texture(_Layer2, rock.xy).rgb)
    + weight.a * texture(_Layer3, place / _LayerRepeat.w, steep).rgb;
  return albedo * onLand(_TintMap, place).rgb * (255.0 / 128.0);
}
#endif
