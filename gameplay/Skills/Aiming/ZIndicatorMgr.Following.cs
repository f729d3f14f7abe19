/*
 * Works out, once a frame while the player aims, where the mark lies and how it is turned. Move
 * takes the place from the target as long as isSelectTarget_ holds, and otherwise from the middle
 * of the screen with a mouse or from the wheel without one. The three ways write to indicatorPos_
 * and indicatorRot_; Place then copies them to the scene node, and FireSkill hands the same two
 * values to the player. All of it relies on the state that begin has set.
 */
using Halvor;
using Orvex.Util;
using Orvex.Utility;
using VeltEngine;
using ZPhysx;
using Zproto;

namespace Orvex.ZGame;

// Where the mark goes: with the target at first, then where the player looks, or pushes the wheel on the screen.
partial class ZIndicatorMgr
{
    /// <summary>Metres: how far one can aim by looking, and where ground is looked for above and below a place.</summary>
    const float MAX_DISTANCE = 50, UP_DISTANCE = 10, DOWN_DISTANCE = 20;

    const float SMOOTH_TIME = 0.15f;

    /// <summary>
    /// Goes from true to false at most once in an aim: after that just a new begin can set it.
    /// </summary>
    bool isSelectTarget_;

    /// <summary>Where the mark was while it had a place.</summary>
    Vector3? screenCenterPos_;
    Vector3 currentVelocity_;

    static CustomPadDevice Pad => ZTouchManager.Instance.TouchController;

    static Vector2 Wheel => new(Pad.GetAxis((int)CustomPadElement.SkillRouletteX), Pad.GetAxis((int)CustomPadElement.SkillRouletteY));

    void Move(float deltaTime)
    {
        // Until the time is up no input can shake off the target. The limits are compared with
        // squared lengths: a mouse move of (3, 4) counts as 25, not 5.
        if (isSelectTarget_ && ZTimeUtils.FrameTime - beginTime_ > Global.IndicatorTargetRemoveTime)
            isSelectTarget_ = isPcMode_ ? Input.MouseDelta.SquaredLength <= Global.IndicatorTargetMouseShock : Wheel.SquaredLength <= Global.IndicatorTargetRouletteShock;
        // Comes before the tests below because it may drop the target itself; the screen or the
        // wheel then takes over in the same frame.
        moveByTarget();
        if (!isSelectTarget_ && isPcMode_)
            moveByScreen(deltaTime);
        else if (!isSelectTarget_)
            moveByRoulette();
        // An aim begun in frame 100 gets its size in frame 103. If there is no place just then,
        // moveByScreen shows the mark as soon as one turns up.
        if (beginFrame_ > 0 && Time.FrameCount - beginFrame_ >= FirstFrames)
        {
            beginFrame_ = 0;
            if (IsCanRelease)
                Show(true);
        }
        Place();
    }

    void Place()
    {
        indicatorGo_!.Transform.Position = indicatorPos_;
        indicatorGo_.Transform.Rotation = indicatorRot_;
    }

    void Show(bool isShown) => indicatorGo_!.Transform.LocalScale = isShown ? new(data_.Param1, 1, data_.Param2) : Vector3.Zero;

    void moveByTarget()
    {
        if (!isSelectTarget_)
            return;
        var place = Host.GetLocalAttrVirtualPos();
        // A target that is gone, dead or without a state machine is dropped, and the mark goes
        // back to the player.
        if (ZEntityMgr.Instance.GetEntity(data_.TargetUuid) is not { StateMachine.CurrentState: not EActorState.ActorStateDead } target)
            (isSelectTarget_, indicatorPos_) = (false, place);
        else if (data_.Type == IndicatorType.Point)
            indicatorPos_ = target.GetLocalAttrVirtualPos();
        else
            (indicatorPos_, indicatorRot_) = (place, ZMathExtension.LookRotation(Level(target.GetLocalAttrVirtualPos() - place), indicatorRot_));
    }

    void moveByScreen(float deltaTime)
    {
        if (Camera.Main is not { } camera || !camera)
            return;
        var ray = camera.ScreenToRay(new(Screen.Width * 0.5f, Screen.Height * 0.5f));
        var place = Host.GetLocalAttrVirtualPos();
        if (data_.Type == IndicatorType.Dir)
            (indicatorPos_, indicatorRot_) = (place, ZMathExtension.LookRotation(Level(ray.Direction), indicatorRot_));
        if (data_.Type != IndicatorType.Point)
            return;
        var aimed = FindAimed(ray, place, out var isNear);
        // Show is called on a change alone. While this is false FireSkill does nothing.
        if (IsCanRelease != aimed.HasValue)
            Show(IsCanRelease = aimed.HasValue);
        // Glides only within reach and from a place of the frame before; otherwise the mark jumps.
        if (aimed is { } point)
            indicatorPos_ = isNear && screenCenterPos_ is { } last ? Vector3.SmoothDamp(last, point, ref currentVelocity_, SMOOTH_TIME, float.PositiveInfinity, deltaTime) : point;
        // Forgotten when there is no place, so that the mark does not glide in from an old one
        // later.
        screenCenterPos_ = aimed.HasValue ? indicatorPos_ : null;
    }

    /// <summary>The ground that the player looks at; beyond the skill's reach the farthest that lies that way.</summary>
    /// <param name="isNear">it is within reach</param>
    /// <returns>null for ground behind him, and where there is none</returns>
    Vector3? FindAimed(in Ray ray, Vector3 place, out bool isNear)
    {
        isNear = false;
        var way = Level(ray.Direction);
        if (PhysxExt.Raycast(ZPhysics.Scene, ray.Origin, ray.Direction, ZPhysics.GroundLayerMask, MAX_DISTANCE, out var hit))
        {
            // The ray starts at the camera, so it can meet ground on the near side of the player,
            // against the way he looks.
            if (Vector3.Dot(Level(hit.Point - place), way) < 0)
                return null;
            if (isNear = (hit.Point - place).Length < data_.MaxDistance)
                return hit.Point;
            // With a reach of 10 and a hit 30 metres off, the mark goes 10 metres from the player
            // towards the hit.
            way = Level(hit.Point - place);
        }
        return GroundAt(place + way * data_.MaxDistance);
    }

    void moveByRoulette()
    {
        if (Camera.Main is not { } camera || !camera)
            return;
        var (wheel, place) = (Wheel, Host.GetLocalAttrVirtualPos());
        var way = Level(camera.Transform.Forward) * wheel.Y + Level(camera.Transform.Right) * wheel.X;
        indicatorPos_ = place;
        if (data_.Type == IndicatorType.Dir)
            indicatorRot_ = ZMathExtension.LookRotation(way, indicatorRot_);
        else if (data_.Type == IndicatorType.Point)
        {
            // How far the wheel is pushed sets the distance: with a reach of 10, a length of 0.5
            // gives 5 metres, and 1 or more gives 10.
            var aimed = place + way * (data_.MaxDistance / MathF.Max(way.Length, 1));
            indicatorPos_ = GroundAt(aimed) ?? aimed;
        }
    }

    /// <summary>
    /// Starts 10 metres above the place and looks 20 down, so it finds ground up to 10 metres
    /// higher or lower.
    /// </summary>
    static Vector3? GroundAt(Vector3 place) =>
        PhysxExt.Raycast(ZPhysics.Scene, place + Vector3.Up * UP_DISTANCE, Vector3.Down, ZPhysics.GroundLayerMask, DOWN_DISTANCE, out var ground) ? ground.Point : null;

    static Vector3 Level(in Vector3 way) => new Vector3(way.X, 0, way.Z).Normalized;
}
