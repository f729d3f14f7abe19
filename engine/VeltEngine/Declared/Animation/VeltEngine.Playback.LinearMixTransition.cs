/*
 * Serializable setup for a one-dimensional mix, with parallel arrays of clips, speeds and
 * thresholds and a starting parameter.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

[Serializable] public sealed class LinearMixTransition : PlayTransition { public AnimationClip?[] Animations = []; public float[] Speeds = [], Thresholds = []; public float DefaultParameter; }
