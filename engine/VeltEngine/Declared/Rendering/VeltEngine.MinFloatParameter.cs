/*
 * Passes v to the base as is and exposes min.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public class MinFloatParameter(float v, float min, bool overridden = false) : VolumeParameter<float>(v, overridden) { public float Min => min; }
