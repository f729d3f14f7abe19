/*
 * Serializable transition to one clip; speed and fade come from PlayTransition.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Playback;

[Serializable] public sealed class ClipTransition : PlayTransition { public AnimationClip? Clip; }
