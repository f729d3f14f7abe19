using Orvex.Scripts.PathFinding;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>Marks on the ground that show the way to the followed goal, as far as one can see.</summary>
sealed class GuidePath
{
    const float POINTS_SPACE = 2, Farthest = 60, AboveGround = 0.1f;

    /// <summary>So near to the last one a mark would lie on it.</summary>
    const float LeastSpace = 1;

    /// <summary>The way leads straight through bumps and steps, at most so far below them.</summary>
    const float Bump = 1;

    const string Mark = "effect/way_mark", Goal = "effect/beam";

    /// <summary>Metres beside the marks where they no longer help.</summary>
    const float Astray = 8;

    const float Forever = -1;

    readonly List<Vector3> points_ = [];

    /// <summary>One for each point; 0 where none is drawn.</summary>
    readonly List<long> marks_ = [];
    long beam_;
    bool isHidden_;

    public IReadOnlyList<Vector3> Points => points_;

    /// <summary>It stays as it is meanwhile.</summary>
    public bool IsHidden
    {
        get => isHidden_;
        set
        {
            if (value == isHidden_)
                return;
            isHidden_ = value;
            foreach (var mark in marks_)
                GoalGuideMgr.Instance.SetGuideEffectVisible(mark, !value);
            GoalGuideMgr.Instance.SetGuideEffectVisible(beam_, !value);
        }
    }

    /// <param name="corners">from the player to the goal</param>
    public void Show(Vector3 from, IReadOnlyList<PathPoint> corners)
    {
        Clear();
        var (at, left) = (from, Farthest);
        foreach (var corner in corners)
        {
            AddLinearWay(ref at, corner.ToVector3(), ref left);
            if (left <= 0)
                break;
        }
        var last = from;
        foreach (var point in points_)
        {
            var place = OnGround(point, last.Y);
            var isDrawn = (place - last).Length >= LeastSpace;
            marks_.Add(isDrawn ? Add(place + Vector3.Up * AboveGround, Mark) : 0);
            if (isDrawn)
                last = place;
        }
        if (corners.Count > 0)
            beam_ = Add(corners[^1].ToVector3(), Goal);
    }

    /// <summary>Takes away what the player has passed, and tells whether he still follows the marks.</summary>
    public bool Follow(Vector3 position)
    {
        if (points_.Count == 0)
            return beam_ != 0;
        var nearest = ClosestPointIndex(points_, position);
        for (; nearest > 0; nearest--)
        {
            GoalGuideMgr.Instance.ClearGuideEffect(marks_[0]);
            marks_.RemoveAt(0);
            points_.RemoveAt(0);
        }
        return (points_[0] - position).Length < Astray;
    }

    public void Clear()
    {
        marks_.ForEach(GoalGuideMgr.Instance.ClearGuideEffect);
        marks_.Clear();
        points_.Clear();
        if (beam_ != 0)
            GoalGuideMgr.Instance.ClearGuideEffect(beam_);
        beam_ = 0;
    }

    /// <summary>On a bridge the point may lie below the deck, but the last mark does not.</summary>
    static Vector3 OnGround(Vector3 point, float last)
    {
        var above = new Vector3(point.X, MathF.Max(point.Y, last) + Bump, point.Z);
        return ZPhysics.CheckCollideRayCast(above, Vector3.Down, ZPhysics.GroundLayerMask & ~ZLayerUtils.LAYER_MASK_WATER, Farthest, out var ground) ? ground.Point : point;
    }

    long Add(Vector3 place, string effect)
    {
        var uid = GoalGuideMgr.Instance.ShowGuideEffect(place, effect, Forever);
        GoalGuideMgr.Instance.SetGuideEffectVisible(uid, !isHidden_);
        return uid;
    }

    /// <summary>The first of those that are equally near.</summary>
    internal static int ClosestPointIndex(IReadOnlyList<Vector3> points, Vector3 position)
    {
        var (closest, distance) = (0, float.MaxValue);
        for (var i = 0; i < points.Count; i++)
            if ((points[i] - position).SquaredLength is var away && away < distance)
                (closest, distance) = (i, away);
        return closest;
    }

    /// <summary>Goes on at even steps, the last of which ends at the corner.</summary>
    void AddLinearWay(ref Vector3 at, Vector3 corner, ref float left)
    {
        while (left > 0 && corner - at is var way && way.Length is > 0 and var length)
        {
            at = length <= POINTS_SPACE ? corner : at + way * (POINTS_SPACE / length);
            left -= MathF.Min(length, POINTS_SPACE);
            points_.Add(at);
        }
    }
}
