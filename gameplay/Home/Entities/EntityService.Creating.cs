using DAraz;
using DAraz.Pool.Collections;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame.Home;

// New furniture. What is made again and again at the same place stands in a row.
partial class EntityService
{
    const int FoundNoPlace = 1044001;
    const float LongestFall = 10;

    /// <summary>Metres that a way over the ground is longer than a straight one.</summary>
    const float Uneven = 0.05f;

    Vector3? lastCreation_, lastLookAt_;
    int lastKind_;

    public void CreateEntity(int configId, long homeId)
    {
        if (!IsSceneValid())
            return;
        if (CreateBelowCamera(configId, homeId) == 0)
            CallLuaBridge.ShowTips(FoundNoPlace);
    }

    public ZList<long>? CopyEntity(long[] uuids, long homeId)
    {
        var originals = new HouseItemEnt[uuids.Length];
        for (var i = 0; i < uuids.Length; i++)
        {
            if (GetEntity(uuids[i], true) is not { } item)
                return null;
            originals[i] = item;
        }
        var (way, copies) = (WayToCopies(originals), ZList<long>.Rent(uuids.Length));
        foreach (var item in originals)
        {
            var (from, turn) = (item.GetPreviewPosition(), item.GetPreviewRotation());
            var copy = way is { } aside ? Summon(item.BaseId, homeId, Settle(item, from, from + aside, turn), turn) : 0;
            if (copy == 0)
            {
                CallLuaBridge.ShowTips(FoundNoPlace);
                copies.Recycle();
                return null;
            }
            copies.Add(copy);
        }
        return copies;
    }

    long CreateBelowCamera(int configId, long homeId)
    {
        if (CameraManager.Instance.GetCameraLookAtTrans() is not { } lookAt)
        {
            ZDebug.LogError("look at trans not found");
            return 0;
        }
        var place = Below(lookAt.Position);
        // The camera may still be on its way there.
        if (!entityPosCheck_.Check(place) && CameraManager.Instance.StateMachineContext?.HomeEditLookAtPos is { } middle)
            place = Below(middle);
        if (!entityPosCheck_.Check(place))
            return 0;
        Vector3? beside = null;
        if (lastLookAt_ is { } first && lastCreation_ is { } newest && IsBetween(place, first, newest))
            (beside, place) = (FindRoom(configId, GroundBelow(newest + (OffsetOf(lastKind_) + OffsetOf(configId)) / 2)), first);
        else
            lastLookAt_ = place;
        // A row that is full begins anew.
        place = beside ?? FindRoom(configId, place) ?? place;
        return Summon(configId, homeId, place, default);
    }

    /// <summary>The eye follows the newest piece of a row, and may still be on its way there.</summary>
    static bool IsBetween(Vector3 place, Vector3 first, Vector3 newest) => (place - first).Length + (newest - place).Length < (newest - first).Length + Uneven;

    Vector3 Below(Vector3 eye) =>
        ZPhysics.CheckCollideRayCast(eye, Vector3.Down, ZLayerUtils.LAYER_MASK_DEFAULT, LongestFall, out var ground) ? ground.Point : eye - entityPosCheck_.LandLookAtPosOffset;

    long Summon(int configId, long homeId, Vector3 place, Quaternion rotation)
    {
        if (!houses_.TryGetValue(homeId, out var house))
        {
            ZDebug.LogError("not find houseEnt, homeId={0}", homeId);
            return 0;
        }
        (lastCreation_, lastKind_) = (place, configId);
        return clientEntityMgr_.SummonClientEntity(EEntityType.EntHouseItem, configId, place, rotation, house.Uuid, false, true, new(homeId));
    }

    /// <summary>To the next of the same kind, by how wide it is.</summary>
    static Vector3 OffsetOf(int configId) => new(2 * HalfOf(configId).X, 0, 0);

    void ForgetCreations() => (lastCreation_, lastLookAt_) = (null, null);
}
