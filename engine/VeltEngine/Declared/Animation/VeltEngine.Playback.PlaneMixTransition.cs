/*
 * Serializable setup for a two-dimensional mix: parallel arrays of clips, speeds and points, a
 * starting point and the weighting kind.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

[Serializable] public sealed class PlaneMixTransition : PlayTransition { public AnimationClip?[] Animations = []; public float[] Speeds = []; public Vector2[] Thresholds = []; public Vector2 DefaultParameter; public PlaneMixKind Kind; }
