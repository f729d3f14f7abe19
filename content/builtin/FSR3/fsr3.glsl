// For the steps in which a large picture is put together from small ones that were taken from points all over their pixels.

layout(std140) uniform cbFSR3Upscaler {
  ivec2 renderSize, maxRenderSize, displaySize, inputColorResourceDimensions, lumaMipDimensions;
  int lumaMipLevelToUse, frameIndex;
  vec4 deviceToViewDepth;
  vec2 jitterOffset, motionVectorScale, downscaleFactor, motionVectorJitterCancellation;
  float preExposure, previousFramePreExposure, tanHalfFOV, jitterPhaseCount, deltaTime, dynamicResChangeFactor, viewSpaceToMetersFactor;
  int dummy;
};

#ifdef KW_FFX_HALF
precision mediump float;
#endif

float brightness(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }

// 0 to 1, and black where light is missing.
float toned(float light) { return light / (1 + light); }

highp float distanceOf(highp float depth) { return deviceToViewDepth.y / (depth - deviceToViewDepth.x) * viewSpaceToMetersFactor; }

// By how much the picture has to be brighter to be neither light nor dark.
float exposureIn(sampler2D exposure) {
  float found = texelFetch(exposure, ivec2(0), 0).r;
  return found > 0 ? found : 1;
}

#ifdef KW_FFX_FSR3UPSCALER_OPTION_HDR_COLOR_INPUT
#define held(c) dimmed(c)
#define released(c) undimmed(c)
#else
#define held(c) c
#define released(c) c
#endif

// By which way a stored motion leads to the last picture, whose sides are 1.
vec2 wayOf(vec2 motion) {
#ifdef KW_FFX_FSR3UPSCALER_OPTION_JITTERED_MOTION_VECTORS
  motion -= motionVectorJitterCancellation;
#endif
  return motion * motionVectorScale;
}
