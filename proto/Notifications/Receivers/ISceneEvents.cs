using Zproto;

namespace Zservice;

/// <summary>Plays what the server lets happen in the scene.</summary>
public interface ISceneEvents
{
    void FireSceneEvents(EventDataList? events);
}
