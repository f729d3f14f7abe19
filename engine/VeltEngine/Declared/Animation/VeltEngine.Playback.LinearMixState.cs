/*
 * Mixer driven by one float Parameter against an array of float thresholds.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public sealed class LinearMixState : MixPlayState { public float Parameter { get; set; } public float[] Thresholds { get; set; } = []; }
