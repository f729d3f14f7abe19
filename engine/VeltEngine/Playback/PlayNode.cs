namespace VeltEngine.Playback;

/// <summary>A place in a play graph that states can be attached to.</summary>
public class PlayNode
{
    internal PlayNode() { }

    /// <summary>A state that was attached here goes elsewhere.</summary>
    internal virtual void Leave(PlayState s) { }
}
