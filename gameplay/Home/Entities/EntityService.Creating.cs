using DAraz;
using DAraz.Pool.Collections;
using Halvor;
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
            var place = Settle(item, item.GetPreviewPosition(), item.GetPreviewPosition() + way, item.GetPreviewRotation());
            var copy = entityPosCheck_.Check(place) ? Summon(item.BaseId, homeId, place, item.GetPreviewRotation()) : 0;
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

    /// <summary>By the widest piece to its side, to the other one where there is no room, and farther as long as a copy would stand in an original.</summary>
    Vector3 WayToCopies(HouseItemEnt[] originals)
    {
        var widest = Vector3.Zero;
        foreach (var item in originals)
            if (OffsetOf(item.BaseId) is var own && own.Length > widest.Length)
                widest = item.GetPreviewRotation() * own;
        BeginGroup();
        foreach (var item in originals)
            AddToGroup(item, item.GetPreviewPosition(), item.GetPreviewRotation());
        for (var widths = 1; widths <= 2 * originals.Length; widths++)
            foreach (var wanted in (ReadOnlySpan<Vector3>)[widest * widths, widest * -widths])
                if (FitGroup(wanted) is { } way && originals.All(item => HasRoom(item, way, originals)))
                    return way;
        return FitGroup(widest) ?? Vector3.Zero;
    }

    bool HasRoom(HouseItemEnt copy, Vector3 way, HouseItemEnt[] originals) =>
        entityPosCheck_.Check(copy, copy.GetPreviewPosition() + way, copy.GetPreviewRotation()) && !originals.Any(item => IsIn(copy, way, item));

    static bool IsIn(HouseItemEnt item, Vector3 way, HouseItemEnt other)
    {
        var apart = item.GetPreviewPosition() + way - other.GetPreviewPosition();
        var room = FootprintOf(HalfOf(item.Model), item.GetPreviewRotation()) + FootprintOf(HalfOf(other.Model), other.GetPreviewRotation());
        return MathF.Abs(apart.X) < room.X - Touching && MathF.Abs(apart.Z) < room.Y - Touching;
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
        if (lastLookAt_ is { } first && lastCreation_ is { } newest && IsBetween(place, first, newest))
        {
            var beside = GroundBelow(newest + (OffsetOf(lastKind_) + OffsetOf(configId)) / 2);
            // A row that is full begins anew.
            place = entityPosCheck_.Check(beside) ? beside : first;
        }
        else
            lastLookAt_ = place;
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
        return ZClientEntityMgr.Instance.SummonClientEntity(EEntityType.EntHouseItem, configId, place, rotation, house.Uuid, false, true, new(homeId));
    }

    /// <summary>To the next of the same kind, by how wide it is.</summary>
    static Vector3 OffsetOf(int configId) => HousingItemsBase.Rows.TryGetValue(configId, out var item) && ModelTableBase.Rows.TryGetValue(item.ModelID, out var model)
        && model is { GoType: (int)ECollideType.CollideCube, GoData.Length: 3 } ? new(model.GoData[1], 0, 0) : Vector3.Zero;

    void ForgetCreations() => (lastCreation_, lastLookAt_) = (null, null);
}
