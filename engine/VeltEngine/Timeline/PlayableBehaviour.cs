namespace VeltEngine.Timeline;

/// <summary>What a clip or a mixer does while its timeline plays.</summary>
public abstract class PlayableBehaviour
{
    public virtual void OnGraphStart(Playable p) { }
    public virtual void OnGraphStop(Playable p) { }
    public virtual void OnPlayableCreate(Playable p) { }
    public virtual void OnPlayableDestroy(Playable p) { }

    /// <summary>The time has come into the clip, or goes on there.</summary>
    public virtual void OnBehaviourPlay(Playable p, FrameInfo f) { }

    /// <summary>The time has left the clip, or stands still there. Comes only after a play.</summary>
    public virtual void OnBehaviourPause(Playable p, FrameInfo f) { }

    /// <summary>Comes in each frame before anybody processes it.</summary>
    public virtual void PrepareFrame(Playable p, FrameInfo f) { }

    /// <param name="playerData">what the director binds to the track</param>
    public virtual void ProcessFrame(Playable p, FrameInfo f, object? playerData) { }

    /// <summary>Once destroyed it is as it was when it was made. Timelines of such behaviours alone keep them for their next play.</summary>
    protected internal virtual bool CanPlayAgain => false;

    /// <summary>With all fields as they are.</summary>
    internal PlayableBehaviour Copy() => (PlayableBehaviour)MemberwiseClone();
}
