/*
 * Moves and turns the chosen furniture through a drag pose that each model holds apart from its
 * preview. SetIsDrag(true) copies the previews into the drag poses, the controller setters change
 * only those, and SetIsDrag(false) writes them back as previews through commands. The controller's
 * own pose lies on the player entity, and each move is the difference between its old and new
 * pose. DropNothing ends a drag without commands. Pieces in borne_ move along but do not count for
 * the controller's place.
 */
using DAraz;
using Orvex.Utility;

namespace Orvex.ZGame.Home;

// All that is chosen hangs on one controller, which scripts and fingers move and turn. Where it is dropped is its new preview.
partial class EntityService
{
    const float FullTurn = 360;

    PlayerEnt? Player => playerEntityService_.PlayerEntity;

    /// <summary>
    /// An unknown uuid is logged, while an entity whose model is of another type, or not there,
    /// gives null without a word.
    /// </summary>
    public ZModelHouseItem? GetModel(long uuid)
    {
        if (!IsSceneValid())
            return null;
        if (GetEntity(uuid, true) is { } item)
            return item.Model as ZModelHouseItem;
        ZDebug.LogError("model not found, id={0}", uuid);
        return null;
    }

    public void GetDragControllerPosition(out float x, out float y, out float z)
    {
        var position = IsSceneValid() && Player is { } player ? player.GetDragControllerPosition() : Vector3.Zero;
        (x, y, z) = (position.X, position.Y, position.Z);
    }

    /// <summary>
    /// Degrees from 0 up to 360, and zeros without a scene or player.
    /// </summary>
    public void GetDragControllerRotation(out float x, out float y, out float z)
    {
        var angles = IsSceneValid() && Player is { } player ? AnglesOf(player.GetDragControllerRotation()) : Vector3.Zero;
        (x, y, z) = (angles.X, angles.Y, angles.Z);
    }

    public void SetDragControllerPosition(float x, float y, float z)
    {
        if (IsSceneValid())
            MoveDragController(new(x, y, z));
    }

    /// <summary>
    /// Works in two passes: the first only gathers the turned poses and asks FitGroup for room, the
    /// second applies them. Without room for all, neither the pieces nor the controller change.
    /// </summary>
    public void SetDragControllerRotation(float x, float y, float z)
    {
        if (!IsSceneValid() || Player is not { } player)
            return;
        var isGroup = ChosenCount > 1;
        // Several pieces turn only about the upright axis, so x and z are dropped for them.
        var (before, now) = (player.GetDragControllerRotation(), isGroup ? Quaternion.Euler(0, y, 0) : Quaternion.Euler(x, y, z));
        // Pivot and turn are taken before the controller changes, so both passes reckon with the
        // same values. From 350 to 10 degrees the difference is -340, which is the same turn as
        // 20.
        var (pivot, turn) = (player.GetDragControllerPosition(), Quaternion.Euler(AnglesOf(now) - AnglesOf(before)));
        BeginGroup();
        foreach (var uuid in SelectedEntitySet)
            if (GetEntity(uuid, true) is { Model: ZModelHouseItem model } item)
            {
                var (place, rotation) = Turned(item, model);
                AddToGroup(item, place, rotation);
            }
        if (FitGroup(Vector3.Zero) == null)
            return;
        player.SetDragControllerRotation(now);
        foreach (var uuid in SelectedEntitySet)
            if (GetEntity(uuid, true) is { Model: ZModelHouseItem model } item)
            {
                var (place, rotation) = Turned(item, model);
                model.SetModelDragPosition(place);
                model.SetModelDragRotation(rotation);
            }
        // Long things turn beside a wall, not into it.
        LeadAll(Vector3.Zero);

        (Vector3, Quaternion) Turned(HouseItemEnt item, ZModelHouseItem model)
        {
            // In a group, or when borne, a piece circles the pivot and rises or sinks with the
            // ground, and the turn is added to its own. A lone piece stays in place and takes the
            // angles as they are, or only y if its edit type lacks CanRotateXZ.
            var place = model.GetModelDragPosition();
            return isGroup || borne_.Contains(item.Uuid) ? (OverGround(place, pivot + turn * (place - pivot)), turn * model.GetModelDragRotation())
                : (place, item.GetEditType().HasFlag(EHouseItemEditType.CanRotateXZ) ? now : Quaternion.Euler(0, y, 0));
        }
    }

    public void SetIsDrag(bool isDrag)
    {
        if (!IsSceneValid())
            return;
        // Must come before the loop, which then goes over the selection as this call leaves it.
        if (isDrag)
            TakeAlong();
        // On release only models that are being dragged are dropped, so a second SetIsDrag(false)
        // carries no commands.
        foreach (var uuid in SelectedEntitySet)
            if (GetEntity(uuid, true) is { } item)
            {
                if (item.Model is not ZModelHouseItem model)
                    ZDebug.LogError("model not find, entityId={0}", uuid);
                else if (isDrag)
                    PickUp(item, model);
                else if (model.GetModelIsDragging())
                    Drop(item, model);
            }
        Player?.SetIsDraggingHouseItem(isDrag);
    }

    public void PreviewMoveEntity(long uuid, float x, float y, float z)
    {
        // A place that the check refuses is ignored, and the preview stays where it was.
        if (IsSceneValid() && GetEntity(uuid, true) is { } item && entityPosCheck_.Check(new(x, y, z)))
            PreviewMove(item, new(x, y, z));
    }

    public void PreviewRotateEntity(long uuid, float x, float y, float z)
    {
        if (IsSceneValid() && GetEntity(uuid, true) is { } item)
            PreviewRotate(item, Quaternion.Euler(x, y, z));
    }

    public void ResetEntityPreview(long uuid)
    {
        if (!IsSceneValid() || GetEntity(uuid, true) is not { } item || item.GetEntityState() == EEntityState.Destroyed)
            return;
        item.SetEntityState(EEntityState.ReadyToEdit);
        TakeSavedPose(item);
    }

    /// <summary>
    /// The command gets the present preview beside the target, so it must be made before the
    /// preview changes.
    /// </summary>
    void PreviewMove(HouseItemEnt item, Vector3 target) => Carry(new PreviewMoveCommand(item, target, item.GetPreviewPosition()));

    void PreviewRotate(HouseItemEnt item, Quaternion target) => Carry(new PreviewRotateCommand(item, target, item.GetPreviewRotation()));

    static void PickUp(HouseItemEnt item, ZModelHouseItem model)
    {
        // The drag starts from the preview, because LetGo left the drag pose at zero.
        model.SetModelIsDragging(true);
        model.SetModelDragPosition(item.GetPreviewPosition());
        model.SetModelDragRotation(item.GetPreviewRotation());
    }

    void Drop(HouseItemEnt item, ZModelHouseItem model)
    {
        // A snapped piece takes the pose on its surface instead of the one under the pointer. All
        // of it is read before LetGo, which wipes the drag pose; the other way round the piece
        // would land at the origin.
        var isSnapped = model.GetModelIsAdsorbing();
        PreviewMove(item, isSnapped ? model.GetModelAdsorbPosition() : model.GetModelDragPosition());
        PreviewRotate(item, isSnapped ? model.GetModelAdsorbRotation() : model.GetModelDragRotation());
        LetGo(model);
    }

    /// <summary>Ends a drag as if it had never begun.</summary>
    void DropNothing()
    {
        // The drag never touched the preview, so marking it dirty is enough and no command is
        // needed.
        foreach (var uuid in SelectedEntitySet)
            if (GetEntity(uuid, false) is { Model: ZModelHouseItem model } item && model.GetModelIsDragging())
            {
                LetGo(model);
                // The model goes back to the preview.
                (item.PureComponents.Get<PreviewMoveComponent>().IsDirty, item.PureComponents.Get<PreviewRotateComponent>().IsDirty) = (true, true);
            }
        Player?.SetIsDraggingHouseItem(false);
    }

    static void LetGo(ZModelHouseItem model)
    {
        model.SetModelIsDragging(false);
        model.SetModelAdsorbing(false);
        model.SetModelDragPosition(Vector3.Zero);
        model.SetModelDragRotation(Quaternion.Identity);
    }

    /// <summary>In the middle of all that is chosen, not of what it bears.</summary>
    void PlaceDragController()
    {
        if (Player is not { } player)
            return;
        // The rotation is that of the last piece seen, and is used only when it is the only one.
        // Pieces at x = 1 and x = 4 put the controller at 2.5 with a default rotation, which
        // AnglesOf reads as no turn.
        var (sum, count, rotation) = (Vector3.Zero, 0, default(Quaternion));
        foreach (var uuid in SelectedEntitySet)
            if (!borne_.Contains(uuid) && GetEntity(uuid, true) is { } item)
            {
                (sum, count) = (sum + item.TryGetAttrGoPosition(), count + 1);
                rotation = item.Model?.GetAttrGoRotation() ?? default;
            }
        // With nothing to count the controller goes to zero, which also spares a division by zero.
        player.SetDragControllerPosition(count == 0 ? Vector3.Zero : sum / count);
        player.SetDragControllerRotation(count == 1 ? rotation : default);
        TellDragController(player);
    }

    void MoveDragController(Vector3 position)
    {
        if (Player is not { } player)
            return;
        // Each piece gets the same shift, so their distances stay. From x = 1 to x = 3 all drag
        // positions grow by 2.
        var before = player.GetDragControllerPosition();
        player.SetDragControllerPosition(position);
        // Zero stands for a controller that had no place yet. It takes the new one, but the pieces
        // stay, or they would jump by the whole distance from the origin.
        if (ZMathExtension.V3IsZero(before))
            return;
        foreach (var uuid in SelectedEntitySet)
            if (GetModel(uuid) is { } model)
                model.SetModelDragPosition(model.GetModelDragPosition() + position - before);
    }

    static void TellDragController(PlayerEnt player) =>
        CallLuaBridge.SendEvent("HomeDragControllerUpdate", player.GetDragControllerPosition(), player.GetDragControllerRotation());

    static Vector3 AnglesOf(Quaternion rotation)
    {
        // A default quaternion is all zeros and no valid rotation, so identity takes its place.
        var angles = (rotation == default ? Quaternion.Identity : rotation).EulerAngles;
        return new(Whole(angles.X), Whole(angles.Y), Whole(angles.Z));

        // The remainder keeps the sign in C#, hence the second step: -90 becomes 270, 450 becomes
        // 90, and 360 becomes 0.
        static float Whole(float angle) => (angle % FullTurn + FullTurn) % FullTurn;
    }
}
