using Halvor;
using Orvex.Utility;
using ZPhysx;
using ZPhysx.Velt;
using Zproto;

namespace Orvex.ZGame.Home;

// Copies and new furniture stand beside what is there already.
partial class EntityService
{
    /// <summary>Metres. No garden is wider.</summary>
    const float LongestRow = 50;

    const float FarthestAside = 3, Quarter = 90;

    /// <summary>Metres that places may differ by rounding, and that one looks on at a time where nothing tells how far.</summary>
    const float Rounding = 0.01f, Step = 0.1f;

    IEnumerable<HouseItemEnt> Standing =>
        HouseItemDict.Values.SelectMany(items => items).Select(uuid => GetEntity(uuid, false)).OfType<HouseItemEnt>().Where(item => item.GetEntityState() != EEntityState.Destroyed);

    /// <summary>To the side of the widest piece, by its width at least; null if there is no room for all copies until the walls.</summary>
    Vector3? WayToCopies(HouseItemEnt[] originals)
    {
        var widest = Vector3.Zero;
        BeginGroup();
        foreach (var item in originals)
        {
            AddToGroup(item, item.GetPreviewPosition(), item.GetPreviewRotation());
            if (OffsetOf(item.BaseId) is var offset && offset.Length > widest.Length)
                widest = item.GetPreviewRotation() * offset;
        }
        if (fronts_.Count > 0)
            widest = Vector3.Cross(Vector3.Up, fronts_[0]) * widest.Length;
        // What stands in a wall has its copies before it.
        if (FitGroup(Vector3.Zero) is not { } start)
            return null;
        var (own, others) = (BoxesOf(originals), BoxesOf(Standing.Except(originals)));
        return FindWay(widest.Normalized, widest.Length, LongestRow, Missing) is { } way ? start + way : null;

        float Missing(Vector3 direction, float length)
        {
            var way = start + direction * length;
            if (FitGroup(way) is not { } end || (end - way).Length > Rounding)
                return float.PositiveInfinity;
            for (var i = 0; i < originals.Length; i++)
            {
                var (item, from, turn) = (originals[i], originals[i].GetPreviewPosition(), originals[i].GetPreviewRotation());
                var place = Settle(item, from, from + way, turn);
                if (!entityPosCheck_.Check(item, place, turn) || !IsOnChosen(item.Uuid) && IsBorne(item, from) && !IsBorne(item, place))
                    return Step;
                var copy = BoxOf(item, place);
                foreach (var original in own)
                    if (copy.DepthIn(original) > 0)
                        return copy.WayPast(original, direction);
                // A chair may stand as far below a table as the one before.
                foreach (var other in others)
                    if (copy.DepthIn(other) > own[i].DepthIn(other) + Rounding)
                        return copy.WayPast(other, direction);
            }
            return 0;
        }
    }

    /// <summary>There, or where something stands already, beside it as one looks; null if all is taken.</summary>
    Vector3? FindRoom(int kind, Vector3 place)
    {
        // The editor turns new pieces to the eye.
        var turn = Quaternion.Euler(0, MathF.Floor(CameraManager.Instance.MainCamTrans!.EulerAngles.Y / Quarter + 0.5f) * Quarter, 0);
        var (half, others) = (HalfOf(kind), BoxesOf(Standing));
        return FindWay(turn * Vector3.Right, 0, FarthestAside, Missing) is { } way ? OverGround(place, place + way) : null;

        float Missing(Vector3 direction, float length)
        {
            var there = OverGround(place, place + direction * length);
            if (length == 0 ? !entityPosCheck_.Check(there) : !entityPosCheck_.Check(there, turn, half))
                return Step;
            var box = BoxOf(kind, entityPosCheck_.Fit(there, FootprintOf(half, turn)), turn);
            foreach (var other in others)
                if (box.DepthIn(other) > 0)
                    return box.WayPast(other, direction);
            return 0;
        }
    }

    /// <summary>The shortest way to either side that ends where there is room.</summary>
    /// <param name="missing">how much farther it is at least from the end of a way</param>
    static Vector3? FindWay(Vector3 side, float shortest, float longest, Func<Vector3, float, float> missing)
    {
        Vector3? found = null;
        foreach (var direction in (ReadOnlySpan<Vector3>)[side, -side])
            for (float length = shortest, more; length <= longest; length += more)
                if ((more = missing(direction, length)) == 0)
                {
                    (found, longest) = (direction * length, length - Rounding);
                    break;
                }
        return found;
    }

    /// <summary>Whether it stands or hangs on something with all of its width and depth.</summary>
    bool IsBorne(HouseItemEnt item, Vector3 place)
    {
        var (half, turn, hangs) = (HalfOf(item.Model) - Vector3.One * Rounding, item.GetPreviewRotation(), IsHanging(item.Uuid));
        var (right, other) = (turn * Vector3.Right * half.X, hangs ? Vector3.Up * half.Y : turn * Vector3.Forward * half.Z);
        var (middle, onto) = hangs ? (place + Vector3.Up * half.Y, turn * Vector3.Back) : (place, Vector3.Down);
        foreach (var edge in (ReadOnlySpan<Vector3>)[right, -right, other, -other])
            if (!PhysxExt.Raycast(PhysxContext.DefaultScene, middle + edge - onto * DeepestSill, onto, ZLayerUtils.LAYER_MASK_HOME_ADSORB, 2 * DeepestSill, out _))
                return false;
        return true;
    }

    static PieceBox[] BoxesOf(IEnumerable<HouseItemEnt> items) => [.. items.Select(item => BoxOf(item, item.GetPreviewPosition()))];

    static PieceBox BoxOf(HouseItemEnt item, Vector3 place)
    {
        var turn = item.GetPreviewRotation();
        // What belongs to a wall has it behind, not in its middle.
        return BoxOf(item.BaseId, item.Model is ZModelHouseItem model && Hangs(model) ? place + turn * Vector3.Forward * HalfOf(item.BaseId).Z : place, turn);
    }

    static PieceBox BoxOf(int kind, Vector3 foot, Quaternion turn)
    {
        var half = HalfOf(kind);
        var isPartition = HousingItemsBase.Rows.TryGetValue(kind, out var item) && HousingItemsTypeBase.Rows.TryGetValue(item.Type, out var type)
            && type.GroupId == (int)EEnumStructureType.EnumStructureTypePartitionWall;
        // Partitions meet at corners.
        return new(foot + Vector3.Up * half.Y, turn, half, isPartition ? half.Z + Rounding : Rounding);
    }

    /// <summary>Of its width, height and depth.</summary>
    static Vector3 HalfOf(int kind) => HousingItemsBase.Rows.TryGetValue(kind, out var item) && ModelTableBase.Rows.TryGetValue(item.ModelID, out var model)
        && model is { GoType: (int)ECollideType.CollideCube, GoData: { Length: 3 } size } ? new Vector3(size[1], size[2], size[0]) / 2 : default;
}
