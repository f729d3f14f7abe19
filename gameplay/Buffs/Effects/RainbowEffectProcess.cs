/*
 * Keeps one value in each process and gives the host that of the latest process, both when data
 * comes and when a buff stops.
 */
using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Marks somebody as rare. The latest buff says how.</summary>
public sealed class RainbowEffectProcess : BuffEffectProcess
{
    int value_;

    public override void Recycle() => ZObjectPool<RainbowEffectProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        var rainbow = new BuffRainbowEffectData();
        rainbow.MergeFrom(data);
        value_ = rainbow.Value;
        updateRainbowValue();
    }

    protected override void Stop() => updateRainbowValue();

    /// <summary>
    /// If buffs with 3 and then 5 are there, the host has 5, and 3 again once the second is gone;
    /// with none left it has 0.
    /// </summary>
    void updateRainbowValue() => Host.SetAttr(EAttrLocalType.ERainbowValue, buffComp_.LatestProcess<RainbowEffectProcess>()?.value_ ?? 0);
}
