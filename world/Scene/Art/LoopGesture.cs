namespace Orvex.ZGame;

/// <summary>Recognizes a pointer that draws one ring after the other.</summary>
sealed class LoopGesture(int rings)
{
    const int LeastSamples = 12;
    /// <summary>Shares of the screen's width and height together: between samples, of a ring's way, and between its ends.</summary>
    const float Step = 0.004f, Length = 0.12f, Gap = 0.03f;

    readonly List<Vector2> samples = [];
    float length;
    int drawn;

    /// <param name="size">of the screen: its width and height together</param>
    /// <returns>whether this ends the last ring</returns>
    public bool Draw(Vector2 pointer, float size)
    {
        if (samples.Count > 0 && (pointer - samples[^1]).Length < Step * size)
            return false;
        if (samples.Count > 1 && Vector2.Dot(samples[^1] - samples[^2], pointer - samples[^1]) < 0)
        {
            // Too sharp a turn for a ring.
            Reset();
            return false;
        }
        if (samples.Count > 0)
            length += (pointer - samples[^1]).Length;
        samples.Add(pointer);
        if (samples.Count < LeastSamples || length < Length * size || (samples[^1] - samples[0]).Length > Gap * size)
            return false;
        (length, drawn) = (0, drawn + 1);
        samples.Clear();
        return drawn >= rings;
    }

    public void Reset()
    {
        (length, drawn) = (0, 0);
        samples.Clear();
    }
}
