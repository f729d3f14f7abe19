using VeltEngine;

namespace Nimbra.Porpex;

/// <summary>Measures a download once a second. What came last counts most.</summary>
public sealed class PorpexSpeedCounter
{
    const int MostSamples = 5;
    const float Interval = 1;

    readonly List<uint> mSpeedCountList = new(MostSamples);
    uint currentSize, lastCurrentSize;
    bool doTimer;
    float timer = Interval;

    public void StartSpeedCounter() => Begin(true);

    public void StopSpeedCounter() => Begin(false);

    /// <summary>The low bits of what has been downloaded in this stage.</summary>
    public void SetSize(uint size) => currentSize = size;

    public void SpeedCounter()
    {
        if (!doTimer || (timer -= Time.DeltaTime) > 0)
            return;
        timer = Interval;
        if (mSpeedCountList.Count == MostSamples)
            mSpeedCountList.RemoveAt(0);
        mSpeedCountList.Add(unchecked(currentSize - lastCurrentSize));
        lastCurrentSize = currentSize;
    }

    public uint GetSpeed()
    {
        ulong sum = 0, weights = 0;
        for (var i = 0u; i < mSpeedCountList.Count; i++)
        {
            var weight = (i + 1) * (i + 1);
            sum += unchecked(weight * mSpeedCountList[(int)i]);
            weights += weight;
        }
        return unchecked((uint)(sum / Math.Max(weights, 1)));
    }

    void Begin(bool measure)
    {
        doTimer = measure;
        mSpeedCountList.Clear();
    }
}
