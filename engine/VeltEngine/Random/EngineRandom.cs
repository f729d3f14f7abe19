namespace VeltEngine;

/// <summary>One generator for everybody. Who needs a sequence of their own saves <see cref="State"/>, seeds, and puts it back.</summary>
public static class EngineRandom
{
    const int Steps = 0x7fffff;

    static RandomState state;

    static EngineRandom() => InitState(System.Random.Shared.Next());

    public static RandomState State { get => state; set => state = value; }

    /// <summary>From 0 to 1, both included.</summary>
    public static float Value => (Next() & Steps) / (float)Steps;

    public static void InitState(int seed)
    {
        state.S0 = seed;
        state.S1 = Mix(state.S0);
        state.S2 = Mix(state.S1);
        state.S3 = Mix(state.S2);
    }

    /// <summary>Without the upper bound, unless both are the same.</summary>
    public static int Range(int min, int max)
    {
        if (min == max)
            return min;
        var span = (uint)Math.Abs((long)max - min);
        var offset = (int)(Next() % span);
        return max > min ? min + offset : min - offset;
    }

    /// <summary>With both bounds.</summary>
    public static float Range(float min, float max) => Mathf.Lerp(min, max, Value);

    static int Mix(int previous) => unchecked(previous * 1812433253 + 1);

    // Xorshift with four words.
    static uint Next()
    {
        var t = (uint)state.S0 ^ (uint)state.S0 << 11;
        var last = (uint)state.S3;
        (state.S0, state.S1, state.S2) = (state.S1, state.S2, state.S3);
        last = last ^ last >> 19 ^ t ^ t >> 8;
        state.S3 = (int)last;
        return last;
    }
}
