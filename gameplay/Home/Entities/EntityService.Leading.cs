using System.Runtime.InteropServices;
using Orvex.Utility;
using VeltEngine;
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;
using Zproto;

namespace Orvex.ZGame.Home;

// A piece that is dragged alone goes where the pointer shows: to a surface on which its kind belongs, else onto the ground.
partial class EntityService
{
    /// <summary>As a part of the screen's height. After it the pointer holds what hangs by its middle.</summary>
    const float WayToMiddle = 0.1f;

    const float Parallel = 0.9f, SameWall = 0.999f, Askew = 0.001f, HighestStone = 0.5f, DeepestSill = 0.1f, Touching = 0.05f, FarthestBoard = 0.3f;

    readonly Collider?[] behind_ = new Collider?[16];
    readonly List<(Vector3 Place, Vector2 Half)> group_ = [];
    readonly List<Vector3> fronts_ = [];

    public bool IsHanging(long uuid) => !borne_.Contains(uuid) && GetEntity(uuid, false) is { Model: ZModelHouseItem model } item && Hangs(model)
        && !PhysxExt.Raycast(PhysxContext.DefaultScene, item.TryGetAttrGoPosition() + Vector3.Up * Touching, Vector3.Down, groundMask | ZLayerUtils.LAYER_MASK_HOME_ADSORB, 2 * Touching);

    /// <summary>On the screen, from the pointer to the point by which the piece is led.</summary>
    Vector2 GripOf(long uuid, Vector2 touch)
    {
        if (GetEntity(uuid, true) is not { Model: ZModelHouseItem model } item)
            return default;
        var point = item.TryGetAttrGoPosition() + (IsHanging(uuid) ? Vector3.Up * HalfOf(model).Y : Vector3.Zero);
        var at = CameraManager.Instance.MainCamera!.WorldToScreen(point);
        return new Vector2(at.X, at.Y) - touch;
    }

    void Lead(long uuid, Vector2 touch)
    {
        if (GetModel(uuid) is not { } model)
            return;
        ref var display = ref model.PureComponents.Get<ModelDisplayComponent>();
        var (place, turn, half, hangs) = (display.DragPosition, display.DragRotation, HalfOf(model), Hangs(model));
        var ray = RayThrough(touch + gesture_.Grip * (hangs ? MathF.Max(1 - gesture_.Way / WayToMiddle, 0) : 1));
        var isStopped = PhysxExt.Raycast(PhysxContext.DefaultScene, ray.Origin, ray.Direction, groundMask, MAX_DRAG_RAY_DISTANCE, out var ground);
        // Under a ceiling one looks past the walls, as above them.
        var isPast = !isStopped || ground.Normal.Y < -Parallel;
        var canSnap = display.AdsorbTag != 0 && Player?.GetAdsorbSurfaceType() == EAdsorbSurfaceType.Enable;
        gesture_.IsOnSurface = canSnap && (TryFindSurface(ray, isStopped ? ground.Distance : MAX_DRAG_RAY_DISTANCE, display.AdsorbTag, uuid, half, ref place, ref turn)
            || gesture_.IsOnSurface && hangs && isPast && TryFollowEdge(ray, half, turn, ref place));
        if (!gesture_.IsOnSurface)
        {
            if (!isPast)
                place = ground.Point;
            else if ((place.Y - ray.Origin.Y) / ray.Direction.Y is > 0 and < MAX_DRAG_RAY_DISTANCE and var way)
                place = ray.Origin + ray.Direction * way;
            place = GroundBelow(entityPosCheck_.Fit(place, FootprintOf(half, turn)));
        }
        MoveDragController(place);
        TurnBorne(place, turn * Quaternion.Inverse(display.DragRotation));
        (display.DragPosition, display.DragRotation) = (place, turn);
        // It has found its surface, and looks for no other near by.
        if (canSnap)
            (display.IsAdsorbing, display.AdsorbDragPosition, display.AdsorbPosition, display.AdsorbRotation) = (true, place, place, turn);
    }

    /// <summary>Moves all that is chosen alike, and nothing into a wall.</summary>
    void LeadAll(Vector3 way)
    {
        BeginGroup();
        foreach (var uuid in SelectedEntitySet)
            if (GetEntity(uuid, true) is { Model: ZModelHouseItem model } item)
                AddToGroup(item, model.GetModelDragPosition(), model.GetModelDragRotation());
        way = FitGroup(way) ?? Vector3.Zero;
        if (Player is { } player)
            MoveDragController(player.GetDragControllerPosition() + way);
        foreach (var uuid in SelectedEntitySet)
            if (GetEntity(uuid, true) is { Model: ZModelHouseItem model } item)
                model.SetModelDragPosition(Settle(item, model.GetModelDragPosition() - way, model.GetModelDragPosition(), model.GetModelDragRotation()));
    }

    void BeginGroup()
    {
        group_.Clear();
        fronts_.Clear();
    }

    void AddToGroup(HouseItemEnt item, Vector3 place, Quaternion turn)
    {
        var half = HalfOf(item.Model);
        if (IsHanging(item.Uuid))
        {
            fronts_.Add(turn * Vector3.Forward);
            half.Z = 0;
        }
        group_.Add((place, FootprintOf(half, turn)));
    }

    /// <summary>As much of a way as the whole group can go: along the wall on which some hang, and into none. Null where there is no room for all.</summary>
    Vector3? FitGroup(Vector3 way)
    {
        // On two walls that meet nothing moves.
        foreach (var front in fronts_)
            way = MathF.Abs(Vector3.Dot(front, fronts_[0])) > SameWall ? way - front * Vector3.Dot(way, front) : Vector3.Zero;
        var fitted = entityPosCheck_.Fit(way, CollectionsMarshal.AsSpan(group_));
        return fitted is { } end && fronts_.Count > 0 ? way * MathF.Min(PartOf(end.X, way.X), PartOf(end.Z, way.Z)) : fitted;

        float PartOf(float end, float along) => MathF.Abs(along) <= way.Length * Askew ? 1 : Math.Clamp(end / along, 0, 1);
    }

    /// <summary>At the end of its way: on its wall, or up or down with the ground.</summary>
    Vector3 Settle(HouseItemEnt item, Vector3 from, Vector3 to, Quaternion turn) =>
        IsHanging(item.Uuid) ? FitOnWall(to, HalfOf(item.Model), turn) : OverGround(from, to);

    static Vector3 OverGround(Vector3 from, Vector3 to) => to + Vector3.Up * (GroundBelow(to).Y - GroundBelow(from).Y);

    /// <summary>The first one that is seen from its front, or a board at a wall that is.</summary>
    bool TryFindSurface(in Ray ray, float way, EAdsorbTag kind, long itself, Vector3 half, ref Vector3 place, ref Quaternion turn)
    {
        Span<RaycastHit> hits = stackalloc RaycastHit[MostHits];
        var count = ZPhysics.RaycastAllSorted(ray.Origin, ray.Direction, new((uint)ZLayerUtils.LAYER_MASK_HOME_ADSORB), way, false, hits);
        foreach (ref readonly var hit in hits[..count])
        {
            if (PhysxExt.GetCollider(hit) is not BoxCollider seen || Vector3.Dot(seen.GlobalRotation * Vector3.Forward, hit.Normal) < Parallel
                || (Takes(seen, kind, itself) ? seen : BoardAt(hit, kind, itself)) is not { } surface)
                continue;
            var facing = surface.GlobalRotation;
            var isWall = MathF.Abs((facing * Vector3.Forward).Y) < Parallel;
            var room = surface.Size / 2 - (isWall ? half : Vector3.One * MathF.Max(half.X, half.Z));
            var at = Quaternion.Inverse(facing) * (hit.Point - surface.GlobalPosition);
            // The walls of a house go on beside each other.
            place = surface.GlobalPosition + facing * new Vector3(UuidOf(surface) == 0 ? at.X : Keep(at.X, room.X), Keep(at.Y, room.Y), surface.Size.Z / 2);
            if (isWall)
                (place, turn) = (FitOnWall(place - Vector3.Up * half.Y, half, facing), facing);
            return true;
        }
        return false;

        static float Keep(float at, float room) => room > 0 ? Math.Clamp(at, -room, room) : 0;
    }

    static bool Takes(Collider surface, EAdsorbTag kind, long piece) =>
        AdsorbSurfaceMgr.Instance.TryGetAdsorbSurfaceTag(PhysxExt.GetProxyId(surface), out var tag) && (tag & kind) != 0 && UuidOf(surface) != piece;

    /// <summary>The nearest one before a wall. Its upper side is hardly seen.</summary>
    BoxCollider? BoardAt(in RaycastHit wall, EAdsorbTag kind, long piece)
    {
        if (MathF.Abs(wall.Normal.Y) > Parallel)
            return null;
        var (board, nearest) = ((BoxCollider?)null, float.MaxValue);
        var count = PhysxContext.DefaultScene.OverlapSphere(wall.Point, FarthestBoard, ZLayerUtils.LAYER_MASK_HOME_ADSORB, false, behind_);
        for (var i = 0; i < count; i++)
            if (behind_[i] is BoxCollider other && other.GlobalPosition - wall.Point is var way && Vector3.Dot(way, wall.Normal) > 0 && way.Length < nearest && Takes(other, kind, piece))
                (board, nearest) = (other, way.Length);
        return board;
    }

    /// <summary>Along the wall on which it hangs, as high as it is.</summary>
    bool TryFollowEdge(in Ray ray, Vector3 half, Quaternion turn, ref Vector3 place)
    {
        var front = turn * Vector3.Forward;
        if (Vector3.Dot(place - ray.Origin, front) / Vector3.Dot(ray.Direction, front) is not (> 0 and < MAX_DRAG_RAY_DISTANCE and var way))
            return false;
        place = FitOnWall((ray.Origin + ray.Direction * way) with { Y = place.Y }, half, turn);
        return true;
    }

    /// <summary>Not in the next wall, and before shutters and sills.</summary>
    Vector3 FitOnWall(Vector3 place, Vector3 half, Quaternion turn)
    {
        place = entityPosCheck_.Fit(place, FootprintOf(half with { Z = 0 }, turn));
        var (front, way) = (turn * Vector3.Forward, float.MinValue);
        var count = PhysxContext.DefaultScene.OverlapBox(place + Vector3.Up * half.Y, turn, half with { Z = DeepestSill }, ZLayerUtils.LAYER_MASK_HOME_ADSORB | ZLayerUtils.LAYER_MASK_INVISIBLE, false, behind_);
        for (var i = 0; i < count; i++)
            if (behind_[i] is BoxCollider body && Vector3.Dot(body.GlobalRotation * Vector3.Forward, front) > Parallel)
                way = MathF.Max(way, Vector3.Dot(body.GlobalPosition - place, front) + body.Size.Z / 2);
        return way == float.MinValue ? place : place + front * way;
    }

    /// <summary>Also with stones on it, but not on trees and roofs.</summary>
    internal static Vector3 GroundBelow(Vector3 place)
    {
        Span<RaycastHit> hits = stackalloc RaycastHit[MostHits];
        var count = ZPhysics.RaycastAllSorted(place + Vector3.Up * LongestFall, Vector3.Down, new((uint)ZLayerUtils.LAYER_MASK_DEFAULT), 2 * LongestFall, false, hits);
        foreach (ref readonly var hit in hits[..count])
            if (hit.Point.Y <= hits[count - 1].Point.Y + HighestStone)
                return hit.Point;
        return place;
    }

    /// <summary>Whether its back belongs to a wall, not its foot onto something.</summary>
    static bool Hangs(ZModelHouseItem model) => model.PureComponents.Get<ModelDisplayComponent>().AdsorbTag != 0 && model.ModelHomeComp is { AdsorbPointsBinders: null };

    /// <summary>Of its width, height and depth.</summary>
    internal static Vector3 HalfOf(ZModel? model) =>
        model?.PureComponents.Get<ModelDisplayComponent>() is { CollideType: ECollideType.CollideCube, CollideData: { Length: > 2 } size } ? new Vector3(size[1], size[2], size[0]) / 2 : default;

    /// <summary>Half of the width and the depth that it takes along the axes of the world.</summary>
    static Vector2 FootprintOf(Vector3 half, Quaternion turn)
    {
        var (right, forward) = (turn * Vector3.Right * half.X, turn * Vector3.Forward * half.Z);
        return new(MathF.Abs(right.X) + MathF.Abs(forward.X), MathF.Abs(right.Z) + MathF.Abs(forward.Z));
    }
}
