using System.Diagnostics.CodeAnalysis;
using DAraz;
using Zproto;

namespace Orvex.ZGame;

partial class ZEntityMgr
{
    public PlayerEnt? PlayerEnt => playerEnt_ ??= GetEntity(PlayerUuid) as PlayerEnt;

    public PlayerEnt? PlayerEntity => PlayerEnt;

    /// <summary>Of what the player steers: its vehicle or its character.</summary>
    public long MainEntUuid => PlayerEnt is { IsRiding: true } player
        && player.GetRideType() != ERideType.RideTypeRider && player.GetRideStage() != ERideStage.ERideDown ? player.GetAttrRideUuid() : PlayerUuid;

    /// <inheritdoc cref="MainEntUuid"/>
    public ZEntity? MainEnt => MainEntUuid is var uuid && uuid != PlayerUuid && GetEntity(uuid) is { } ridden ? ridden : PlayerEnt;

    public ZEntity? GetEntity(long uuid) => entityDict_.GetValueOrDefault(uuid);

    public ZEntity? GetEntity(EEntityType entType, long entId, bool isSummon = false, bool isClient = false) =>
        GetEntity((int)entType, entId, isSummon, isClient);

    public ZEntity? GetEntity(int entType, long entId, bool isSummon = false, bool isClient = false) =>
        GetEntity(ZEntity.EntIdToUuid(entType, entId, isSummon, isClient));

    public long GetUuid(int entType, int entId, bool isSummon = false, bool isClient = false) =>
        ZEntity.EntIdToUuid(entType, entId, isSummon, isClient);

    /// <summary>Does not find what is about to be removed.</summary>
    public bool TryGetEntity(long uuid, [NotNullWhen(true)] out ZEntity? entity)
    {
        entity = ZClientEntityMgr.Instance.IsEntityInRemoveCache(uuid) ? null : GetEntity(uuid);
        return entity != null;
    }

    public bool IsEntityActive(long uuid) => TryGetEntity(uuid, out _);

    /// <summary>True also for one that is still seen going, and until the next frame for one that is gone.</summary>
    public bool IsEntityExist(long uuid) =>
        TryGetEntity(uuid, out _) || TryGetDelayRemovedEntity(uuid, out _) || TryGetDestroyingEntity(uuid, out _);

    public bool TryGetDelayRemovedEntity(long uuid, [NotNullWhen(true)] out ZEntity? entity)
    {
        entity = null;
        if (delayRemoveDict_.Count > 0)
            foreach (var removed in delayRemoveDict_.Keys)
                if (removed.Uuid == uuid)
                    entity = removed;
        return entity != null;
    }

    public bool TryGetDestroyingEntity(long uuid, [NotNullWhen(true)] out ZEntity? entity)
    {
        entity = null;
        foreach (var destroying in destroyingList_)
            if (destroying.Uuid == uuid)
                entity = destroying;
        return entity != null;
    }

    /// <summary>The first one made from a template.</summary>
    public ZEntity? GetEntityByConfigId(int entType, int configId)
    {
        foreach (var entity in entityDict_.Values)
            if ((int)entity.EntType == entType && entity.GetAttr<int>(EAttrType.AttrId) == configId)
                return entity;
        return null;
    }

    public ZEntity? GetLevelEntity(long levelUuid) => levelEntityDict_.GetValueOrDefault(levelUuid);

    public ZEntity? GetLevelEntity(EEntityType entType, int entId) => GetLevelEntity((int)entType, entId);

    /// <param name="checkIsClient">looks up in the scene's configuration who makes the entity</param>
    public ZEntity? GetLevelEntity(int entType, int entId, bool checkIsClient = false) =>
        !checkIsClient || IsMadeByServer(entType, entId, out var uuid) ? GetLevelEntity(GetLevelEntityLevelUuId(entType, entId)) : GetEntity(uuid);

    /// <inheritdoc cref="GetLevelEntity(int, int, bool)"/>
    public long GetLevelEntityUuid(int entType, int entId, bool checkIsClient = false)
    {
        var levelUuid = GetLevelEntityLevelUuId(entType, entId);
        return !checkIsClient ? levelUuid : IsMadeByServer(entType, entId, out var uuid) ? GetLevelEntity(levelUuid)?.Uuid ?? 0 : uuid;
    }

    /// <summary>The number of a place in the scene's configuration, whoever makes the entity that stands there.</summary>
    public static long GetLevelEntityLevelUuId(int entType, int entId) => ZEntity.EntIdToUuid(entType, entId, false, true);

    /// <inheritdoc cref="GetLevelEntityLevelUuId(int, int)"/>
    public static long GetLevelEntityLevelUuId(EEntityType entType, int entId) => GetLevelEntityLevelUuId((int)entType, entId);

    public bool CheckHasBoss() => BossDict.Count > 0;

    /// <summary>No boss that lives is fighting.</summary>
    public bool CheckBossBattleComplete()
    {
        foreach (var boss in BossDict.Values)
            if ((EActorState)boss.GetAttrState() != EActorState.ActorStateDead && boss.GetAttr<int>(EAttrType.AttrCombatState) >= 1)
                return false;
        return true;
    }

    /// <param name="uuid">of the entity if it is made elsewhere, 0 for one that the scene does not know</param>
    static bool IsMadeByServer(int entType, int entId, out long uuid)
    {
        uuid = 0;
        if (!SceneConfigMgr.Instance.TryGetEntitySourceType(entType, entId, out var source))
            ZDebug.LogError("entity not found, entType={0}, entId={1}", entType, entId);
        else if (source == EEntitySourceType.EntitySourceServer)
            return true;
        else
            uuid = ZEntity.EntIdToUuid(entType, entId, false, source == EEntitySourceType.EntitySourceClient);
        return false;
    }
}
