namespace VeltEngine.Playback;

/// <summary>A place in a play graph that states can be attached to.</summary>
public class PlayNode
{
    private protected PlayNode() { }

    internal static PlayNode NewRoot() => new();
}
