/*
 * A curve over time made of Keyframe values, with separate wrap modes for times before and after
 * the keys. It is built from keys or by a factory method, and read through Evaluate.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public sealed class KeyframeCurve
{
    public KeyframeCurve(params Keyframe[] keys) { }
    public CurveWrap PreWrapMode { get; set; }   // stored by MemoryPack: these three in this order, all other members ignored
    public CurveWrap PostWrapMode { get; set; }
    /// <summary>
    /// Starts as an empty array, so readers need not expect null unless one is assigned.
    /// </summary>
    public Keyframe[] Keys { get; set; } = [];
    public int Length => throw null!;
    public Keyframe this[int i] => throw null!;
    public float Evaluate(float time) => throw null!;
    public int AddKey(Keyframe k) => throw null!;
    /// <summary>
    /// Shortcut that takes time and value without a full Keyframe.
    /// </summary>
    public int AddKey(float time, float value) => throw null!;
    public static KeyframeCurve Linear(float t0, float v0, float t1, float v1) => throw null!;
    public static KeyframeCurve EaseInOut(float t0, float v0, float t1, float v1) => throw null!;
    public static KeyframeCurve Constant(float t0, float t1, float v) => throw null!;
}
