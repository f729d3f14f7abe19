/*
 * Sends edited house items to the world server as add, delete and update ops, and brings the local
 * entities in line with the answer. Both save methods end in Save, which copies the previewed
 * place into the move and rotate components, builds the ops from those components, notes what was
 * removed and sends without waiting. The answer comes back in updateDataToServer and is settled op
 * by op in Take. An item's server update state tells whether it is on its way, and removed_ holds
 * what RestoreRemoved can send again as adds.
 */
using DAraz;
using DAraz.Pool.Collections;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zproxy;
using Zservice;

namespace Orvex.ZGame.Home;

// What was edited becomes true here when it is sent, and stays so unless the server refuses.
partial class HomeDataService
{
    /// <summary>
    /// One entry is what a single save removed, already turned into add ops, with the latest on
    /// top. Remember pushes, RestoreRemoved pops and SetIsEditing clears.
    /// </summary>
    readonly Stack<RepeatedField<StructureOp>> removed_ = [];

    public bool HasRemoved => removed_.Count > 0;

    /// <summary>
    /// Save's result is dropped, so the caller does not learn that there was no connection.
    /// </summary>
    public void SaveEntity(long uuid)
    {
        if (entityService_.GetEntity(uuid, true) is { } item)
            Save([item]);
    }

    /// <summary>
    /// The result tells that a request was sent, not that the server agreed. An empty selection
    /// also gives true while connected, and sends a request without ops.
    /// </summary>
    public bool SaveSelectEntities()
    {
        var items = new List<HouseItemEnt>();
        foreach (var uuid in entityService_.SelectedEntitySet)
            if (entityService_.GetEntity(uuid, true) is { } item)
                items.Add(item);
        return Save(items);
    }

    public void RestoreRemoved()
    {
        // The connection is asked for first: without one TryPop does not run, and the batch stays
        // on the stack for another try.
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is { } server && removed_.TryPop(out var ops))
            updateDataToServer(server, EditingHomeId, ops).Forget();
    }

    bool Save(List<HouseItemEnt> items)
    {
        // Leaving before any item is touched keeps components and update states as they were, so
        // the same items can be saved later.
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } server)
            return false;
        var ops = RepeatedField<StructureOp>.Rent();
        foreach (var item in items)
        {
            // What goes stood where it was kept, wherever it was dragged since.
            if (item.GetEntityState() != EEntityState.Destroyed || item.GetServerUuid() == 0)
                syncPreviewData(item);
            // Comes after the sync, because the op takes its place from the components that
            // syncPreviewData has just written.
            if (createStructureOp(item) is { } op)
                ops.Add(op);
        }
        Remember(items);
        updateDataToServer(server, EditingHomeId, ops).Forget();
        return true;
    }

    /// <summary>Tables before what stood on them, for which there may be no more room. What is still on its way to the server comes back by itself.</summary>
    void Remember(List<HouseItemEnt> items)
    {
        // An item the server never knew sends no op when it is destroyed, yet it is kept here, so
        // it can still be set up again.
        var gone = items.FindAll(item => item.GetEntityState() == EEntityState.Destroyed && item.GetHomeServerUpdateState() != EntityServerUpdateState.Updating);
        if (gone.Count == 0)
            return;
        var ops = RepeatedField<StructureOp>.Rent();
        // Lower preview heights go first: a lamp at 0.8 follows the table at 0.
        foreach (var item in gone.OrderBy(item => item.GetPreviewPosition().Y))
        {
            var op = StructureOp.Rent();
            (op.OpType, op.Structure) = (StructureOpType.StructureOpTypeAdd, createStructure(item));
            // By the uuid the server knows how it was painted and what grew there.
            op.Structure.ClientUuid = 0;
            ops.Add(op);
        }
        // One push for the whole save, so one RestoreRemoved brings back what was removed
        // together.
        removed_.Push(ops);
    }

    /// <summary>
    /// Writes through refs, so the values land in the stored components. From here on CurPosition
    /// and CurRotation are what was sent, and onEntitySaveSuccess compares the preview with them.
    /// </summary>
    static void syncPreviewData(HouseItemEnt item)
    {
        var (position, rotation) = (item.GetPreviewPosition(), item.GetPreviewRotation());
        ref var move = ref item.PureComponents.Get<MoveComponent>();
        ref var turn = ref item.PureComponents.Get<RotateComponent>();
        (move.CurPosition, move.TargetPosition, turn.CurRotation, turn.TargetRotation) = (position, position, rotation, rotation);
    }

    /// <returns>null for what is on its way already, and for what the server has never known</returns>
    static StructureOp? createStructureOp(HouseItemEnt item)
    {
        // A new item is marked below when its add goes out, so a second save before the answer
        // does not add it twice. Updates and deletes are not marked here and can be sent again
        // meanwhile.
        if (item.GetHomeServerUpdateState() == EntityServerUpdateState.Updating)
            return null;
        var (isNew, isDestroyed) = (item.GetServerUuid() == 0, item.GetEntityState() == EEntityState.Destroyed);
        if (isNew && isDestroyed)
            return null;
        if (isNew)
            item.SetHomeServerUpdateState(EntityServerUpdateState.Updating);
        var op = StructureOp.Rent();
        // Server uuid 0 means the server does not know the item. So uuid 0 and standing is an add,
        // uuid 42 and destroyed a delete, uuid 42 and standing an update.
        op.OpType = isDestroyed ? StructureOpType.StructureOpTypeDelete : isNew ? StructureOpType.StructureOpTypeAdd : StructureOpType.StructureOpTypeUpdate;
        op.Structure = createStructure(item);
        return op;
    }

    static Structure createStructure(HouseItemEnt item)
    {
        // Reads the kept place, not the preview. For a destroyed item with a server uuid that is
        // where it stood before any unsaved drag.
        var (position, rotation) = (item.PureComponents.Get<MoveComponent>().CurPosition, item.PureComponents.Get<RotateComponent>().CurRotation);
        // Uuid is the server's name for the item and ClientUuid the local one. Take finds a new
        // piece by the second, since the first is still 0 when it is sent.
        var structure = Structure.Rent();
        (structure.Uuid, structure.ClientUuid, structure.ItemId) = (item.GetServerUuid(), item.GetClientUuId(), item.GetAttr<int>(EAttrType.AttrId));
        structure.Position = new() { X = EntityService.ToServer(position.X), Y = EntityService.ToServer(position.Y), Z = EntityService.ToServer(position.Z) };
        structure.Quaternion = new(rotation.X, rotation.Y, rotation.Z, rotation.W);
        return structure;
    }

    /// <summary>
    /// Callers do not await this, so failures are caught and logged here. There are three ways out:
    /// a reply that Take settles, a refusal of the whole request, and no reply at all, after which
    /// the new items may be saved again.
    /// </summary>
    async VeltTask updateDataToServer(IWorldProxy server, long homeId, RepeatedField<StructureOp> ops)
    {
        // Local uuids of the new pieces, for both ways of failing after the await. A restored
        // batch yields zeros, since Remember cleared its ClientUuid.
        var adding = ZList<long>.Rent(8);
        var isAnswered = false;
        foreach (var op in ops)
            if (op.OpType == StructureOpType.StructureOpTypeAdd)
                adding.Add(op.Structure!.ClientUuid);
        try
        {
            var request = UpdateStructureRequest.Rent();
            (request.HomeId, request.Ops) = (homeId, ops);
            var reply = await server.UpdateStructure(request, ZCancelSource.NeverCancelToken);
            // Set before the reply is handled: if Take throws, the items are not put back to
            // NotUpdated, as the server has already answered and a second save could add them
            // twice.
            isAnswered = true;
            // This code is for the request as a whole. Single ops can still be refused inside a
            // successful reply, and Take looks at those.
            if (reply!.ErrCode == EErrorCode.ErrSuccess)
                Take(reply.Structures, homeId);
            else
            {
                CallLuaBridge.ShowTips((int)reply.ErrCode);
                foreach (var uuid in adding)
                    entityService_.DestroyEntityByServer(uuid);
                CallLuaBridge.SendEvent("HomeEntityCreatFailed", adding);
            }
            reply.Recycle();
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "The home could not be saved");
        }
        finally
        {
            // They can be saved again.
            if (!isAnswered)
                foreach (var uuid in adding)
                    entityService_.GetEntity(uuid, false)?.SetHomeServerUpdateState(EntityServerUpdateState.NotUpdated);
            adding.Recycle();
        }
    }

    /// <summary>
    /// Adds are matched by ClientUuid, updates and deletes by the server's Uuid.
    /// </summary>
    void Take(RepeatedField<CommunityUpdateStructureReplyOpt> answers, long homeId)
    {
        var failed = ZList<long>.Rent(8);
        foreach (var answer in answers)
        {
            var (op, isRefused) = (answer.StructureOp!, answer.ErrCode != EErrorCode.ErrSuccess);
            if (isRefused)
                CallLuaBridge.ShowTips((int)answer.ErrCode);
            if (op.OpType == StructureOpType.StructureOpTypeAdd)
            {
                // The local piece goes either way: refused, it may not stay; accepted, an entity
                // under the server's Uuid takes its place.
                entityService_.DestroyEntityByServer(op.Structure!.ClientUuid);
                // An accepted piece is created when no entity has its Uuid yet, so one that
                // already stands is not doubled, and when its house is known here.
                if (isRefused)
                    failed.Add(op.Structure.ClientUuid);
                else if (entityService_.GetEntity(op.Structure.Uuid, false) == null && entityService_.TryGetHouseEntByHomeId(homeId, out var house))
                    entityService_.CreateEntityByServer(op.Structure, homeId, house);
            }
            else if (entityService_.GetEntity(op.Structure!.Uuid, false) is { } item)
            {
                // An accepted delete changes nothing here; the entity goes when
                // onCommunityStructureUpdate hears of the delete.
                if (isRefused)
                    onEntitySaveFail(item);
                else if (op.OpType == StructureOpType.StructureOpTypeUpdate)
                    onEntitySaveSuccess(item);
            }
        }
        if (failed.Count > 0)
            CallLuaBridge.SendEvent("HomeEntityCreatFailed", failed);
        failed.Recycle();
    }

    /// <summary>What has been moved meanwhile is not saved.</summary>
    static void onEntitySaveSuccess(HouseItemEnt item)
    {
        // Sent at x = 3 and dragged to x = 5 before the answer, the preview differs from
        // CurPosition, so the item is not marked as updated.
        if (item.PureComponents.Get<PreviewMoveComponent>().TargetPosition == item.PureComponents.Get<MoveComponent>().CurPosition
            && item.PureComponents.Get<PreviewRotateComponent>().TargetRotation == item.PureComponents.Get<RotateComponent>().CurRotation)
            item.SetHomeServerUpdateState(EntityServerUpdateState.Updated);
    }

    /// <summary>It still stands where the server has it, whatever the player sees.</summary>
    void onEntitySaveFail(HouseItemEnt item)
    {
        // Comes before the lookup, so the item can be saved again even when no structure is found
        // for it.
        item.SetHomeServerUpdateState(EntityServerUpdateState.NotUpdated);
        if (entityService_.GetHouseItemStructure(item.Uuid) is not { } structure)
            return;
        var (position, rotation) = (EntityService.PlaceOf(structure), EntityService.TurnOf(structure));
        ref var move = ref item.PureComponents.Get<MoveComponent>();
        ref var turn = ref item.PureComponents.Get<RotateComponent>();
        (move.CurPosition, move.TargetPosition, turn.CurRotation, turn.TargetRotation) = (position, position, rotation, rotation);
    }
}
