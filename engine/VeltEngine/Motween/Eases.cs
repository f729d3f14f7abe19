namespace VeltEngine.Motween;

/// <summary>How far a change has come at a time. The kinds from InSine to InOutBounce stand in threes: in, out, both.</summary>
public static class Eases
{
    /// <summary>How far the back kinds swing out when nothing else is said.</summary>
    public const float Overshoot = 1.70158f;

    const float ElasticPeriod = 0.3f;

    /// <summary>0 at the start, 1 at the end; some kinds leave that range on the way. The period is a share of the duration.</summary>
    public static float Evaluate(EaseKind e, float time, float duration, float overshoot, float period)
    {
        if (time >= duration)
            return 1;
        var t = Math.Max(time / duration, 0);
        if (e is < EaseKind.InSine or > EaseKind.InOutBounce)
            return t;
        var form = EaseKind.InSine + (e - EaseKind.InSine) / 3 * 3;
        if (period == 0)
            period = ElasticPeriod;
        return (e - form) switch
        {
            0 => In(form, t, overshoot, period),
            1 => 1 - In(form, 1 - t, overshoot, period),
            _ when t < 0.5f => In(form, t * 2, overshoot * 1.525f, period * 1.5f) / 2,
            _ => 1 - In(form, 2 - t * 2, overshoot * 1.525f, period * 1.5f) / 2,
        };
    }

    static float In(EaseKind form, float t, float overshoot, float period) => form switch
    {
        _ when t <= 0 => 0,
        EaseKind.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
        EaseKind.InQuad => t * t,
        EaseKind.InCubic => t * t * t,
        EaseKind.InQuart => t * t * t * t,
        EaseKind.InQuint => t * t * t * t * t,
        EaseKind.InExpo => MathF.Pow(2, 10 * (t - 1)),
        EaseKind.InCirc => 1 - MathF.Sqrt(1 - t * t),
        EaseKind.InElastic => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin(2 * MathF.PI * (t - 1 - period / 4) / period),
        EaseKind.InBack => t * t * ((overshoot + 1) * t - overshoot),
        _ => 1 - Bounce(1 - t),
    };

    static float Bounce(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f,
        _ => 7.5625f * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f,
    };
}
