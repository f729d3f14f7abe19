/*
 * Playable asset for one animation clip with position and rotation offsets. It inherits the base
 * Duration of 5 and ClipCaps.None.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public sealed class AnimationTrackClip : PlayableAsset { public AnimationClip? Clip; public int Loop; public Vector3 PositionOffset, RotationOffset; public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => throw null!; }
