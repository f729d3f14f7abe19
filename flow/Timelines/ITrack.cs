using VeltEngine;
using VeltEngine.Timeline;

namespace Weftwright.Timeline;

/// <summary>A track that tells its clips who plays them, and for what.</summary>
public interface ITrack
{
    TimelineDirector? GetDirector();
    VeltObject? GetBindingObject();
}
