using VeltEngine.Timeline;

namespace Weftwright.Timeline;

/// <summary>Tells whoever makes timelines what became of their tracks and clips. Nobody asks for the answers.</summary>
public static class TimelineTrackUtils
{
    public static Func<TrackAsset, bool>? onTimeTrackCreate, onTimeTrackDestory;
    public static Func<TimelineClip, TrackAsset, TimelineClip?, bool>? onTimelineClipCreate;
    public static Func<PlayableAsset, bool>? onTimelineClipDelete, onTimelineClipChange;
}
