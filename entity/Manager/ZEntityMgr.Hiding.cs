/*
 * Decides which entities are drawn while groups of them are hidden. SetRenderVisibleByType counts
 * requests per hide type; for monsters, NPCs and other whole kinds it switches the group when the
 * count starts or ends, while the types that concern characters make ForceRefreshCharVisible judge
 * each character anew. IsShown and IsCharacterShown read the same counts, also for HideNewcomer,
 * so that late arrivals match their group. SetRenderVisible carries the decision to the models,
 * source by source.
 */
using DAraz.Pool.Collections;
using Orvex.ZUi;
using Zproto;

namespace Orvex.ZGame;

// Talks, cutscenes, photos and the player's own choice hide whole groups. They overlap, so requests are counted.
partial class ZEntityMgr
{
    /// <summary>
    /// Indexed by the value of the hide type, so CameraTeamMember has to stay the highest one.
    /// </summary>
    readonly int[] hideRequests = new int[(int)EntityRenderLayerHideType.CameraTeamMember + 1];

    /// <summary>The sources for which groups were hidden, a bit each. A release ends what any of them hid.</summary>
    int hidingSources = 1 << (int)EVisibleSource.ECommon;

    public bool IsInTalking { get; private set; }

    /// <summary>Counts: who hides a group twice shows it twice.</summary>
    public void SetRenderVisibleByType(EntityRenderLayerHideType hideType, bool visible, bool triggerNow = false, EVisibleSource source = EVisibleSource.ECommon)
    {
        ArgumentOutOfRangeException.ThrowIfEqual(hideType, EntityRenderLayerHideType.None);
        ref var requests = ref hideRequests[(int)hideType];
        // Never below 0, so a surplus release cannot cancel a later request. Two hides give 2; the
        // first release leaves 1 and the group stays hidden, the second gives 0 and shows it.
        requests = Math.Max(0, requests + (visible ? -1 : 1));
        hidingSources |= 1 << (int)source;
        // No single group stands for the character types, because one character can be friend,
        // guild member and teammate at once.
        if (GroupOf(hideType) is not { } group)
            ForceRefreshCharVisible(source, triggerNow);
        else if (requests == (visible ? 0 : 1))
            foreach (var entity in group.Values)
                SetRenderVisible(entity, visible, source, triggerNow);
    }

    /// <summary>Decides anew which other players are drawn.</summary>
    public void ForceRefreshCharVisible(EVisibleSource source, bool triggerNow = false)
    {
        hidingSources |= 1 << (int)source;
        foreach (var charId in CharIdList)
            if (TryGetEntity(ZEntity.CharIdToUuid(charId), out var character) && !character.IsPlayer)
                SetRenderVisible(character, IsShown(character), source, triggerNow);
    }

    /// <summary>
    /// Needs a matching ExitTalk, since the request on other players is counted. The player's own
    /// summons are hidden under ETalk instead and are not part of that count.
    /// </summary>
    public void EnterTalk()
    {
        IsInTalking = true;
        SetRenderVisibleByType(EntityRenderLayerHideType.OtherPlayer, false);
        if (PlayerEnt is { } player)
            ZEntityHelper.SetSummonModelRenderVisible(player, false, EVisibleSource.ETalk);
        ZModelLodManager.Instance.OnEnterTalk();
    }

    public void ExitTalk()
    {
        IsInTalking = false;
        SetRenderVisibleByType(EntityRenderLayerHideType.OtherPlayer, true);
        if (PlayerEnt is { } player)
            ZEntityHelper.SetSummonModelRenderVisible(player, true, EVisibleSource.ETalk);
    }

    /// <summary>Who arrives is hidden with its group, and what somebody summoned with its summoner.</summary>
    void HideNewcomer(ZEntity entity)
    {
        // The summoner's state is copied instead of judging the entity by its own kind, so a
        // summoned monster follows its summoner even while monsters are hidden.
        if (entity.TopSummoner is { } summoner)
            ZEntityHelper.CopyModelRenderVisible(entity, summoner);
        else if (!entity.IsPlayer && !IsShown(entity))
            SetRenderVisible(entity, false, EVisibleSource.ECommon);
    }

    void SetRenderVisible(ZEntity entity, bool visible, EVisibleSource source, bool triggerNow = false)
    {
        if (!visible)
        {
            ZEntityHelper.SetModelRenderVisible(entity, false, source, triggerNow: triggerNow);
            return;
        }
        // Hiding marks one source, but showing has to lift every source noted so far, or a model
        // would stay hidden by another one. With bits 0 and 3 set the loop runs from 0 to 3 and
        // shows for 0 and 3.
        for (var i = 0; hidingSources >> i != 0; i++)
            if ((hidingSources & 1 << i) != 0)
                ZEntityHelper.SetModelRenderVisible(entity, true, (EVisibleSource)i, triggerNow: triggerNow);
    }

    Dictionary<long, ZEntity>? GroupOf(EntityRenderLayerHideType hideType) => hideType switch
    {
        EntityRenderLayerHideType.Npc => NpcDict,
        EntityRenderLayerHideType.Monster => MonsterDict,
        EntityRenderLayerHideType.Toy => ToyDict,
        EntityRenderLayerHideType.Collection => CollectionDict,
        EntityRenderLayerHideType.Zone => ZoneDict,
        _ => null,
    };

    /// <summary>Collections and zones that arrive while their kind is hidden are seen.</summary>
    bool IsShown(ZEntity entity) => entity.EntType switch
    {
        EEntityType.EntMonster => !IsHidden(EntityRenderLayerHideType.Monster),
        EEntityType.EntNpc => !IsHidden(EntityRenderLayerHideType.Npc),
        EEntityType.EntToy => !IsHidden(EntityRenderLayerHideType.Toy),
        EEntityType.EntChar => IsCharacterShown(entity),
        _ => true,
    };

    /// <summary>
    /// OtherPlayer beats everything, and CameraTeamMember hides even friends. Hiding Nearby then
    /// leaves only guild members, friends and teammates, each unless their own type is hidden too:
    /// with Nearby and Union hidden, a guild member who is also a friend is still drawn.
    /// </summary>
    bool IsCharacterShown(ZEntity character)
    {
        if (IsHidden(EntityRenderLayerHideType.OtherPlayer))
            return false;
        var known = LuaDataMgr.Instance;
        if (IsHidden(EntityRenderLayerHideType.CameraTeamMember) && known.CameraMemberUuidSet.Contains(character.Uuid))
            return false;
        // The teammate list holds char ids, unlike the uuid sets. Without a player or a list the
        // comparison with true gives false.
        return !IsHidden(EntityRenderLayerHideType.Nearby)
            || (!IsHidden(EntityRenderLayerHideType.Union) && known.UnionUuidSet.Contains(character.Uuid))
            || (!IsHidden(EntityRenderLayerHideType.Friend) && known.FriendUuidSet.Contains(character.Uuid))
            || (!IsHidden(EntityRenderLayerHideType.Team) && PlayerEnt?.GetAttr<ZList<long>>(EAttrLocalType.ETeammateList)?.Contains(character.CharId) == true);
    }

    bool IsHidden(EntityRenderLayerHideType hideType) => hideRequests[(int)hideType] > 0;
}
