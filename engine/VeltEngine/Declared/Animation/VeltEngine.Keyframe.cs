/*
 * One curve point: time, value, two tangents and two optional weights.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public struct Keyframe { public float Time, Value, InTangent, OutTangent; public CurveWeights Weighted; public float InWeight, OutWeight; }
