/*
 * Copies each clip's start and end into its SonvexTimelineClip asset before the base class builds
 * the mixer; clips with other assets are passed over.
 */
using VeltEngine;
using VeltEngine.Timeline;

namespace Orvex.ZAdare;

/// <summary>Tells its clips when they play.</summary>
public sealed class SonvexTimelineTrack : TrackAsset
{
    public override Playable CreateTrackMixer(PlayableGraph g, Scenode owner, int inputs)
    {
        foreach (var clip in Clips)
            if (clip.Asset is SonvexTimelineClip sounds)
                (sounds.StartTime, sounds.EndTime) = (clip.Start, clip.End);
        return base.CreateTrackMixer(g, owner, inputs);
    }
}
