namespace Sonvex;

/// <summary>Gathers voices and other buses, and hands the sum on to its parent.</summary>
sealed class Bus(string name)
{
    readonly float[] sum = new float[Mixer.Block * 2];
    BusData data = new();
    Echo? echo;
    float gain = -1;

    public string Name => name;
    public uint Id { get; } = SoundEngine.GetId(name);
    public Bus? Parent { get; private set; }
    /// <summary>What goes through it is not heard, so it need not be read.</summary>
    public bool IsMuted => gain == 0 || Parent is { IsMuted: true };
    public int Depth => Parent == null ? 0 : Parent.Depth + 1;

    public bool IsWithin(Bus other) => this == other || Parent?.IsWithin(other) == true;

    public void Set(BusData data, Bus? parent)
    {
        this.data = data;
        Parent = parent;
        echo = data.Reverb > 0 ? new(data.Reverb) : null;
    }

    public void Add(ReadOnlySpan<float> sound, float level)
    {
        for (var i = 0; i < sound.Length; i++)
            sum[i] += sound[i] * level;
    }

    /// <summary>Nobody listens. Who does so again hears at once what holds then.</summary>
    public void Rest()
    {
        if (gain < 0)
            return;
        gain = -1;
        echo?.Clear();
    }

    /// <summary>Adds what has gathered to the parent, or to the output, and starts anew.</summary>
    public void Pass(SoundValues values, Span<float> output)
    {
        var own = sum.AsSpan(0, output.Length);
        echo?.Run(own);
        var decibels = data.Gain + values.Sum(data.Curves, CurveTarget.Gain);
        foreach (var (group, gains) in data.States)
            if (values.States.TryGetValue(group, out var state) && gains.TryGetValue(state, out var further))
                decibels += further;
        var target = Decibels.ToFactor(decibels);
        if (gain < 0)
            gain = target;
        var most = data.Fade > 0 ? own.Length / 2 / (data.Fade * MediaHeader.Rate) : float.MaxValue;
        target = gain + Math.Clamp(target - gain, -most, most);
        var step = (target - gain) / (own.Length / 2);
        var into = Parent == null ? output : Parent.sum.AsSpan(0, output.Length);
        for (var i = 0; i < own.Length; i += 2)
        {
            gain += step;
            into[i] += own[i] * gain;
            into[i + 1] += own[i + 1] * gain;
        }
        gain = target;
        own.Clear();
    }
}
