using System.Diagnostics.CodeAnalysis;
using DAraz.Pool.Collections;
using Orvex.Utility;
using Quilmet.ZRpc;
using Zproto;
using Received = Zproto.WorldNtf.Types;

namespace Orvex.ZGame;

// What the server tells waits here until a frame has time for it. A message is held as a whole for as long as anything in it waits:
// what is done leaves it.
partial class ZEntityCreator
{
    static readonly List<EntityData> entityList_ = new(128);
    static readonly ZList<IStubCall> pbDeltaList_ = ZList<IStubCall>.Rent(128, true);
    static readonly ZList<IStubCall> pbEntList_ = ZList<IStubCall>.Rent(32, true);

    /// <returns>false if nothing of the snapshot is left to do</returns>
    public static bool TryCreateEntityReady(Entity pbEnt, Received.SyncNearEntities nearEntities)
    {
        // An entity that has not gone yet simply stays, as what it is now.
        if (TryTakeDisappearance(pbEnt.Uuid) && ZEntityMgr.Instance.TryGetEntity(pbEnt.Uuid, out var entity))
        {
            entity.ParseAttrProto(pbEnt.Attrs, true);
            ParseEntityProto(entity, pbEnt);
            return false;
        }
        if (EntityData.Rent(pbEnt, nearEntities) is not { } data)
            return false;
        entityList_.Add(data);
        return true;
    }

    /// <summary>Those who were summoned come after all others, vehicles excepted.</summary>
    public static void SortEntityReady() => ZSortUtils.Sort(entityList_, static (a, b) => Rank(a).CompareTo(Rank(b)));

    /// <summary>Holds the call while anything is left in the two lists.</summary>
    public static void AddPbEnt(IStubCall call, RepeatedField<Entity> appear, RepeatedField<DisappearEntity> disappear)
    {
        for (var i = disappear.Count - 1; i >= 0; i--)
            if (TryRemoveEntityReady(disappear[i].Uuid))
                disappear.RemoveAt(i);
        if (appear.Count > 0 || disappear.Count > 0)
            pbEntList_.Add(call);
        else
            call.MarkAutoRecycle();
    }

    /// <summary>Keeps the delta for an entity that waits; false without such an entity.</summary>
    public static bool TryParseDeltaReady(long uuid, AoiSyncDelta pbDelta, Received.SyncNearDeltaInfo deltaOwner)
    {
        if (!TryGetEntityReady(uuid, out var data))
            return false;
        data.PbDeltaList.Add((deltaOwner, pbDelta));
        return true;
    }

    public static void AddPbEntDelta(IStubCall call) => pbDeltaList_.Add(call);

    public static bool TryGetEntityReady(long uuid, [NotNullWhen(true)] out EntityData? data)
    {
        foreach (var waiting in entityList_)
            if (waiting.PbEnt.Uuid == uuid)
            {
                data = waiting;
                return true;
            }
        data = null;
        return false;
    }

    public static bool TryRemoveEntityReady(long uuid)
    {
        if (!TryGetEntityReady(uuid, out var data))
            return false;
        RemoveAtSwapBack(entityList_.IndexOf(data));
        data.Recycle();
        return true;
    }

    public static void ClearEntityReady()
    {
        // The records still take their parts out of the messages.
        foreach (var data in entityList_)
            data.Recycle();
        entityList_.Clear();
        pbDeltaList_.Clear();
        pbEntList_.Clear();
    }

    static int Rank(EntityData data) => data.ZEnt is { IsVehicle: false, TopSummonUuid: not 0 } ? 1 : 0;

    static bool TryTakeDisappearance(long uuid)
    {
        foreach (var call in pbEntList_)
        {
            var disappear = ((Received.SyncNearEntities)call.GetCallMsg()!).Disappear;
            for (var i = disappear.Count - 1; i >= 0; i--)
                if (disappear[i].Uuid == uuid)
                {
                    disappear.RemoveAt(i);
                    return true;
                }
        }
        return false;
    }

    static void RemoveAtSwapBack(int index)
    {
        entityList_[index] = entityList_[^1];
        entityList_.RemoveAt(entityList_.Count - 1);
    }
}
