/*
 * Decides anew whether a boss's health is shown when positions change. A move of the player checks
 * all of BossDict, a move of a monster only that monster.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows the health of a boss that fights near the player.</summary>
[RegisterService]
public sealed class CheckBossUISystem : ZSystemBase
{
    public CheckBossUISystem(
        IPureEntityQuery<LocalAttrVirtualPosComponent, PlayerEntityTag> playerQuery, IPureEntityQuery<LocalAttrVirtualPosComponent, MonsterEntityTag> monsterQuery)
    {
        playerQuery.Subscribe<PureComponentChangedEvent<LocalAttrVirtualPosComponent>>(static _ =>
        {
            foreach (var (_, boss) in ZEntityMgr.Instance.BossDict)
                bossCheck(boss);
        }).DisposeWith(this);
        monsterQuery.Subscribe<PureComponentChangedEvent<LocalAttrVirtualPosComponent>>(static change => bossCheck(change.Aspect.Entity as ZEntity)).DisposeWith(this);
    }

    static void bossCheck(ZEntity? entity)
    {
        // Both conditions must hold. False is passed on as well, so a boss that has stopped
        // fighting or is no longer near is switched off at the next check.
        if (entity is { IsBoss: true })
            entity.SetBossUIEnabled(entity.GetAttr<int>(EAttrType.AttrCombatState) >= 1 && ZBattleUtils.IsBossNear(entity));
    }
}
