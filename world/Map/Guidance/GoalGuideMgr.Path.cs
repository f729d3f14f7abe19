using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// The line on the ground to the goal of the followed quest.
partial class GoalGuideMgr
{
    /// <summary>Seconds between two looks at whether the player still follows the line.</summary>
    const float CheckPeriod = 0.5f;

    readonly GuidePath path_ = new();

    // Of its own: it cancels no run.
    readonly ZRpcBasedPathFindingService ways_ = new(functionOpenService, playerEntityService);
    GoalPosInfo? followed_;
    float sinceCheck_;
    int request_;

    /// <summary>Where the marks of the line lie.</summary>
    internal IReadOnlyList<Vector3> Way => path_.Points;

    /// <summary>The player rests, or the goal is another one.</summary>
    public void RecalculateGuidePath() => FindPath(++request_).Forget();

    void StopGuiding()
    {
        (followed_, request_) = (null, request_ + 1);
        path_.Clear();
    }

    void FollowPath(Vector3 position)
    {
        if (followed_ == null || (sinceCheck_ += Time.DeltaTime) < CheckPeriod)
            return;
        sinceCheck_ = 0;
        if (!path_.Follow(position))
            RecalculateGuidePath();
    }

    async VeltTask FindPath(int request)
    {
        if (followed_ is not { } goal || ZEntityMgr.Instance.PlayerEnt is not { } player || WayTo(goal) is not { } end)
        {
            path_.Clear();
            return;
        }
        var from = player.GetLocalAttrVirtualPos();
        var reply = await ways_.GetPath(new() { SceneId = SceneMgr.Instance.SceneId, StartPosList = new([from.ToPathPoint()]), EndPos = end.ToPathPoint() });
        if (request == request_ && reply.ErrCode == EErrorCode.ErrSuccess)
            path_.Show(from, reply.PathPoints);
    }

    /// <summary>To a goal in another scene one goes through the zone that leads there.</summary>
    Vector3? WayTo(GoalPosInfo goal)
    {
        var scene = SceneMgr.Instance.SceneId;
        if (goal.SceneId == scene)
            return goal.Pos;
        var zone = GetTpZoneUidBetweenScene(scene, goal.SceneId);
        return zone > 0 ? new GoalPosInfo(goal.Source, scene, zone, EGoalPosType.Zone, 0).Pos : null;
    }
}
