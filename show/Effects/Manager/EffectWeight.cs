/*
 * Ranks effects so that the sharing out of places can serve the weightiest first. Of tests the
 * player and bosses, then the important flag, then the kind of owner, and the first match decides.
 * The levels lie 10000 apart, so distance orders effects within a level long before it crosses
 * one.
 */
using Orvex.ZGame;
using Zproto;

namespace Orvex.ZEffect;

/// <summary>How much an effect matters to the player. Its distance in metres goes off.</summary>
static class EffectWeight
{
    const int PlayerWeight = 70000, BossWeight = 60000, ImportantWeight = 50000, MonsterWeight = 40000, SecondImportantWeight = 30000, NpcWeight = 20000, NormalWeight = 10000;

    public static int Of(EffectContext? context)
    {
        if (context is null)
            return 0;
        var entities = ZEntityMgr.Instance;
        var isPlayers = context.BelongUuid != 0 && context.BelongUuid == entities.PlayerUuid;
        // Hits and bullet ends of the player or a boss drop to 30000, below a monster's 40000.
        // This returns before IsImportant is read, so that flag can't lift them.
        if (isPlayers || entities.BossDict.ContainsKey(context.BelongUuid))
            return context.SubSource is EBattleSourceType.EBeHit or EBattleSourceType.EBulletDestroy ? SecondImportantWeight : isPlayers ? PlayerWeight : BossWeight;
        if (context.IsImportant)
            return ImportantWeight;
        return entities.GetEntity(context.BelongUuid) is not { } owner ? NormalWeight : owner.EntType switch
        {
            EEntityType.EntMonster => MonsterWeight,
            EEntityType.EntNpc => NpcWeight,
            EEntityType.EntChar when owner.GetCampWithPlayer() == ECampRelation.Team => SecondImportantWeight,
            _ => NormalWeight,
        };
    }
}
