namespace VeltEngine.Playback;

/// <summary>A place in a play graph that states can be attached to.</summary>
public class PlayNode
{
    internal PlayNode() { }
}
