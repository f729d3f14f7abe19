// Small plants as the graphics device keeps them.

struct Plant { float x, y, z, sine, cosine; uint color; };   // turn and size are a sine and a cosine of that length

uniform vec4 _VegetationOffset;           // moves all of them
uniform float _CrossStart, _CrossEnd;     // metres from which there are fewer, and past which there are none

vec3 plantPlace(Plant plant) { return vec3(plant.x, plant.y, plant.z) + _VegetationOffset.xyz; }

// The last fewest of a distance become small before they go, and nothing grows before the eye itself.
float plantSize(Plant plant, vec3 eye) {
  float far = distance(plantPlace(plant), eye), before = float(plant.color >> 24) / 256;
  return clamp(((_CrossEnd - far) / (_CrossEnd - _CrossStart) - before) * 8, 0, 1) * clamp(far - 0.8, 0, 1);
}
