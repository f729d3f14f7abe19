using Halvor;
using Halvor.Table;
using Orvex.Utility.Quality;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// How much a model matters: what the player has to do with comes first, then what is near.
partial class ZModelLodManager
{
    const float NEAR_DISTANCE_ = 20;
    const int PLAYER_WEIGHT = 200_000, DIALOG_WEIGHT = 190_000, BOSS_WEIGHT = 180_000, PLAYER_VEHICLE_WEIGHT = 170_000, TEAM_WEIGHT = 110_000,
        CHAR_WEIGHT = 60_000, NPC_WEIGHT = 40_000, NORMAL_WEIGHT = 10_000, NEAR_ADDI_WEIGHT = 40_000, ADDI_WEIGHT = 1000;

    static EModelLod MinLodOf(ZEntity entity)
    {
        if (entity.EntType == EEntityType.EntHouseItem)
            return EModelLod.ELod3;
        var lod = entity.IsBoss ? EModelLod.ELod1 : entity.GetLocalAttrIsIndependentView() ? EModelLod.ELod3 : EModelLod.ECulling;
        if (SceneConfigMgr.Instance.TryGetEntityRow(entity.ConfigUuid, out var row, entity.EntId, entity.SourceType, false) && row.MinModelLod > 0)
            lod = (EModelLod)Math.Min((int)lod, row.MinModelLod);
        return lod;
    }

    float getDistanceFromPlayer(ZEntity entity, float radius, float scale)
    {
        if (entity.IsPlayer)
            return 0;
        var center = useCameraForCenter_ && ZTransformUtility.ScenceCamera is { } camera ? camera.Transform.Position
            : ZEntityMgr.Instance.PlayerEnt?.GetLocalAttrVirtualPos() ?? default;
        return Math.Max((entity.GetAttrGoPosition() - center).Length - radius * scale, 0);
    }

    int calcWeight(ModelDisplayItem item, PlayerEnt? player)
    {
        if (ZEntityMgr.Instance.GetEntity(item.Uid) is not { } entity)
            return 0;
        if (entity == player)
            return PLAYER_WEIGHT;
        if (isSummonCulling(item))
            return 0;
        if (player != null)
        {
            if (player.Model is { InDialogue: true } && player.GetInteractionUuid() == item.Uid)
                return DIALOG_WEIGHT;
            if (player.GetAttrRideUuid() is var ride and not 0 && (item.Uid == ride || entity.GetAttrRideUuid() == ride))
                return PLAYER_VEHICLE_WEIGHT;
        }
        if (item.MinLod == EModelLod.ECulling && item.Dis > (item.EntType == EEntityType.EntNpc ? NpcCullDistance : ModelCullDistance))
            return 0;
        var weight = WeightOf(entity, item, player);
        // Who is promised a level is always shown.
        return item.MinLod == EModelLod.ECulling ? weight : Math.Max(weight, 1);
    }

    static int WeightOf(ZEntity entity, ModelDisplayItem item, PlayerEnt? player)
    {
        var far = (int)(item.Dis * 10);
        var near = item.Dis <= NEAR_DISTANCE_ ? NEAR_ADDI_WEIGHT : 0;
        switch (entity)
        {
            case { IsBoss: true }:
                return BOSS_WEIGHT;
            case NpcEnt npc:
                var weight = NPC_WEIGHT + near - far;
                return weight > 0 ? weight + (int)npc.NpcWeight * ADDI_WEIGHT : weight;
            case CharEnt when player != null && player.GetAttr<long>(EAttrType.AttrTeamId) is var team and > 0 && entity.GetAttr<long>(EAttrType.AttrTeamId) == team:
                return TEAM_WEIGHT - far;
            case ToyEnt when player != null && item.TopSummonUuid == player.Uuid:
                return PLAYER_WEIGHT;
            case CharEnt or VehicleEnt or ToyEnt:
                return CHAR_WEIGHT + near - far;
            default:
                return NORMAL_WEIGHT + near - far;
        }
    }

    /// <summary>Who rides together is seen together.</summary>
    static void updateGroupInfo(ZEntity entity, ModelDisplayItem item) => item.GroupId = entity.IsVehicle ? entity.Uuid : entity.GetAttrRideUuid();

    /// <summary>What belongs to a hidden character is hidden, too.</summary>
    bool isSummonCulling(ModelDisplayItem item) =>
        item.TopSummonUuid >= 1 && item.TopSummonUuid != ZEntityMgr.Instance.PlayerUuid && item.EntType != EEntityType.EntVehicle
        && ZEntity.UuidToEntType(item.TopSummonUuid) == EEntityType.EntChar
        && (!displayDict_.TryGetValue(item.TopSummonUuid, out var summoner) || summoner.Lod == EModelLod.ECulling);
}
