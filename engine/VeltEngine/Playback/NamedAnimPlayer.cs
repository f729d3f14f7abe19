namespace VeltEngine.Playback;

/// <summary>Plays the clips of a list, one at a time.</summary>
public sealed class NamedAnimPlayer : Behaviour
{
    [SerializeField] AnimationClip[] clips_ = [];

    public AnimationClip[] Clips { get => clips_; set => clips_ = value; }

    /// <param name="onEnd">called once, when the clip has run through</param>
    public void Play(int index, float speed = 1, Action? onEnd = null)
    {
        if ((uint)index >= (uint)clips_.Length || !clips_[index] || GetComponent<AnimPlayer>() is not { } player)
            return;
        var state = player.Play(clips_[index]);
        (state.Time, state.Speed) = (0, speed);
        if (onEnd != null)
            state.OnEnd = () =>
            {
                state.OnEnd = null;
                onEnd();
            };
    }
}
