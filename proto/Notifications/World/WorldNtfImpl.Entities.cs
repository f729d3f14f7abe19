using DAraz;
using Quilmet.ZRpc;
using Zproto;
using Received = Zproto.WorldNtf.Types;

namespace Zservice;

// Both lists are thinned out in place, last to first: those who hold the call find in it what is still to be done.
public sealed partial class WorldNtfImpl
{
    public void SyncNearEntities(IStubCall call, RepeatedField<Entity> appear, RepeatedField<DisappearEntity> disappear)
    {
        if (entities == null)
        {
            call.MarkAutoRecycle();
            return;
        }
        var owner = call.GetCallMsg() as Received.SyncNearEntities;
        for (var i = appear.Count - 1; i >= 0; i--)
        {
            if (appear[i].Uuid == 0)
                ZDebug.LogError("[Ntf][SyncNearEntities]entity uuid == 0");
            else if (IsReady(appear[i], owner))
                continue;
            appear.RemoveAt(i);
        }
        entities.SortEntityReady();
        entities.AddPbEnt(call, appear, disappear);
    }

    bool IsReady(Entity snapshot, object? owner)
    {
        try
        {
            return entities!.TryCreateEntityReady(snapshot, owner);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
            return true;
        }
    }

    public void SyncNearDeltaInfo(IStubCall call, RepeatedField<AoiSyncDelta> deltaInfos)
    {
        if (entities == null)
        {
            call.MarkAutoRecycle();
            return;
        }
        var owner = call.GetCallMsg() as Received.SyncNearDeltaInfo;
        for (var i = deltaInfos.Count - 1; i >= 0; i--)
        {
            var delta = deltaInfos[i];
            if (entities.TryGetEntity(delta.Uuid, out var entity))
            {
                if (!entity.IsDestroying)
                    entities.ParseEntityProto(entity, delta);
            }
            else if (entities.TryParseDeltaReady(delta.Uuid, delta, owner))
                continue;
            else
                ZDebug.LogError("[SyncNearDeltaInfo]entity not exist in world, uuid={0}", delta.Uuid);
            deltaInfos.RemoveAt(i);
        }
        if (deltaInfos.Count > 0)
            entities.AddPbEntDelta(call);
        else
            call.MarkAutoRecycle();
    }

    public void SyncToMeDeltaInfo(IStubCall call, AoiSyncToMeDelta? deltaInfo)
    {
        if (entities == null)
            return;
        if (Player is not { } player)
        {
            ZDebug.LogError("[SyncToMeDeltaInfo]playerEnt not exist in world, uuid={0}", deltaInfo!.BaseDelta!.Uuid);
            return;
        }
        if (player.IsDestroying)
            return;
        entities.ParseEntityProto(player, deltaInfo!.BaseDelta!);
        player.OnHateChange(deltaInfo.SyncHateIds);
        player.SkillCdBegin(deltaInfo.SyncSkillCDs);
        player.OnBattleResCdChange(deltaInfo.FightResCDs);
    }
}
