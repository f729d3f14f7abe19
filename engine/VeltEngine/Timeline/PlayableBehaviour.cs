namespace VeltEngine.Timeline;

/// <summary>What a clip does while its timeline plays.</summary>
public abstract class PlayableBehaviour
{
    /// <summary>The time has come into the clip, or goes on there.</summary>
    public virtual void OnBehaviourPlay() { }

    /// <summary>The time has left the clip, or stands still there.</summary>
    public virtual void OnBehaviourPause() { }
}
