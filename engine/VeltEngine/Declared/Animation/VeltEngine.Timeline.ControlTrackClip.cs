/*
 * Playable asset for a scene node, given by exposed reference or template. Duration and Caps keep
 * the base defaults.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public sealed class ControlTrackClip : PlayableAsset { public ExposedReference<Scenode> SourceObject; public Scenode? Template; public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => throw null!; }
