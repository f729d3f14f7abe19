/*
 * Keeps the models of furniture in step with their edit state. Through the subscriptions of the
 * constructor, previews move a model that is not being dragged, and a changed state or a finished
 * load switches outline, layer and visibility in onModelStateChanged. Tick handles the pieces in
 * the Editing state: updateModelDragging sets the pose, then updateModelCollide tests that pose
 * and recolours the outline.
 */
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using VeltEngine.Container;

namespace Orvex.ZGame.Home;

/// <summary>Furniture that is being edited follows the drag, snaps to surfaces, and shows by its outline whether it may stand there.</summary>
[RegisterService]
public sealed partial class HouseItemModelSystem : ZSystemBase, ITickable
{
    const uint AllRenderers = (1u << 30) - 1;
    /// <summary>
    /// A cached colour whose squared length lies below NoColor counts as not read yet.
    /// </summary>
    const float NoColor = 9.9999994e-11f, Channel = 255;

    readonly IPureEntityQuery<ModelDisplayComponent> query_;
    readonly IEntityService entityService_;
    readonly IPlayerEntityService playerEntityService_;
    readonly IEntityPosCheck entityPosCheck_;
    readonly IConfigService configService_;

    public HouseItemModelSystem(IPureEntityQuery<ModelDisplayComponent> query, ISubscriber<EntityPreviewMoveMessage> moves, ISubscriber<EntityPreviewRotateMessage> turns,
        ISubscriber<PureComponentChangedEvent<HomeEntityStateComponent>> states, IEntityService entityService, IPlayerEntityService playerEntityService,
        IEntityPosCheck entityPosCheck, IConfigService configService)
    {
        (query_, entityService_, playerEntityService_, entityPosCheck_, configService_) = (query, entityService, playerEntityService, entityPosCheck, configService);
        moves.Subscribe(move => Resting(move.Uuid)?.SetAttrGoPosition(move.Position)).DisposeWith(this);
        turns.Subscribe(turn => Resting(turn.Uuid)?.SetAttrGoRotation(turn.Rotation)).DisposeWith(this);
        states.Subscribe(static change =>
        {
            if (change.Aspect.Entity is HouseItemEnt item)
                onModelStateChanged(item.Model as ZModelHouseItem, item.GetEntityState());
        }).DisposeWith(this);
        // The state may have been set before there was a model to show it, so it is applied on
        // loading as well.
        query.Subscribe<AfterLoadedComponentEvent>(static loaded =>
        {
            if (loaded.Entity is ZModelHouseItem { Host: HouseItemEnt item } model)
                onModelStateChanged(model, item.GetEntityState());
        }).DisposeWith(this);
    }

    /// <summary>
    /// Each property passes its own backing field, so the three rows are cached separately.
    /// </summary>
    public static Vector4 SelectedColor => ColorOf(0, ref field);
    public static Vector4 SelectedGroupColor => ColorOf(1, ref field);
    public static Vector4 InvalidColor => ColorOf(2, ref field);

    static GlobalHome Settings => ZGlobalMgr<GlobalHome>.Instance;

    public void Tick()
    {
        foreach (var aspect in query_)
            if (aspect.Entity is ZModelHouseItem { Host: HouseItemEnt item } model && item.GetEntityState() == EEntityState.Editing)
            {
                // The check that follows reads the pose back from the model, so the drag must be
                // applied first.
                updateModelDragging(model);
                updateModelCollide(item, model);
            }
    }

    /// <summary>
    /// Tick sets the pose of a dragged model, so preview messages must not touch it. A missing
    /// entity or another kind of model gives null as well.
    /// </summary>
    ZModelHouseItem? Resting(long uuid) => entityService_.GetEntity(uuid, false)?.Model is ZModelHouseItem model && !model.GetModelIsDragging() ? model : null;

    static void onModelStateChanged(ZModelHouseItem? model, EEntityState state)
    {
        if (model?.ModelHomeComp is not { } home || model.Host is not { } host)
            return;
        if (state == EEntityState.Editing)
        {
            showModelOutliner(model, HousingItemOutlineType.Selected);
            home.SetItemLayer(ZLayerUtils.LAYER_SCENE_OBJECT, true);
            return;
        }
        // Any state but Destroyed shows the piece again under the same source that hid it.
        ZEntityHelper.SetModelVisible(host, state != EEntityState.Destroyed, EVisibleSource.EDisappear);
        hideModelOutliner(model);
        if (state != EEntityState.Destroyed)
            home.SetItemLayer(ZLayerUtils.LAYER_SMALL_OBJECT, true);
    }

    /// <summary>
    /// Group ids count from 1 up. Without a HouseItemEnt as host the comparison with null is false,
    /// and SelectedColor is used.
    /// </summary>
    static void showModelOutliner(ZModelHouseItem model, HousingItemOutlineType type) => model.RenderComp?.SetHomeOutline(true,
        type != HousingItemOutlineType.Selected ? InvalidColor : (model.Host as HouseItemEnt)?.GetGroupId() >= 1 ? SelectedGroupColor : SelectedColor, AllRenderers);

    static void hideModelOutliner(ZModelHouseItem model) => model.RenderComp?.SetHomeOutline(false, InvalidColor, AllRenderers);

    void updateModelCollide(HouseItemEnt item, ZModelHouseItem model)
    {
        // Taken by reference, since the results are written into the component itself.
        ref var display = ref model.PureComponents.Get<ModelDisplayComponent>();
        var (position, rotation) = (model.GetAttrGoPosition(), model.GetAttrGoRotation());
        // What moves together may touch.
        display.IsColliding = ZPhysics.TestModelCollider(display.CollideType, display.CollideData, position, rotation, 1, ZPhysics.EntityLayerMask, entityService_.SelectedEntitySet);
        display.IsPosInvalid = !entityPosCheck_.Check(item, position, rotation);
        // Runs in every tick, so the outline returns to the selected colour as soon as both flags
        // are clear.
        showModelOutliner(model, display.IsPosInvalid || display.IsColliding ? HousingItemOutlineType.Invalid : HousingItemOutlineType.Selected);
    }

    static Vector4 ColorOf(int row, ref Vector4 cached)
    {
        // A row needs four channels: 255, 0, 51, 255 becomes 1, 0, 0.2, 1. If the row is missing
        // or shorter, the result stays zero and the next call tries again.
        if (Vector4.Dot(cached, cached) < NoColor && Settings.GroupFurnitureCircleColor is var colors && row < colors.Length && colors[row] is { Length: > 3 } color)
            cached = new Vector4(color[0], color[1], color[2], color[3]) * (1 / Channel);
        return cached;
    }
}
