namespace Sonvex;

/// <summary>Turns down what is too loud for the loudspeakers, in time and for no longer than needed, where a cut would rattle.</summary>
sealed class Limiter
{
    const float Ceiling = 0.94f, SecondsBack = 0.25f, Rise = 1 / (SecondsBack * MediaHeader.Rate);

    float gain = 1;

    public void Reset() => gain = 1;

    /// <param name="sound">Both channels in turn.</param>
    public void Run(Span<float> sound)
    {
        // The straight way down, or back up, that lies below what each sample needs.
        var (step, lowest) = (Rise, 1f);
        for (var i = 0; i < sound.Length; i += 2)
        {
            var peak = Math.Max(Math.Abs(sound[i]), Math.Abs(sound[i + 1]));
            if (peak <= Ceiling)
                continue;
            lowest = Math.Min(lowest, Ceiling / peak);
            step = Math.Min(step, (Ceiling / peak - gain) / (i / 2 + 1));
        }
        if (gain == 1 && lowest == 1)
            return;
        for (var i = 0; i < sound.Length; i += 2)
        {
            gain = step < 0 ? Math.Max(gain + step, lowest) : Math.Min(gain + step, 1);
            sound[i] *= gain;
            sound[i + 1] *= gain;
        }
    }
}
