/*
 * Works out from combat state, hate list and invisibility whether a monster is after the player,
 * and keeps the answer in EAttrHatePlayer on the host. The pointer event and the display refresh
 * go out only when that answer flips. For a boss, oldIsInBattle_ tells whether the combat state
 * itself flipped, which switches its health display.
 */
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Whether a monster goes for the player: screens point to it, and a boss shows its health.</summary>
public sealed class MonsterBattleAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ =
        [ZAttrCreator.ToIndex(EAttrType.AttrCombatState), ZAttrCreator.ToIndex(EAttrType.AttrHateList), ZAttrCreator.ToIndex(EAttrModelType.EModelInvisible)];

    bool oldIsInBattle_;

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        var isInBattle = Host.GetAttr<int>(EAttrType.AttrCombatState) > 0;
        var isHating = isInBattle && !Host.GetAttr<bool>(EAttrModelType.EModelInvisible) && HatesPlayer();
        if (Host.GetAttr<bool>(EAttrLocalType.EAttrHatePlayer) != isHating)
        {
            Host.SetAttr(EAttrLocalType.EAttrHatePlayer, isHating);
            ZWorld.Instance.FireWorldEvent(EEventLocalType.PosPointerExistInBattleChange, isHating, Host.Uuid);
            GlobalBroker.GetPublisher<OnHudRefresh>().Publish(new(Host));
        }
        // A boss that enters battle far away gets false; one that leaves battle gets false at any
        // distance.
        if (Host.IsBoss && isInBattle != oldIsInBattle_)
            Host.SetBossUIEnabled(isInBattle && ZBattleUtils.IsBossNear(Host));
        oldIsInBattle_ = isInBattle;
    }

    protected override void OnDestroy()
    {
        // Takes the pointer away without asking whether one was shown.
        ZWorld.Instance.FireWorldEvent(EEventLocalType.PosPointerExistInBattleChange, false, Host.Uuid);
        oldIsInBattle_ = false;
    }

    /// <summary>
    /// A missing list counts as hating nobody; the search stops at the first entry with the
    /// player's id.
    /// </summary>
    bool HatesPlayer()
    {
        if (Host.GetAttr<RepeatedField<HateInfo>?>(EAttrType.AttrHateList) is { } hated)
            foreach (var entry in hated)
                if (entry.Uuid == ZEntityMgr.Instance.PlayerUuid)
                    return true;
        return false;
    }
}
