using Orvex.Utility;
using ZPhysx;
using ZPhysx.Easy;

namespace Orvex.ZGame;

// Zones whose outline is a line of points: a band along each of its edges.
partial class ZoneLogicTrigger
{
    /// <summary>Edges that turn back farther than that end square, since their corner would lie too far away.</summary>
    const float SharpestCorner = 0.1f;

    readonly List<SubWallTrigger> subWalls_ = [];
    SubWallTrigger? pieceInside_;

    public void AddSubWall(SubWallTrigger subWall) => subWalls_.Add(subWall);

    /// <param name="parameters">width and height of the band, a number that is not used, then the points, as the zone sees them</param>
    /// <param name="isAirWall">nobody gets through</param>
    /// <param name="isSoftAirWall">another band on the other side holds back what this one lets through</param>
    public static void CreateCustomShape(ZoneLogicTrigger target, IReadOnlyList<float> parameters, bool isAirWall, bool isSoftAirWall)
    {
        target.CleanUp();
        var points = new Vector3[Math.Max(0, parameters.Count / 3 - 1)];
        for (var i = 0; i < points.Length; i++)
            points[i] = target.Transform.TransformPoint(new(parameters[3 * i + 3], parameters[3 * i + 4], parameters[3 * i + 5]));
        if (points.Length < 2)
            return;
        var (width, top) = (parameters[0], Vector3.Up * parameters[1]);
        var start = CornerAt(points, 0);
        for (var i = 0; i < points.Length - 1; i++)
        {
            var (a, b, end) = (points[i], points[i + 1], CornerAt(points, i + 1));
            var rotation = ZMathExtension.LookRotation(SideOf(a, b));
            var piece = new SubWallTrigger(target, (a + b) / 2, rotation);
            target.AddSubWall(piece);
            piece.SetConvexCollider([a, b, b + end * width, a + start * width], top, isAirWall ? ZLayerUtils.LAYER_AIRWALL : ZLayerUtils.LAYER_LOGICTRIGGER, !isAirWall);
            if (isSoftAirWall)
            {
                var behind = new SubWallTrigger(target, piece.Position, rotation);
                target.AddSubWall(behind);
                behind.SetConvexCollider([a, b, b - end * width, a - start * width], top, ZLayerUtils.LAYER_AIRWALL, false);
            }
            start = end;
        }
    }

    /// <summary>The controller may be in two pieces at once, where they meet. One that has ceased to be no longer tells its layer.</summary>
    internal void OnPiece(SubWallTrigger piece, bool isEnter, Collider other)
    {
        if (isEnter ? PhysxExt.GetLayer(other) != ZLayerUtils.LAYER_CONTROLLER : !controllersInZone_.Contains(other.ObjectId))
            return;
        if (isEnter)
            OnZTriggerEnter(other);
        else
            OnZTriggerExit(other);
        if (isEnter || controllersInZone_.Count == 0)
            pieceInside_ = isEnter ? piece : null;
    }

    void CleanUp()
    {
        foreach (var piece in subWalls_)
            piece.Dispose();
        subWalls_.Clear();
        controllersInZone_.Clear();
        pieceInside_ = null;
    }

    static Vector3 SideOf(Vector3 a, Vector3 b) => Vector3.Cross(Vector3.Up, (b - a).Normalized).Normalized;

    /// <summary>From a point to where the borders of both its edges meet, for a band as wide as 1.</summary>
    static Vector3 CornerAt(Vector3[] points, int index)
    {
        var before = SideOf(points[Math.Max(index - 1, 0)], points[Math.Max(index, 1)]);
        if (index == 0 || index == points.Length - 1)
            return before;
        var after = SideOf(points[index], points[index + 1]);
        var middle = (before + after).Normalized;
        return Vector3.Dot(middle, before) is var share && share < SharpestCorner ? before : middle / share;
    }
}
