using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct EntityProgressComponent
{
    /// <summary>From 0 to 100; -1 shows no progress.</summary>
    public float Value;
    public float TargetValue;

    /// <summary>Change per second towards the target.</summary>
    public float Speed;

    /// <summary>Added once in the next frame.</summary>
    public float ChangeValue;
}
