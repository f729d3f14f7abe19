/*
 * Carries one drawing request through a shared pool. OnRecycle undoes what the last user set, and
 * SubCount goes back to 1, not 0, to match a newly made object.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Asks for one more number to be drawn.</summary>
public sealed class HudNumberAddParam : IObjPooled
{
    public HudNumberParam HudParam;
    public EHudNumberEffectType EffectType;
    public EDamageHudType DamageType;
    public EElementalRestraint Restraint;
    public int SubCount = 1;
    public int MiniFrame, MaxFrame;
    public int Param1;

    public void OnRent() { }

    public void OnRecycle()
    {
        (HudParam, EffectType, DamageType, Restraint) = (default, default, default, default);
        (SubCount, MiniFrame, MaxFrame, Param1) = (1, 0, 0, 0);
    }

    public void Recycle() => ZObjectPool<HudNumberAddParam>.Shared.Recycle(this);
}
