namespace Orvex.Hud;

/// <summary>Somebody's plate gives way to those in front of it, which would run through its letters.</summary>
sealed class HudCover
{
    const float Hides = 1 / 3f, Shows = 1 / 4f, FadeTime = 0.2f;

    public bool IsCovered { get; private set; }

    /// <summary>How much of it is to be seen; new ones fade in.</summary>
    public float Shown { get; private set; }

    /// <summary>It is never hidden.</summary>
    public bool IsKept { get; set; }

    /// <param name="share">that others cover of it</param>
    public void Step(float share, float deltaTime)
    {
        IsCovered = !IsKept && share > (IsCovered ? Shows : Hides);
        var step = deltaTime / FadeTime;
        Shown = IsCovered ? MathF.Max(Shown - step, 0) : MathF.Min(Shown + step, 1);
    }

    public void Reset() => (IsCovered, Shown, IsKept) = (false, 0, false);
}
