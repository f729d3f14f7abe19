using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Switches effects of the host's weapons.</summary>
public sealed class ZWeaponEffectShowInfo : ZShowInfo<ZWeaponEffectShowInfo, WeaponEffectData>
{
    const int None = -1, Bits = 32;

    int index_ = None;

    EAttrModelType Hand => Data.Share.WeaponType == 0 ? EAttrModelType.EModelWeaponEffectR : EAttrModelType.EModelWeaponEffectL;

    protected override void OnShow()
    {
        var (mask, points, switches) = (Host!.GetMixAttr<int>(Hand), Data.Share.WeaponPoint, Data.Share.WeaponSwitch);
        for (var i = 0; i < points.Count; i++)
            if (points[i] > 0)
            {
                var bit = 1 << ((points[i] - 1) % Bits);
                mask = i < switches.Count && switches[i] ? mask | bit : mask & ~bit;
            }
        index_ = Host!.SetMixAttr(Hand, mask, None, Time.FrameCount);
    }

    protected override void OnStop()
    {
        if (index_ >= 0)
            Host!.RemoveMixAttr(Hand, index_);
        index_ = None;
    }
}
