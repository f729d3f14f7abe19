namespace VeltEngine.Motween;

public partial class Tween
{
    float delay;
    EaseKind ease;
    KeyframeCurve? curve;
    int loops = 1;
    LoopKind loopKind;
    bool autoKill = true, isUnscaled;

    internal object? Target { get; private set; }
    internal UpdateKind UpdateKind { get; private set; }
    private protected bool IsRelative { get; private set; }

    public Tween SetDelay(float seconds)
    {
        delay = Math.Max(seconds, 0);
        return this;
    }

    public Tween SetEase(EaseKind e)
    {
        (ease, curve) = (e, null);
        return this;
    }

    /// <summary>The curve runs from time 0 to 1.</summary>
    public Tween SetEase(KeyframeCurve c)
    {
        (ease, curve) = (EaseKind.CustomCurve, c);
        return this;
    }

    /// <summary>-1 loops without end.</summary>
    public Tween SetLoops(int loops, LoopKind kind = LoopKind.Restart)
    {
        this.loops = loops < 0 ? -1 : Math.Max(loops, 1);
        loopKind = kind;
        return this;
    }

    /// <summary>The end value is added to the start value.</summary>
    public Tween SetRelative(bool on = true)
    {
        IsRelative = on;
        return this;
    }

    /// <summary>Without auto-kill the tween can be played again after its end, until somebody kills it.</summary>
    public Tween SetAutoKill(bool on)
    {
        autoKill = on;
        return this;
    }

    /// <summary>What <see cref="Tweens.Kill"/> finds the tween by.</summary>
    public Tween SetTarget(object target)
    {
        Target = target;
        return this;
    }

    public Tween SetUpdate(UpdateKind kind, bool unscaled = false)
    {
        (UpdateKind, isUnscaled) = (kind, unscaled);
        return this;
    }
}
