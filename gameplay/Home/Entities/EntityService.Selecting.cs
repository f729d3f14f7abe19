/*
 * Keeps the set of chosen pieces and their states in step: Select turns ReadyToEdit into Editing,
 * Deselect turns it back, and both publish the change. The bulk calls then place the drag
 * controller anew, as its place depends on what is chosen. Destroying goes through a command that
 * carries the state the piece had.
 */
using DAraz;
using DAraz.Pool.Collections;

namespace Orvex.ZGame.Home;

partial class EntityService
{
    const int TooManyChosen = 1044024;

    public void DestroyEntity(long uuid)
    {
        if (!IsSceneValid() || GetEntity(uuid, true) is not { } item)
            return;
        Carry(new DestroyCommand(item, item.GetEntityState()));
        TellDestroyed(item);
        ForgetCreations();
    }

    public void DestroySelectEntities()
    {
        TakeAlong();
        foreach (var uuid in SelectedEntitySet.ToArray())
            DestroyEntity(uuid);
    }

    public void SelectEntities(long[]? uuids)
    {
        if (uuids == null || !IsSceneValid())
            return;
        // The whole call is refused, not cut short, and pieces already chosen count again: with a
        // limit of 10 and 8 chosen, 3 more are too many.
        if (Settings.MultiChoiceLimit < SelectedEntitySet.Count + uuids.Length)
        {
            ZDebug.LogError("超过家具最大选中数量限制：{0}", Settings.MultiChoiceLimit);
            return;
        }
        foreach (var uuid in uuids)
            Select(uuid);
        PlaceDragController();
    }

    /// <summary>
    /// Unlike the array overload, this one shows the player a tip when refused and sends scripts
    /// the new selection.
    /// </summary>
    public void SelectEntities(ZList<long>? uuids)
    {
        if (uuids == null)
            return;
        if (Settings.MultiChoiceLimit < SelectedEntitySet.Count + uuids.Count)
        {
            CallLuaBridge.ShowTips(TooManyChosen);
            return;
        }
        foreach (var uuid in uuids)
            Select(uuid);
        PlaceDragController();
        TellSelected();
    }

    public void CancelSelectEntities()
    {
        if (!IsSceneValid())
            return;
        // Must come first, since it finds the dragged models through the selection that the loop
        // empties.
        DropNothing();
        // Goes over a copy, because Deselect removes from the set.
        foreach (var uuid in SelectedEntitySet.ToArray())
            Deselect(uuid);
        PlaceDragController();
    }

    void TellSelected()
    {
        var all = ZList<long>.Rent();
        foreach (var uuid in SelectedEntitySet)
            all.Add(uuid);
        CallLuaBridge.SendEvent("HomeEntitySelecting", all, all);
        // The list returns to the pool here, so it must not be used after the event.
        all.Recycle();
    }

    void Select(long uuid)
    {
        // A piece already chosen is Editing, so choosing it twice publishes nothing more.
        if (GetEntity(uuid, true) is not { } item || item.GetEntityState() != EEntityState.ReadyToEdit)
            return;
        item.SetEntityState(EEntityState.Editing);
        SelectedEntitySet.Add(uuid);
        var group = item.GetGroupId();
        // Only the first piece of a group names it: two pieces of group 7 publish 7, then 0.
        selectPublisher_.Publish(new(uuid, true, group != 0 && SelectedGroupSet.Add(group) ? group : 0));
    }

    /// <summary>Also what is gone already.</summary>
    void Deselect(long uuid)
    {
        if (!SelectedEntitySet.Remove(uuid))
            return;
        borne_.Remove(uuid);
        var item = GetEntity(uuid, false);
        if (item?.GetEntityState() == EEntityState.Editing)
            item.SetEntityState(EEntityState.ReadyToEdit);
        // Nobody else will take it away, and it would still be in the way of clicks.
        else if (item?.GetEntityState() == EEntityState.Destroyed && item.GetServerUuid() == 0)
            Remove(item);
        var group = item?.GetGroupId() ?? 0;
        // The first piece to leave takes its group out of the set and names it; the others publish
        // 0.
        selectPublisher_.Publish(new(uuid, false, group != 0 && SelectedGroupSet.Remove(group) ? group : 0));
    }
}
