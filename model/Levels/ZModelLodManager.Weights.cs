/*
 * Turns an entity's ties to the player, its kind and its distance into one number: a higher one
 * chooses its level earlier, and 0 or less means culled. Look gathers the player's side first. The
 * result of getDistanceFromPlayer goes into item.Dis, which calcWeight reads together with
 * item.MinLod, so both must be set before it runs. calcWeight settles special ties and culling
 * itself and leaves the rest to WeightOf.
 */
using Orvex.Utility.Quality;
using Zproto;

namespace Orvex.ZGame;

// How much a model matters: what the player has to do with comes first, then what is near.
partial class ZModelLodManager
{
    const float NEAR_DISTANCE_ = 20, RoomInGroup = 0.25f;
    const int PLAYER_WEIGHT = 200_000, DIALOG_WEIGHT = 190_000, BOSS_WEIGHT = 180_000, PLAYER_VEHICLE_WEIGHT = 170_000, TEAM_WEIGHT = 110_000, PHOTO_TEAM_WEIGHT = 108_000,
        CHAR_WEIGHT = 60_000, NPC_WEIGHT = 40_000, NORMAL_WEIGHT = 10_000, NEAR_ADDI_WEIGHT = 40_000, ADDI_WEIGHT = 1000;

    static EModelLod MinLodOf(ZEntity entity)
    {
        // Zones notice who comes, and hold back: somebody fast or called there would be through before the next pass.
        if (entity.EntType is EEntityType.EntHouseItem or EEntityType.EntZone)
            return EModelLod.ELod3;
        var lod = entity.IsBoss ? EModelLod.ELod1 : entity.GetLocalAttrIsIndependentView() ? EModelLod.ELod3 : EModelLod.ECulling;
        // A configured level above 0 can make the promise finer but cannot take it back, because
        // the smaller number is kept.
        if (SceneConfigMgr.Instance.TryGetEntityRow(entity.ConfigUuid, out var row, entity.EntId, entity.SourceType, false) && row.MinModelLod > 0)
            lod = (EModelLod)Math.Min((int)lod, row.MinModelLod);
        return lod;
    }

    /// <summary>From where distances count, and who the player has to do with.</summary>
    readonly record struct Surroundings(PlayerEnt? Player, Vector3 Center, long Partner, long Ride, long Hand, long Team);

    Surroundings Look()
    {
        var player = ZEntityMgr.Instance.PlayerEnt;
        var center = useCameraForCenter_ ? CameraManager.Instance.LodCalculatePos : player?.GetLocalAttrVirtualPos() ?? default;
        // Ties that do not hold right now are 0, and calcWeight passes over those; otherwise
        // anybody without a mount would match a player without one.
        return player == null ? new(null, center, 0, 0, 0, 0) : new(player, center, ZEntityMgr.Instance.IsInTalking ? player.GetInteractionUuid() : 0, player.GetAttrRideUuid(),
            player.GetAttr<int>(EAttrLocalType.EMultiActionState) != 0 ? player.GetAttr<long>(EAttrLocalType.EHandInHandOtherId) : 0, player.GetTeamId());
    }

    /// <summary>
    /// Measures to the edge, not to the middle, and gives 0 inside it. A single body takes off its
    /// scaled radius, a group 0.25 for each member: 8 members whose middle is 15 away count as 13
    /// away.
    /// </summary>
    static float getDistanceFromPlayer(ZEntity entity, ModelDisplayItem item, in Surroundings around)
    {
        if (entity == around.Player)
            return 0;
        // Those who came as a group are as near as its middle.
        if (ZClientEntityMgr.Instance.TryGetEntityGroupInfo(entity, out _, out var count, out var center))
            return Math.Max((center - around.Center).Length - count * RoomInGroup, 0);
        return Math.Max((entity.GetAttrGoPosition() - around.Center).Length - item.Radius * item.Scale, 0);
    }

    int calcWeight(ZEntity entity, ModelDisplayItem item, in Surroundings around)
    {
        if (entity == around.Player)
            return PLAYER_WEIGHT;
        if (isSummonCulling(item))
            return 0;
        // Partner, ride and held hand are tested before the cull distance, so they stay however
        // far away they are.
        if (around.Partner != 0 && around.Partner == item.Uid)
            return DIALOG_WEIGHT;
        if (around.Ride != 0 && (item.Uid == around.Ride || entity.GetAttrRideUuid() == around.Ride) || around.Hand != 0 && around.Hand == entity.EntId)
            return PLAYER_VEHICLE_WEIGHT;
        if (item.MinLod == EModelLod.ECulling && item.Dis > (item.EntType == EEntityType.EntNpc ? NpcCullDistance : ModelCullDistance))
            return 0;
        // Can be negative: an ordinary thing with a promised level, 1200 away, gets 10000 - 12000
        // = -2000, which is then lifted to 1.
        var weight = WeightOf(entity, item, around);
        // Who is promised a level is always shown.
        return item.MinLod == EModelLod.ECulling ? weight : Math.Max(weight, 1);
    }

    static int WeightOf(ZEntity entity, ModelDisplayItem item, in Surroundings around)
    {
        // A distance of 1 costs 10 points. A character at 25 gets 60000 - 250 = 59750, less than
        // an NPC at 15, which has 40000 + 40000 - 150 = 79850 before its own weight is added.
        var far = (int)(item.Dis * 10);
        var near = item.Dis <= NEAR_DISTANCE_ ? NEAR_ADDI_WEIGHT : 0;
        switch (entity)
        {
            case { IsBoss: true }:
                return BOSS_WEIGHT;
            case NpcEnt npc:
                var weight = NPC_WEIGHT + near - far;
                // NpcWeight is added to a positive sum alone, so it cannot bring back an NPC that
                // distance has already taken to 0 or below.
                return weight > 0 ? weight + (int)npc.NpcWeight * ADDI_WEIGHT : weight;
            case CharEnt when around.Team > 0 && entity.GetTeamId() == around.Team:
                return TEAM_WEIGHT - far;
            case CharEnt when around.Player is { } player && ZEntityHelper.IsInPhotoTeam(player) && ZEntityHelper.IsInPhotoTeam(entity):
                return PHOTO_TEAM_WEIGHT - far;
            case ToyEnt when item.TopSummonUuid == around.Player?.Uuid:
                return PLAYER_WEIGHT;
            case CharEnt or VehicleEnt or ToyEnt:
                return CHAR_WEIGHT + near - far;
            default:
                return NORMAL_WEIGHT + near - far;
        }
    }

    /// <summary>Who rides or came together is seen together.</summary>
    static void updateGroupInfo(ZEntity entity, ModelDisplayItem item) =>
        item.GroupId = entity is NpcEnt npc ? npc.GroupId : entity.IsVehicle ? entity.Uuid
            : entity.GetAttrRideMagneticQueueId() is not 0 and var queue ? queue : entity.GetAttrRideUuid();

    /// <summary>What belongs to a hidden character is hidden, too.</summary>
    bool isSummonCulling(ModelDisplayItem item) =>
        item.TopSummonUuid >= 1 && item.TopSummonUuid != ZEntityMgr.Instance.PlayerUuid && item.EntType != EEntityType.EntVehicle
        && ZEntity.UuidToEntType(item.TopSummonUuid) == EEntityType.EntChar
        && (!displayDict_.TryGetValue(item.TopSummonUuid, out var summoner) || summoner.Lod == EModelLod.ECulling);
}
