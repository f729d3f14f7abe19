using VeltEngine.Timeline;

namespace Weftwright.Timeline;

/// <summary>A clip that knows its place, and which action of a flow it stands for.</summary>
public interface IClip
{
    void InitClip(TimelineClip? clip, TrackAsset track);
    void SetActionId(int actId);
    int GetActionId();
}
