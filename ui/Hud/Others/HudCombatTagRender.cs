using Orvex.ZGame;

namespace Orvex.Hud;

/// <summary>What monsters show that have noticed somebody or begin to fight.</summary>
public sealed class HudCombatTagRender() : HudRender<HudCombatTagRender, HudCombatTag>(EHudClass.ECombatTag)
{
    /// <param name="getAlertFunc">from 0 to 100</param>
    public void AddCombatTag(long combatTagId, HudLayoutGroups groups, ECombatTag tag, Func<Vector3> getPosFunc, Func<float>? getAlertFunc)
    {
        if (tag == ECombatTag.Fight && Get(combatTagId) is not HudCombatFightTag)
            Add<HudCombatFightTag>(combatTagId, getPosFunc).Init(groups);
        else if (tag == ECombatTag.Alert && Get(combatTagId) is not HudCombatAlertTag { IsEnding: false })
            Add<HudCombatAlertTag>(combatTagId, getPosFunc).Init(groups, getAlertFunc);
    }

    public HudCombatTag? GetCombatTag(long combatTagId) => Get(combatTagId);

    public void ReleaseCombatTag(long combatTagId) => Release(combatTagId);

    /// <summary>No new one until somebody is noticed again.</summary>
    protected override void OnFinished(long id) => HudUtility.SetHudDisplayValue(ZEntityMgr.Instance.GetEntity(id)?.Model, EHudDisplaySource.EAlert, true);
}
