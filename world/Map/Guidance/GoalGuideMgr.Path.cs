using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// The line on the ground to the goal of the followed quest.
partial class GoalGuideMgr
{
    /// <summary>Seconds between two looks at whether the player still follows the line.</summary>
    const float CheckPeriod = 0.5f;

    /// <summary>Seconds between two questions to the server, which answers few, and those of runs as well.</summary>
    const float AskPeriod = 1.5f;

    /// <summary>So near to an enemy one fights.</summary>
    const float FightRange = 15;

    /// <summary>So near one sees who or what is meant.</summary>
    const float SightRange = 4;

    readonly GuidePath path_ = new();

    // Of its own: it cancels no run.
    readonly ZRpcBasedPathFindingService ways_ = new(functionOpenService, playerEntityService);
    GoalPosInfo? followed_;
    float sinceCheck_, sinceAsked_;
    int request_;
    bool isOutdated_;

    /// <summary>Where the marks of the line lie.</summary>
    internal IReadOnlyList<Vector3> Way => path_.Points;

    /// <summary>The player rests, or the goal is another one.</summary>
    public void RecalculateGuidePath()
    {
        isOutdated_ = true;
        if (followed_ == null)
            ForgetWay();
    }

    /// <summary>Also one that the server is still looking for.</summary>
    void ForgetWay()
    {
        request_++;
        ways_.CancelRequest();
        path_.Clear();
    }

    void FollowPath(Vector3 position, float deltaTime)
    {
        sinceAsked_ += deltaTime;
        path_.IsHidden = CameraFrameCtrl.IsCameraState;
        if (followed_ == null || path_.IsHidden)
            return;
        if ((sinceCheck_ += deltaTime) >= CheckPeriod)
        {
            sinceCheck_ = 0;
            isOutdated_ |= !path_.Follow(position);
        }
        // Who talks face to face looks at somebody else.
        if (ZNpcBehaviourMgr.Instance.CurInteractiveId != 0 || followed_ is { } goal && IsThere(goal, position))
        {
            ForgetWay();
            isOutdated_ = true;
            return;
        }
        if (!isOutdated_ || sinceAsked_ < AskPeriod)
            return;
        (isOutdated_, sinceAsked_) = (false, 0);
        FindPath(++request_).Forget();
    }

    /// <summary>Who talks, fights, fishes or looks about in an area has the line only in his way.</summary>
    static bool IsThere(GoalPosInfo goal, Vector3 position) => goal.SceneId == SceneMgr.Instance.SceneId && goal.PosType switch
    {
        EGoalPosType.Monster => (goal.Pos - position).SquaredLength < FightRange * FightRange,
        EGoalPosType.Zone => ZoneLogicTrigger.IsPlayerInZone(goal.Uid),
        _ => (goal.Pos - position).SquaredLength < SightRange * SightRange,
    };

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

    /// <summary>To a goal in another scene one goes through the zone that leads there. Nothing leads out of homes: the eye would stand in the beam at the door.</summary>
    Vector3? WayTo(GoalPosInfo goal)
    {
        var scene = SceneMgr.Instance.SceneId;
        if (goal.SceneId == scene)
            return goal.Pos;
        if (StageMgr.Instance.CurrentStage is StageHome)
            return null;
        var zone = GetTpZoneUidBetweenScene(scene, goal.SceneId);
        return zone > 0 ? new GoalPosInfo(goal.Source, scene, zone, EGoalPosType.Zone, 0).Pos : null;
    }
}
