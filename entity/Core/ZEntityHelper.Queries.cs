/*
 * Answers questions about entities for callers that hold an entity, a uuid or a table id, without
 * keeping state. The weight of an NPC comes from its table row first, then from the player's
 * quests, then from where the entity came from. The update getters read the ZPureUpdateTag
 * component of the entity. Lookups by uuid accept one that is not in the scene: they do nothing,
 * hand the uuid back or report false.
 */
using Halvor;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

// Small questions about an entity.
partial class ZEntityHelper
{
    /// <summary>NPCs with a task for the player come first.</summary>
    public static ENpcWeight CalculateNpcWeight(int baseId, EEntitySourceType entitySourceType)
    {
        // A scene tag or a function is enough for the top weight, even while there is no player
        // yet.
        if (NpcTableBase.Rows.TryGetValue(baseId, out var row) && (row.SceneTagId > 0 || row.NpcFunctionID.Length > 0))
            return ENpcWeight.ES;
        // Without a player or its character data the quests cannot be asked, and the source is not
        // looked at: a server NPC gets ELowest here, too.
        if (ZEntityMgr.Instance.PlayerEnt?.PureComponents.Get<CharDataComponent>().Data is not { } character)
            return ENpcWeight.ELowest;
        if (character.QuestList is { } quests)
            foreach (var questId in quests.QuestMap.Keys)
            {
                // A quest without a table row says nothing about the NPC and is passed over.
                if (!QuestTableBase.Rows.TryGetValue((int)questId, out var quest, false))
                    continue;
                // The first list gives ES, the second EA. Either may be missing, hence the length
                // checks; an NPC in both lists of a quest gets ES, as the first is asked before
                // the second.
                var marked = quest.NpcMarkedByQuest;
                if (marked.Length > 0 && marked[0].Contains(baseId))
                    return ENpcWeight.ES;
                if (marked.Length > 1 && marked[1].Contains(baseId))
                    return ENpcWeight.EA;
            }
        return entitySourceType == EEntitySourceType.EntitySourceServer ? ENpcWeight.EA : ENpcWeight.ELowest;
    }

    public static ZPureUpdateTag GetEntityUpdateTag(ZEntity entity) => entity.PureComponents.Get<ZPureUpdateTag>();

    public static bool GetEntityNeedUpdate(ZEntity entity) => entity.PureComponents.Get<ZPureUpdateTag>().NeedUpdate;

    public static double GetEntityUpdateTime(ZEntity entity) => entity.PureComponents.Get<ZPureUpdateTag>().UpdateTime;

    public static float GetEntityUpdateDeltaTime(ZEntity entity) => entity.PureComponents.Get<ZPureUpdateTag>().DeltaTime;

    public static void SetEntityAfterUpdate(long uuid, bool isAfterUpdate)
    {
        if (ZEntityMgr.Instance.TryGetEntity(uuid, out var entity))
            entity.IsAfterUpdate = isAfterUpdate;
    }

    /// <summary>The player, its summons and what it rides.</summary>
    public static bool IsZShowPlayer(ZEntity self) => self.IsPlayer || self.IsBelongPlayer || self.IsPlayerRideVehicle;

    /// <summary>Of whoever answers for the entity.</summary>
    public static long GetBelongUuid(long uuid) => ZEntityMgr.Instance.TryGetEntity(uuid, out var entity) ? entity.BelongUuid : uuid;

    /// <summary>
    /// A missing attribute, a missing map and an id that was never counted all give 0.
    /// </summary>
    public static int GetReviveCount(ZEntity entity, int reviveId) =>
        entity.GetAttr<ReviveInfo>(EAttrType.AttrReviveCount)?.ReviveCount is { } counts && counts.TryGetValue(reviveId, out var count) ? count : 0;

    /// <summary>
    /// Searches the rows of server entities only. The id is 0 if there is no row, so go by the
    /// result and not by the id.
    /// </summary>
    public static bool TryGetConfigIdByUuid(long uuid, out int configId)
    {
        var isKnown = SceneConfigMgr.Instance.TryGetEntityRowByUuid(uuid, out var row, EEntitySourceType.EntitySourceServer, false);
        configId = row?.Id ?? 0;
        return isKnown;
    }
}
