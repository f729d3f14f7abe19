/*
 * Brings the local furniture in line with what the server reports. When a house appears, it is
 * entered in houses_ and its structures are summoned; later reports update or destroy single
 * pieces. An update writes the logical pose first, TakePose copies it into the movement
 * components, and UpdateFunctions passes on the structure that the house holds. While a piece is
 * being edited and its change is not saved, its preview keeps the player's pose.
 */
using DAraz;
using Zproto;

namespace Orvex.ZGame.Home;

// Furniture that the server knows. It has the same uuid here.
partial class EntityService
{
    /// <summary>
    /// A float, so that FromServer divides without cutting off the fraction: 1234 gives 1.234, not
    /// 1.
    /// </summary>
    const float Thousandths = 1000;

    public void CreateEntityByServer(Structure structure, long homeId, HouseEnt houseEnt) =>
        clientEntityMgr_.SummonClientEntity(EEntityType.EntHouseItem, structure.ItemId, PlaceOf(structure), TurnOf(structure), houseEnt.Uuid, false, true,
            new(homeId, structure.ClientUuid, structure.Uuid, structure.GroupId));

    public void UpdateEntityByServer(long uuid, Structure structure, long homeId, HouseEnt houseEnt)
    {
        if (GetEntity(uuid, false) is not { } item)
        {
            // It waits for its turn, with what was true before.
            clientEntityMgr_.RemoveClientEntity(uuid, Zproto.EDisappearType.EDisappearNormal);
            CreateEntityByServer(structure, homeId, houseEnt);
            return;
        }
        // Both attributes are written before TakePose, which reads them back; FollowChosen in turn
        // needs the preview that TakePose has set.
        item.SetLocalAttrVirtualPos(PlaceOf(structure));
        item.SetLocalAttrVirtualRot(TurnOf(structure));
        TakePose(item);
        if (SelectedEntitySet.Contains(uuid))
            FollowChosen(item);
        UpdateFunctions(item, houseItemFuncService_.UpdateFuncData);
    }

    public void DestroyEntityByServer(long uuid)
    {
        if (GetEntity(uuid, false) is not { } item)
        {
            clientEntityMgr_.RemoveClientEntity(uuid, Zproto.EDisappearType.EDisappearNormal);
            return;
        }
        // Asked before Deselect, so that the answer tells of the time when the piece was still
        // there.
        var wasChosen = SelectedEntitySet.Contains(uuid);
        Deselect(uuid);
        Remove(item);
        TellDestroyed(item);
        if (wasChosen)
            GoOnWithout(uuid);
    }

    /// <summary>The server keeps places in whole thousandths.</summary>
    internal static int ToServer(float metres) => (int)MathF.Floor(metres * Thousandths);

    /// <summary>
    /// Not an exact inverse of ToServer, which rounds down: 1.2345 becomes 1234 and returns as
    /// 1.234, while -0.0004 becomes -1 and returns as -0.001.
    /// </summary>
    internal static float FromServer(int thousandths) => thousandths / Thousandths;

    internal static Vector3 PlaceOf(Structure structure) =>
        new(FromServer(structure.Position.X), FromServer(structure.Position.Y), FromServer(structure.Position.Z));

    internal static Quaternion TurnOf(Structure structure) => new(structure.Quaternion.X, structure.Quaternion.Y, structure.Quaternion.Z, structure.Quaternion.W);

    /// <summary>From where the item logically is to what is edited of it.</summary>
    static void TakePose(HouseItemEnt? item)
    {
        // The subscription in the constructor casts with "as", so an entity of another kind
        // arrives here as null.
        if (item == null)
            return;
        var (position, rotation) = (item.GetLocalAttrVirtualPos(), item.GetLocalAttrVirtualRot());
        // Taken by reference, so that the assignment below reaches the stored components and not
        // copies. Current and target get the same value, which leaves no way between them.
        ref var move = ref item.PureComponents.Get<MoveComponent>();
        ref var turn = ref item.PureComponents.Get<RotateComponent>();
        (move.CurPosition, move.TargetPosition, turn.CurRotation, turn.TargetRotation) = (position, position, rotation, rotation);
        // What is moved here waits until that is kept or taken back.
        if (item.GetEntityState() != EEntityState.Editing || item.GetHomeServerUpdateState() != EntityServerUpdateState.NotUpdated)
            TakeSavedPose(item);
    }

    static void TakeSavedPose(HouseItemEnt item)
    {
        var (position, rotation) = (item.PureComponents.Get<MoveComponent>().CurPosition, item.PureComponents.Get<RotateComponent>().CurRotation);
        item.PureComponents.Get<PreviewMoveComponent>() = new() { CurPosition = position, TargetPosition = position, IsDirty = true };
        item.PureComponents.Get<PreviewRotateComponent>() = new() { CurRotation = rotation, TargetRotation = rotation, IsDirty = true };
        // A server uuid of 0 marks a piece that was never saved. It stays NotUpdated, and
        // OnExitEditState removes it.
        item.SetHomeServerUpdateState(item.GetServerUuid() == 0 ? EntityServerUpdateState.NotUpdated : EntityServerUpdateState.Updated);
    }

    /// <summary>Somebody else has moved it: the next turn goes on from there, unless it is in the hand.</summary>
    void FollowChosen(HouseItemEnt item)
    {
        // After TakePose, Updated means that the preview has taken over the server's pose. With
        // NotUpdated it may still show the player's own edit, and the controller stays with that.
        if (item.GetHomeServerUpdateState() != EntityServerUpdateState.Updated || item.Model is not ZModelHouseItem model || model.GetModelIsDragging())
            return;
        // The controller goes by models, which follow the preview only later.
        model.SetAttrGoPosition(item.GetPreviewPosition());
        model.SetAttrGoRotation(item.GetPreviewRotation());
        PlaceDragController();
    }

    void onHouseCreated(HouseEnt? house)
    {
        if (house == null)
            return;
        var homeId = house.GetHomeId();
        // A house that is already entered under this id keeps its place; the new one is only
        // reported.
        if (!houses_.TryAdd(homeId, house))
            ZDebug.LogError("house ent dict add failed, homeId={0}", homeId);
        // Until now nothing could be summoned for it.
        foreach (var structure in house.GetHouseStructDict().Values)
            CreateEntityByServer(structure, homeId, house);
    }

    void onHouseRemoved(HouseEnt? house)
    {
        // The entry itself is compared, not just the id, so that a house which goes doesn't strike
        // out another one entered under the same id.
        if (house != null && houses_.GetValueOrDefault(house.GetHomeId()) == house)
            houses_.Remove(house.GetHomeId());
    }

    /// <summary>
    /// Finds the structure through the item's home id and server uuid, so the house must be in
    /// houses_ by now. A missing house is logged; a missing structure ends it quietly, without an
    /// event.
    /// </summary>
    void UpdateFunctions(HouseItemEnt item, Action<HouseItemEnt, Structure> update)
    {
        if (!houses_.TryGetValue(item.GetHomeId(), out var house))
        {
            ZDebug.LogError("house ent not found, homeId={0}, houseItemEnt={1}", item.GetHomeId(), item.Uuid);
            return;
        }
        if (!house.TryGetHouseItemStructure(item.GetServerUuid(), out var structure))
            return;
        // Runs before the event, so that scripts which react to it find the new data.
        update(item, structure);
        CallLuaBridge.SendEvent("HomeEntityStructureUpdate", item.GetServerUuid());
    }
}
