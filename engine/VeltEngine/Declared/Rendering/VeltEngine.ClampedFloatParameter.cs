/*
 * Passes v to the base as given; Min and Max only report bounds.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public class ClampedFloatParameter(float v, float min, float max, bool overridden = false) : VolumeParameter<float>(v, overridden) { public float Min => min; public float Max => max; }
