# The farthest depths of a picture, one to four levels at a time: from the level before, and from the picture itself.
compute "Farshore/HizMap"
keywords { CALCULATE_NEAR_DEPTH }
include "shaders/hiz_map.glsl"
kernel "Parent1" 8 8 1 { void main() { hizWrite(hizOfParent(ivec2(gl_GlobalInvocationID.xy)), 1); } }
kernel "Parent2" 8 8 1 { void main() { hizWrite(hizOfParent(ivec2(gl_GlobalInvocationID.xy)), 2); } }
kernel "Parent3" 8 8 1 { void main() { hizWrite(hizOfParent(ivec2(gl_GlobalInvocationID.xy)), 3); } }
kernel "Parent4" 8 8 1 { void main() { hizWrite(hizOfParent(ivec2(gl_GlobalInvocationID.xy)), 4); } }
kernel "Picture1" 8 8 1 { void main() { hizWrite(hizOfPicture(ivec2(gl_GlobalInvocationID.xy)), 1); } }
kernel "Picture2" 8 8 1 { void main() { hizWrite(hizOfPicture(ivec2(gl_GlobalInvocationID.xy)), 2); } }
kernel "Picture3" 8 8 1 { void main() { hizWrite(hizOfPicture(ivec2(gl_GlobalInvocationID.xy)), 3); } }
kernel "Picture4" 8 8 1 { void main() { hizWrite(hizOfPicture(ivec2(gl_GlobalInvocationID.xy)), 4); } }
