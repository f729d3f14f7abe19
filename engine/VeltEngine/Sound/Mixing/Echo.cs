namespace Sonvex;

/// <summary>The echo of a room: four delays of different length that feed each other.</summary>
sealed class Echo
{
    /// <summary>How much of the high notes each round swallows.</summary>
    const float Damping = 0.35f;

    // Without common factors, so that the echoes do not fall together.
    static readonly int[] lengths = [1427, 1801, 2179, 2593];

    readonly float[][] lines = [.. lengths.Select(length => new float[length])];
    readonly float[] gains;
    readonly float[] damped = new float[4];
    readonly int[] places = new int[4];

    /// <param name="seconds">Until a thousandth is left.</param>
    public Echo(float seconds) => gains = [.. lengths.Select(length => MathF.Pow(0.001f, length / (seconds * MediaHeader.Rate)))];

    public void Clear()
    {
        foreach (var line in lines)
            Array.Clear(line);
        Array.Clear(damped);
    }

    /// <summary>Puts the echo in the place of the sound.</summary>
    public void Run(Span<float> sound)
    {
        Span<float> ends = stackalloc float[4];
        for (var i = 0; i < sound.Length; i += 2)
        {
            var sum = 0f;
            for (var line = 0; line < 4; line++)
            {
                damped[line] += (lines[line][places[line]] - damped[line]) * (1 - Damping);
                sum += ends[line] = damped[line] * gains[line];
            }
            for (var line = 0; line < 4; line++)
            {
                lines[line][places[line]] = sound[i + (line & 1)] * 0.5f + ends[line] - sum * 0.5f;
                if (++places[line] == lengths[line])
                    places[line] = 0;
            }
            (sound[i], sound[i + 1]) = (ends[0] + ends[2], ends[1] + ends[3]);
        }
    }
}
