/*
 * Shows circles round selected house items and selects items by a box on the screen.
 * TrySelectByStartEnd passes what it finds to the entity service, while the circles are made,
 * resized and removed in onSelected when an EntitySelectEvent arrives. There is one circle for
 * each chosen group and one round the whole selection. Tick shifts them during a drag, measuring
 * from selectEffectCenter_, which onSelected sets anew. Clear removes the circles but leaves the
 * selection alone.
 */
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZEffect;
using Orvex.ZGame.DI;
using Tiderun;
using VeltEngine;
using VeltEngine.Container;

namespace Orvex.ZGame.Home;

[RegisterService]
public sealed class HouseItemSelectService : DisposableBase, IHouseItemSelectService, ITickable
{
    const string SELECT_EFFECT_ADDR = "effect/common_new/env/guide/p_fx_yujing_shanxing";
    /// <summary>
    /// Channels from the table are divided by this: 255 becomes 1 and 51 becomes 0.2.
    /// </summary>
    const float FullColour = 255;

    readonly IEntityService entityService_;
    readonly IHomeDataService homeDataService_;
    readonly IPlayerEntityService playerEntityService_;
    /// <summary>
    /// From group id to the id of its circle's effect, at most one for a group.
    /// </summary>
    readonly Dictionary<long, long> groupEffects_ = [];
    /// <summary>
    /// Zero while there is no circle round the whole selection.
    /// </summary>
    long selectEffectUuid_;
    /// <summary>
    /// Kept up to date even without the outer circle, because Tick moves the group circles by it
    /// too.
    /// </summary>
    Vector3 selectEffectCenter_;

    public HouseItemSelectService(ISubscriber<EntitySelectEvent> selections, IEntityService entityService, IHomeDataService homeDataService, IPlayerEntityService playerEntityService)
    {
        (entityService_, homeDataService_, playerEntityService_) = (entityService, homeDataService, playerEntityService);
        selections.Subscribe(onSelected).DisposeWith(this);
    }

    /// <summary>
    /// Each property hands its own backing field to ColourOf, so the table is read on first use,
    /// not at construction.
    /// </summary>
    public Color SelectColorBlue => ColourOf(0, ref field);
    public Color SelectColorYellow => ColourOf(1, ref field);
    public Color SelectColorRed => ColourOf(2, ref field);

    /// <summary>Circles go along with what is dragged.</summary>
    public void Tick()
    {
        if (playerEntityService_.PlayerEntity is not { } player || !player.GetIsDraggingHouseItem())
            return;
        // Just the step since the last tick. With the centre at x = 2 and the controller at 5 the
        // circles move by 3, the centre becomes 5, and the next tick finds nothing to do.
        var way = player.GetDragControllerPosition() - selectEffectCenter_;
        if (ZMathExtension.V3IsZero(way))
            return;
        Move(selectEffectUuid_, way);
        foreach (var effect in groupEffects_.Values)
            Move(effect, way);
        selectEffectCenter_ += way;
    }

    public bool TrySelectByStartEnd(Vector2 start, Vector2 end)
    {
        if (!entityService_.HouseItemDict.TryGetValue(homeDataService_.EditingHomeId, out var items) || CameraManager.Instance.MainCamera is not { } camera)
            return false;
        // The box may be drawn from any corner: a drag from x = 300 to 100 accepts 100 up to, but
        // not including, 300.
        var (left, right) = (MathF.Min(start.X, end.X), MathF.Max(start.X, end.X));
        var (low, high) = (MathF.Min(start.Y, end.Y), MathF.Max(start.Y, end.Y));
        var inside = ZList<long>.Rent(8);
        // Z must be above 0, since a point behind the camera can also project into the box. With
        // the upper edges left out, a box without width or height finds nothing.
        foreach (var uuid in items)
            if (entityService_.GetEntity(uuid, true) is { } item && camera.WorldToScreen(item.GetAttrGoPosition()) is { Z: > 0 } at
                && at.X >= left && at.X < right && at.Y >= low && at.Y < high)
                inside.Add(uuid);
        var isAny = inside.Count > 0;
        // An empty box leaves the earlier selection as it was.
        if (isAny)
            entityService_.SelectEntities(inside);
        inside.Recycle();
        return isAny;
    }

    public void Clear()
    {
        foreach (var effect in groupEffects_.Values)
            ZEffectManager.Instance.RemoveEffect(effect);
        groupEffects_.Clear();
        RemoveCircle();
    }

    void onSelected(EntitySelectEvent selection)
    {
        // Group 0 stands for no group, so such an item gets no yellow circle.
        if (selection.GroupId != 0)
        {
            // Selecting further pieces of a group raises the event again; the key check keeps Add
            // from throwing and a second circle from appearing.
            if (!selection.IsSelect && groupEffects_.Remove(selection.GroupId, out var effect))
                ZEffectManager.Instance.RemoveEffect(effect);
            else if (selection.IsSelect && !groupEffects_.ContainsKey(selection.GroupId))
                groupEffects_.Add(selection.GroupId, AddCircle(Surround(selection.GroupId), SelectColorYellow));
        }
        // A group is chosen piece by piece.
        foreach (var (group, effect) in groupEffects_)
            Place(effect, Surround(group));
        var all = Surround(0);
        selectEffectCenter_ = all.Center;
        // One lone piece or one lone group has no outer circle. It takes a ChosenCount of two or
        // two groups.
        if (entityService_.ChosenCount <= 1 && groupEffects_.Count < 2)
            RemoveCircle();
        else if (selectEffectUuid_ == 0)
            selectEffectUuid_ = AddCircle(all, SelectColorBlue);
        else
            Place(selectEffectUuid_, all);
    }

    void RemoveCircle()
    {
        // The zero check and the reset make repeated calls harmless.
        if (selectEffectUuid_ != 0)
            ZEffectManager.Instance.RemoveEffect(selectEffectUuid_);
        selectEffectUuid_ = 0;
    }

    long AddCircle((Vector3 Center, Vector3 Scale) place, Color colour)
    {
        var circle = EffectContext.Rent(SELECT_EFFECT_ADDR, EEffectType.Normal, EShowInfoType.EAttack);
        (circle.Position, circle.Scale, circle.SelectColor) = (place.Center, place.Scale, colour);
        // Else it would stay where it appears.
        circle.PosModel = EffectContext.EPosModel.Custom;
        return ZEffectManager.Instance.AddEffect(circle);
    }

    static void Place(long effect, (Vector3 Center, Vector3 Scale) place)
    {
        if (ZEffectManager.Instance.GetEffectContext(effect) is { } circle)
            (circle.Position, circle.Scale) = place;
    }

    static void Move(long effect, Vector3 way) => ZEffectManager.Instance.GetEffectContext(effect)?.Position += way;

    /// <summary>The circle round what is chosen of a group; 0 for all.</summary>
    (Vector3 Center, Vector3 Scale) Surround(long group)
    {
        // Two passes, because the distances need the finished centre, which is the mean of the
        // preview positions.
        var (sum, count) = (Vector3.Zero, 0);
        foreach (var uuid in entityService_.SelectedEntitySet)
            if (Find(uuid, group) is { } item)
                (sum, count) = (sum + item.GetPreviewPosition(), count + 1);
        // With nothing chosen this avoids dividing by zero; the centre is then the origin and the
        // radius 0.
        var (center, radius) = (count == 0 ? Vector3.Zero : sum / count, 0f);
        foreach (var uuid in entityService_.SelectedEntitySet)
            if (Find(uuid, group) is { } item)
                radius = MathF.Max(radius, RadiusOf(item) + (item.GetPreviewPosition() - center).Length);
        // The scale is twice the radius. Items at x = 0 and 4 with radii 1 and 0.5 have their
        // centre at 2 and a radius of 3; an offset of 0.5 makes the scale 7.
        return (center, Vector3.One * ((radius + ZGlobalMgr<GlobalHome>.Instance.FurnitureGroupCircleEffectRadiusOffset) * 2));
    }

    HouseItemEnt? Find(long uuid, long group) => entityService_.GetEntity(uuid, false) is { } item && (group == 0 || item.GetGroupId() == group) ? item : null;

    static float RadiusOf(HouseItemEnt item)
    {
        // Without such a model the item counts as a point.
        if (item.Model is not ZModelHouseItem model)
            return 0;
        ref readonly var shape = ref model.PureComponents.Get<ModelDisplayComponent>();
        // The short data is reported, but AreaRadius is used all the same.
        if (shape.CollideData is not { Length: > 1 })
            ZDebug.LogError("Invalid Collider data length modelId: {0}", model.GetAttr<int>(EAttrModelType.EModelID));
        return shape.AreaRadius;
    }

    /// <summary>
    /// The default colour marks a field that was not read yet. The white used for a bad row is
    /// stored as well, so the error is logged once for each property.
    /// </summary>
    static Color ColourOf(int row, ref Color read) => read == default ? read = ReadColour(row) : read;

    static Color ReadColour(int row)
    {
        var colours = ZGlobalMgr<GlobalHome>.Instance.GroupFurnitureCircleColor;
        // A missing row or one with fewer than four channels falls through to the error and white.
        if (row < colours.Length && colours[row] is { Length: >= 4 } colour)
            return new(colour[0] / FullColour, colour[1] / FullColour, colour[2] / FullColour, colour[3] / FullColour);
        ZDebug.LogError("Invalid select Color, GlobalHome.FurnitureSelectColor, index: {0}", row);
        return Color.White;
    }
}
