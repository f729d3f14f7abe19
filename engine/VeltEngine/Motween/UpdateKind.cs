namespace VeltEngine.Motween;

public enum UpdateKind
{
    /// <summary>Driven by the frame.</summary>
    Normal = 0,
    /// <summary>Driven by <see cref="Tweens.ManualUpdate"/>.</summary>
    Manual = 1,
}
