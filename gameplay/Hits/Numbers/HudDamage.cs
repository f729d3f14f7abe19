using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>One number of damage, on its way to where it is drawn.</summary>
public sealed class HudDamage : IObjPooled
{
    public HudNumberParam HudParam;
    public EHudNumberEffectType HudShowType;
    public EDamageHudType HudType;
    public int Param1, Param2, Param3;

    public void OnRent() { }

    public void OnRecycle() => (HudParam, HudShowType, HudType, Param1, Param2, Param3) = (default, default, default, 0, 0, 0);

    public void Recycle() => ZObjectPool<HudDamage>.Shared.Recycle(this);
}
