namespace Orvex.ZGame;

/// <summary>From where a state is asked to begin.</summary>
readonly record struct PlayStart(float NormalizedTime, float TimeOffset, bool StayLastFrame, bool FrozenRecovery)
{
    /// <summary>How much of a state has passed by now, in its own time.</summary>
    public float Passed(float length, float speed) => (TimeOffset >= 0 ? speed * TimeOffset : 0) + (NormalizedTime >= 0 ? NormalizedTime * length : 0);
}
