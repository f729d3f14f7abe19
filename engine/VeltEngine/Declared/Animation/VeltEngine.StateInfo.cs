/*
 * Snapshot of an animator state with length, normalized time and a name test.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public struct StateInfo { public readonly bool IsName(string name) => throw null!; public float Length, NormalizedTime; }
