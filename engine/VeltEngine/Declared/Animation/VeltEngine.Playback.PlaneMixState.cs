/*
 * Mixer base driven by a Vector2 Parameter against an array of Vector2 thresholds.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

public abstract class PlaneMixState : MixPlayState { public Vector2 Parameter { get; set; } public Vector2[] Thresholds { get; set; } = []; }
