using DAraz;
using DAraz.Pool;
using Orvex.ZGame.Home;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Makes entities, and lets those that the server speaks of appear, change and go without holding up a frame.</summary>
public static partial class ZEntityCreator
{
    /// <summary>An entity with its first attributes, not yet in the scene. Null if there can be no such entity.</summary>
    /// <param name="pbAttr">what the server says of it; without that the ids count</param>
    /// <param name="init">false leaves <see cref="ZEntity.Init"/> to the caller</param>
    public static ZEntity? CreateEntity(
        long uuid, EEntityType entType, bool isPlayer = false, AttrCollection? pbAttr = null, int baseId = 0, int entId = 0,
        EEntitySourceType sourceType = EEntitySourceType.EntitySourceServer, bool init = true)
    {
        if (Rent(entType, isPlayer) is not { } entity)
        {
            ZDebug.LogError("invalid entityType, value={0}", entType);
            return null;
        }
        if (isPlayer)
            ZEntityMgr.Instance.PlayerUuid = uuid;
        var isMade = false;
        try
        {
            isMade = entity.PreInit(uuid, pbAttr, baseId, entId, sourceType) && (!init || entity.Init());
        }
        finally
        {
            if (!isMade)
            {
                entity.Recycle();
                if (isPlayer)
                    ZEntityMgr.Instance.PlayerUuid = 0;
            }
        }
        return isMade ? entity : null;
    }

    static ZEntity? Rent(EEntityType entType, bool isPlayer) => entType switch
    {
        EEntityType.EntMonster => ZObjectPool<MonsterEnt>.Shared.Rent(),
        EEntityType.EntNpc => ZObjectPool<NpcEnt>.Shared.Rent(),
        EEntityType.EntSceneObject => ZObjectPool<SceneObjectEnt>.Shared.Rent(),
        EEntityType.EntZone => ZObjectPool<ZoneEnt>.Shared.Rent(),
        EEntityType.EntBullet => ZObjectPool<BulletEnt>.Shared.Rent(),
        EEntityType.EntClientBullet => ZObjectPool<ClientBulletEnt>.Shared.Rent(),
        EEntityType.EntPet => ZObjectPool<PetEnt>.Shared.Rent(),
        EEntityType.EntChar => isPlayer ? ZObjectPool<PlayerEnt>.Shared.Rent() : ZObjectPool<CharEnt>.Shared.Rent(),
        EEntityType.EntDummy => ZObjectPool<DummyEnt>.Shared.Rent(),
        EEntityType.EntDrop => ZObjectPool<DropItemEnt>.Shared.Rent(),
        EEntityType.EntField => ZObjectPool<ZFieldEnt>.Shared.Rent(),
        EEntityType.EntTrap => ZObjectPool<TrapEnt>.Shared.Rent(),
        EEntityType.EntCollection => ZObjectPool<CollectionEnt>.Shared.Rent(),
        EEntityType.EntVehicle => ZObjectPool<VehicleEnt>.Shared.Rent(),
        EEntityType.EntToy => ZObjectPool<ToyEnt>.Shared.Rent(),
        EEntityType.EntCommunityHouse => ZObjectPool<HouseEnt>.Shared.Rent(),
        EEntityType.EntHouseItem => ZObjectPool<HouseItemEnt>.Shared.Rent(),
        _ => null,
    };
}
