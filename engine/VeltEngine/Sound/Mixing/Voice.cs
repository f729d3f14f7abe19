namespace Sonvex;

/// <summary>One sounding file, and then the next.</summary>
sealed class Voice
{
    /// <summary>Seconds in which a round ends before a rest.</summary>
    const float Ending = 5;

    const float LowestRatio = 0.25f, HighestRatio = 4, OpenFilter = 20000;

    /// <summary>Samples that a block of any pitch needs, both channels, with those left from the block before.</summary>
    public const int LongestRead = (Mixer.Block * (int)HighestRatio + 3) * 2;

    readonly MediaReader media = new();
    Playing playing = null!;
    string name = "";
    SoundData sound = null!;
    Bus bus = null!;
    float detune;

    float fade, fadeStep;

    /// <summary>Samples for which it still waits, unheard, to be taken up again.</summary>
    long kept;
    float left, right, filteredLeft, filteredRight;
    bool isStopping, isStarted;
    long? sought;

    // Between two samples of the file: how far, and which.
    float phase;
    (float Left, float Right) previous, next;

    public Playing Playing => playing;
    public string Name => name;
    public SoundData Sound => sound;
    public MediaReader Media => media;
    public Bus Bus => bus;

    /// <summary>It fades out and in within a block: a sound that breaks off clicks.</summary>
    public bool IsPaused { get; set; }
    public bool IsStopping => isStopping;
    public bool IsOver => media.IsOver || IsGivenUp && (fade <= 0 || IsPaused && IsSilent);

    /// <summary>Nobody can take it up any more.</summary>
    public bool IsGivenUp => isStopping && kept <= 0;

    /// <summary>In samples of the file.</summary>
    public long Position => sought ?? media.Position;

    /// <summary>Nothing of it was in the last block.</summary>
    public bool IsSilent => left == 0 && right == 0;

    /// <summary>How loud it is now, from 0 to 1 and more.</summary>
    public float Level { get; private set; }

    public void Begin(Playing playing, string name, SoundData sound, MediaData file, Bus bus, float detune)
    {
        (this.playing, this.name, this.sound, this.bus, this.detune) = (playing, name, sound, bus, detune);
        media.Begin(file, sound.Loop, (int)(sound.Rest * MediaHeader.Rate));
        (kept, fade, fadeStep, isStopping, isStarted, IsPaused, sought) = (0, 1, 0, false, false, false, null);
        (left, right, filteredLeft, filteredRight) = (0, 0, 0, 0);
        (phase, previous, next, Level) = (0, default, default, 0);
    }

    public void Stop(int fadeMs)
    {
        var step = fadeMs is <= 0 or int.MaxValue ? 1 : 1000f / fadeMs / MediaHeader.Rate;
        fadeStep = isStopping ? Math.Max(fadeStep, step) : step;
        (isStopping, kept) = (true, 0);
    }

    /// <summary>Whoever comes back soon shall hear it go on.</summary>
    public void Leave(int fadeMs)
    {
        var rest = isStopping ? kept : (long)(sound.Rest * MediaHeader.Rate);
        Stop(fadeMs);
        kept = rest;
    }

    /// <returns>The post that it belonged to.</returns>
    public Playing TakeUp(Playing by)
    {
        var before = playing;
        (playing, isStopping, IsPaused) = (by, false, false);
        return before;
    }

    /// <summary>For a newer one. Who was not heard yet never will be.</summary>
    public void GiveWay(int fadeMs) => Stop(isStarted ? fadeMs : 0);

    /// <summary>It jumps when what sounds now has faded out.</summary>
    public void Seek(long sample) => sought = Math.Max(sample, 0);

    public void Prepare(SoundValues values, in Listener listener, int samples)
    {
        fade = Math.Clamp(fade + (isStopping ? -fadeStep : fadeStep) * samples, 0, 1);
        kept -= samples;
        Level = IsPaused || sought != null || bus.IsMuted ? 0 : fade * Decibels.ToFactor(sound.Gain + values.Sum(sound.Curves, CurveTarget.Gain, playing));
        if (sound.Range > 0)
            Level *= listener.Strength(playing.On.Position, sound.Range);
        if (sound.Rest > 0 && media.Length > 0)
            Level *= Math.Clamp((media.Length - media.Position) / (Ending * MediaHeader.Rate), 0, 1);
    }

    /// <returns>Whether it was heard and lies in <paramref name="mixed"/>.</returns>
    public bool Mix(SoundValues values, in Listener listener, int samples, Span<float> read, Span<float> mixed, bool isHeard)
    {
        var sounds = (isHeard || !IsPaused) && !(IsSilent && (IsPaused || sought != null)) && Play(values, listener, samples, read, mixed, isHeard);
        if (!sounds)
            left = right = 0;
        if (sought is { } place)
            media.Seek(place);
        sought = null;
        return sounds;
    }

    bool Play(SoundValues values, in Listener listener, int samples, Span<float> read, Span<float> mixed, bool isHeard)
    {
        var ratio = Math.Clamp(MathF.Pow(2, (detune + values.Sum(sound.Curves, CurveTarget.Pitch, playing)) / 1200), LowestRatio, HighestRatio);
        var end = phase + samples * ratio;
        var taken = (int)end;
        if (!isHeard)
        {
            // What its bus keeps silent waits: a fight's music begins at once, and that of the place goes on after it.
            media.Skip(sound.Loop && bus.IsMuted ? 0 : taken);
            phase = end - taken;
            return false;
        }
        read = read[..((taken + 2) * 2)];
        if (!media.Read(read[4..]))
            return false;
        (read[0], read[1], read[2], read[3]) = (previous.Left, previous.Right, next.Left, next.Right);

        var (toLeft, toRight) = sound.Range > 0 ? listener.Ears(playing.On.Position) : (1, 1);
        (toLeft, toRight) = (toLeft * Level, toRight * Level);
        if (!isStarted)
            (left, right, isStarted) = (toLeft, toRight, true);
        float leftStep = (toLeft - left) / samples, rightStep = (toRight - right) / samples;
        var isCentred = sound.Range > 0;
        for (var i = 0; i < samples; i++)
        {
            var at = phase + i * ratio;
            var whole = (int)at;
            var rest = at - whole;
            var source = read[(whole * 2)..];
            var l = source[0] + (source[2] - source[0]) * rest;
            var r = source[1] + (source[3] - source[1]) * rest;
            if (isCentred)
                l = r = (l + r) * 0.5f;
            left += leftStep;
            right += rightStep;
            mixed[i * 2] = l * left;
            mixed[i * 2 + 1] = r * right;
        }
        (left, right) = (toLeft, toRight);
        previous = (read[taken * 2], read[taken * 2 + 1]);
        next = (read[taken * 2 + 2], read[taken * 2 + 3]);
        phase = end - taken;
        Filter(values.Lowest(sound.Curves, CurveTarget.LowPass, OpenFilter, playing), mixed[..(samples * 2)]);
        bus.Add(mixed[..(samples * 2)], 1);
        return true;
    }

    void Filter(float limit, Span<float> mixed)
    {
        if (limit >= OpenFilter)
            return;
        var share = 1 - MathF.Exp(-2 * MathF.PI * Math.Max(limit, 0) / MediaHeader.Rate);
        for (var i = 0; i < mixed.Length; i += 2)
        {
            mixed[i] = filteredLeft += (mixed[i] - filteredLeft) * share;
            mixed[i + 1] = filteredRight += (mixed[i + 1] - filteredRight) * share;
        }
    }
}
