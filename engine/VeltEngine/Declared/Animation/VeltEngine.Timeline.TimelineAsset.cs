/*
 * Playable asset that holds tracks and a frame rate, and can be assigned to a TimelineDirector
 * like other playable assets.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public sealed class TimelineAsset : PlayableAsset { public IEnumerable<TrackAsset> OutputTracks => throw null!; public double FrameRate { get; set; } public override Playable CreatePlayable(PlayableGraph g, Scenode owner) => throw null!; }
