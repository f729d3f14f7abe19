/*
 * Works off the waiting removals and creations. Removals empty the Disappear lists of held
 * messages; creations take records from entityList_, hand the entity to ZEntityMgr and then apply
 * its data. Both finish with the client's own entities, which get a fresh time budget.
 */
using DAraz;
using Received = Zproto.WorldNtf.Types;

namespace Orvex.ZGame;

// What waits is done at the end of every frame, a millisecond's worth at a time. Behind a loading screen all of it is.
partial class ZEntityCreator
{
    static bool IsUnhurried => StageMgr.Instance.IsLoading || SceneDimensionMgr.Instance.IsInChange;

    public static void ProcessRemoveEntity()
    {
        var budget = new StepBudget(IsUnhurried);
        foreach (var call in pbEntList_)
        {
            var disappear = ((Received.SyncNearEntities)call.GetCallMsg()!).Disappear;
            while (disappear.Count > 0)
            {
                var gone = disappear[^1];
                // Taken out before the removal, so an exception cannot bring the same entry back
                // next frame.
                disappear.RemoveAt(disappear.Count - 1);
                ZEntityMgr.Instance.RemoveEntity(gone.Uuid, gone.Type);
                if (budget.IsUsedUp)
                    break;
            }
        }
        ZClientEntityMgr.Instance.ProcessRemoveClientEntity(IsUnhurried);
    }

    public static void ProcessAddEntity()
    {
        var isLoading = IsUnhurried;
        var budget = new StepBudget(isLoading);
        while (entityList_.Count > 0)
        {
            AddFirst(isLoading);
            if (budget.IsUsedUp)
                break;
        }
        // Finished records have taken their parts out of the messages, so an empty message is done
        // and can go. Walking backwards keeps the remaining indices valid.
        for (var i = pbDeltaList_.Count - 1; i >= 0; i--)
            if (pbDeltaList_[i].GetCallMsg() is Received.SyncNearDeltaInfo { DeltaInfos.Count: 0 })
                pbDeltaList_.RemoveAt(i);
        for (var i = pbEntList_.Count - 1; i >= 0; i--)
            if (pbEntList_[i].GetCallMsg() is Received.SyncNearEntities { Appear.Count: 0, Disappear.Count: 0 })
                pbEntList_.RemoveAt(i);
        ZClientEntityMgr.Instance.ProcessAddClientEntity(isLoading);
    }

    static void AddFirst(bool isLoading)
    {
        var data = entityList_[0];
        RemoveAtSwapBack(0);
        try
        {
            var entity = data.ZEnt!;
            if (!entity.Init())
                return;
            // From here on the manager answers for it, whatever happens.
            data.ZEnt = null;
            // Data is applied only to an entity that was accepted, the snapshot before the deltas
            // that came after it.
            if (!ZEntityMgr.Instance.AddEntity(entity, data.PbEnt.AppearType, isLoading))
                return;
            ParseEntityProto(entity, data.PbEnt);
            foreach (var (_, delta) in data.PbDeltaList)
                ParseEntityProto(entity, delta);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "uuid={0}, entType={1}", data.PbEnt.Uuid, data.PbEnt.EntType);
        }
        finally
        {
            // Also recycles the entity if Init failed or threw, because ZEnt is still set then.
            data.Recycle();
        }
    }
}
