/*
 * Turns the server's combat state into the local one and announces when it flips. OnCreate sets
 * the starting state without firing events; OnAttrChanged goes on only when the attribute differs
 * from GetIsInCombat. A flip of the player goes to the audio manager and a world event, that of
 * others to their display and OnAlertChange.
 */
using Orvex.ZAdare;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Whether somebody fights.</summary>
public sealed class BattleAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrCombatState), ZAttrCreator.ToIndex(EAttrType.AttrInBattleShow)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    bool IsFighting => Host.GetAttr<int>(EAttrType.AttrCombatState) > 0;

    protected override void OnCreate()
    {
        Host.SetLocalCombatData(IsFighting, Host.GetAttr<long>(EAttrType.AttrCombatStateTime));
        if (Host.IsPlayer)
            return;
        HudUtility.SetHudDisplayValue(Host.Model, EHudDisplaySource.EInHate, !IsFighting);
        ShowWeapon();
    }

    public override void OnAttrChanged()
    {
        // Comes before the comparison because AttrInBattleShow can change while the combat state
        // stays the same; after the early return such a change would be lost.
        ShowWeapon();
        var isFighting = IsFighting;
        if (Host.GetIsInCombat() == isFighting)
            return;
        Host.SetLocalCombatData(isFighting, Host.GetAttr<long>(EAttrType.AttrCombatStateTime));
        if (Host.IsPlayer)
        {
            ZAdareMgr.Instance.SetCombatState(isFighting);
            ZWorld.Instance.FireWorldEvent(EEventLocalType.CombatStateChange, isFighting);
            return;
        }
        HudUtility.SetHudDisplayValue(Host.Model, EHudDisplaySource.EInHate, !isFighting);
        if (isFighting)
        {
            // A fight replaces the alert, so the position event that AlertSystem fires with true
            // is fired here with false. Leaving a fight touches neither.
            HudUtility.SetHudDisplayValue(Host.Model, EHudDisplaySource.EAlert, false);
            ZWorld.Instance.FireWorldEvent(EEventLocalType.AlertPosStateChange, false, Host.Uuid);
        }
        GlobalBroker.GetPublisher<OnAlertChange>().Publish(new(Host));
    }

    void ShowWeapon()
    {
        if (Host is { IsPlayer: false, EntType: EEntityType.EntChar })
            Host.SetLocalAttrInBattleShow(Host.GetAttr<int>(EAttrType.AttrInBattleShow) > 0);
    }
}
