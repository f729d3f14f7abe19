/*
 * Hands v to the base unchanged and exposes the integer bounds read-only.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public class ClampedIntParameter(int v, int min, int max, bool overridden = false) : VolumeParameter<int>(v, overridden) { public int Min => min; public int Max => max; }
