/*
 * Sorts what the server says of nearby entities into what can be applied now, what has to wait and
 * what is dropped. New entities are made ready one by one and then handed on with the call;
 * changes go straight into entities that exist, and only the rest stays in the list for
 * ZEntityCreator. The call goes along because its message owns the entries that are still waiting.
 */
using DAraz;
using Orvex.ZGame;
using Quilmet.ZRpc;
using Zproto;
using Received = Zproto.WorldNtf.Types;

namespace Zservice;

// Both lists are thinned out in place, last to first: those who hold the call find in it what is still to be done.
public sealed partial class WorldNtfImpl
{
    public void SyncNearEntities(IStubCall call, RepeatedField<Entity> appear, RepeatedField<DisappearEntity> disappear)
    {
        var owner = (Received.SyncNearEntities)call.GetCallMsg()!;
        for (var i = appear.Count - 1; i >= 0; i--)
        {
            // Only entries that were made ready stay in the list.
            if (appear[i].Uuid == 0)
                ZDebug.LogError("[Ntf][SyncNearEntities]entity uuid == 0");
            else if (IsReady(appear[i], owner))
                continue;
            appear.RemoveAt(i);
        }
        ZEntityCreator.SortEntityReady();
        ZEntityCreator.AddPbEnt(call, appear, disappear);
    }

    static bool IsReady(Entity snapshot, Received.SyncNearEntities owner)
    {
        try
        {
            return ZEntityCreator.TryCreateEntityReady(snapshot, owner);
        }
        catch (Exception e)
        {
            // A snapshot that throws costs only itself; the others still appear.
            ZDebug.LogError(e, e.Message);
            return false;
        }
    }

    public void SyncNearDeltaInfo(IStubCall call, RepeatedField<AoiSyncDelta> deltaInfos)
    {
        var owner = (Received.SyncNearDeltaInfo)call.GetCallMsg()!;
        for (var i = deltaInfos.Count - 1; i >= 0; i--)
        {
            var delta = deltaInfos[i];
            if (ZEntityMgr.Instance.TryGetEntity(delta.Uuid, out var entity))
            {
                // Changes to an entity on its way out are dropped without a log.
                if (!entity.IsDestroying)
                    ZEntityCreator.ParseEntityProto(entity, delta);
            }
            else if (ZEntityCreator.TryParseDeltaReady(delta.Uuid, delta, owner))
                continue;
            else
                ZDebug.LogError("[SyncNearDeltaInfo]entity not exist in world, uuid={0}", delta.Uuid);
            deltaInfos.RemoveAt(i);
        }
        // Of three deltas, one for a living entity, one accepted for later and one unknown, only
        // the second is left here. With none left nobody needs the call any more, so it may be
        // recycled.
        if (deltaInfos.Count > 0)
            ZEntityCreator.AddPbEntDelta(call);
        else
            call.MarkAutoRecycle();
    }

    public void SyncToMeDeltaInfo(IStubCall call, AoiSyncToMeDelta? deltaInfo)
    {
        if (Player is not { } player)
        {
            ZDebug.LogError("[SyncToMeDeltaInfo]playerEnt not exist in world, uuid={0}", deltaInfo!.BaseDelta!.Uuid);
            return;
        }
        if (!player.IsDestroying)
            ZEntityCreator.ParseEntityProto(player, deltaInfo!);
    }
}
