/*
 * Per-frame data passed to playable behaviours: time step, weights and seek flag.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public struct FrameInfo { public float DeltaTime, Weight, EffectiveWeight; public bool SeekOccurred; }
