using DAraz.Pool;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Marks somebody as rare. The latest buff says how.</summary>
public sealed class RainbowEffectProcess : BuffEffectProcess
{
    public override void Recycle() => ZObjectPool<RainbowEffectProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        var rainbow = new BuffRainbowEffectData();
        rainbow.MergeFrom(data);
        var values = Host.GetAttr<ZDictionary<int, int>?>(EAttrLocalType.ERainbowDict);
        var isNew = values == null;
        values ??= ZDictionary<int, int>.Rent();
        values[buffUuid_] = rainbow.Value;
        if (isNew)
            Host.SetAttr(EAttrLocalType.ERainbowDict, values);
        updateRainbowValue();
    }

    protected override void Stop()
    {
        Host.GetAttr<ZDictionary<int, int>?>(EAttrLocalType.ERainbowDict)?.Remove(buffUuid_);
        updateRainbowValue();
    }

    void updateRainbowValue()
    {
        var (latest, value) = (int.MinValue, 0);
        if (Host.GetAttr<ZDictionary<int, int>?>(EAttrLocalType.ERainbowDict) is { } values)
            foreach (var (buff, rainbow) in values)
                if (buff > latest)
                    (latest, value) = (buff, rainbow);
        Host.SetAttr(EAttrLocalType.ERainbowValue, value);
    }
}
