namespace Orvex.ZGame;

/// <summary>A path that somebody walks in a story.</summary>
[Serializable]
public sealed class ActorPathData
{
    public string? PathName;

    /// <summary>Loaded when it is needed.</summary>
    [NonSerialized] public ZPathWayItem? Path;
}
