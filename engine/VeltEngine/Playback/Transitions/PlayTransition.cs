namespace VeltEngine.Playback;

/// <summary>A stored way to play something. It is the key of the state that plays it.</summary>
public abstract class PlayTransition
{
    public float Speed = 1;

    /// <summary>In seconds; negative for that of the player.</summary>
    public float FadeDuration = -1;
}
