namespace Orvex.Hud;

/// <summary>Somebody's plate gives way to those in front of it, which would run through its letters.</summary>
sealed class HudCover
{
    /// <summary>Farther up nobody would know whose it is.</summary>
    public const float MostLift = 1.25f;

    const float Hides = 1 / 3f, Shows = 1 / 4f, FadeTime = 0.2f;

    /// <summary>Seconds for which it has to be free before it comes back, or it would only flash up.</summary>
    const float Patience = 0.4f;

    float freeFor;

    public bool IsCovered { get; private set; }

    /// <summary>How much of it is to be seen; new ones fade in.</summary>
    public float Shown { get; private set; }

    /// <summary>How much higher it stands than it would alone, in its own heights.</summary>
    public float Lift { get; private set; }

    /// <summary>It is never hidden.</summary>
    public bool IsKept { get; set; }

    /// <param name="share">that others cover of it</param>
    /// <param name="room">the next free place above, in its own heights</param>
    /// <param name="isKept">whatever covers it</param>
    public void Step(float share, float room, bool isKept, float deltaTime)
    {
        var isInTheWay = share > (IsCovered ? Shows : Hides) || room > MostLift;
        freeFor = isInTheWay ? 0 : freeFor + deltaTime;
        IsCovered = !isKept && (IsCovered ? freeFor < Patience : isInTheWay);
        var step = deltaTime / FadeTime;
        if (!IsCovered)
            Lift = Shown == 0 ? room : Lift + Math.Clamp(room - Lift, -step, step);
        Shown = IsCovered ? MathF.Max(Shown - step, 0) : MathF.Min(Shown + step, 1);
    }

    public void Reset() => (IsCovered, Shown, Lift, IsKept, freeFor) = (false, 0, 0, false, 0);
}
