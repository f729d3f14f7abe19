uniform vec4 _Sizes;     // of the small picture and of the large one
uniform vec4 _Frame[2];  // off the middles of the small pixels, whether the past counts not, sharpness; what turns depths into distances

float brightness(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }

float lanczos2(float x) {
  if (x < 0.001)
    return 1;
  float p = 3.14159265 * x;
  return sin(p) / p * sin(p * 0.5) / (p * 0.5);
}
