using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Zproto;
using Received = Zproto.WorldNtf.Types;

namespace Orvex.ZGame;

/// <summary>
/// An entity that waits for its creation. Its snapshot, and the deltas that came meanwhile, stay in the messages that brought them;
/// once the record has done its work they leave them.
/// </summary>
public sealed class EntityData : IObjPooled
{
    Received.SyncNearEntities owner = null!;

    /// <summary>Null once somebody else answers for the entity.</summary>
    public ZEntity? ZEnt { get; set; }

    public Entity PbEnt { get; private set; } = null!;

    public ZList<(Received.SyncNearDeltaInfo Owner, AoiSyncDelta Delta)> PbDeltaList { get; private set; } = null!;

    /// <summary>Null if there can be no such entity.</summary>
    public static EntityData? Rent(Entity pbEnt, Received.SyncNearEntities nearEntities)
    {
        if (ZEntityCreator.CreateEntity(pbEnt.Uuid, pbEnt.EntType, pbAttr: pbEnt.Attrs, init: false) is not { } entity)
        {
            ZDebug.LogError("[EntityData.Rent]create entity failed, uuid={0}, type={1}", pbEnt.Uuid, pbEnt.EntType);
            return null;
        }
        var data = ZObjectPool<EntityData>.Shared.Rent();
        (data.ZEnt, data.PbEnt, data.owner) = (entity, pbEnt, nearEntities);
        return data;
    }

    public void OnRent() => PbDeltaList = ZList<(Received.SyncNearDeltaInfo, AoiSyncDelta)>.Rent(4);

    public void OnRecycle()
    {
        owner.Appear.Remove(PbEnt);
        foreach (var (notice, delta) in PbDeltaList)
            notice.DeltaInfos.Remove(delta);
        PbDeltaList.Recycle();
        ZEnt?.Recycle();
        (ZEnt, PbEnt, PbDeltaList, owner) = (null, null!, null!, null!);
    }

    public void Recycle() => ZObjectPool<EntityData>.Shared.Recycle(this);
}
