using Orvex.Utility;
using VeltEngine;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>The rig camera follows a point of its own, which goes where the follow target is, but turns by itself.</summary>
public abstract class CameraThreeRDStateBase(ECameraState state) : CameraStateVirtual(state)
{
    protected Transform? simulatePoint_, realFollow_;
    protected Camrig3rdPersonFollow? followComp_;
    protected Camrig3rdPersonAim? aimExtend_;

    public float Distance
    {
        get => followComp_?.CameraDistance ?? 0;
        set => followComp_?.CameraDistance = value;
    }

    public Quaternion Rotation
    {
        get => simulatePoint_?.Rotation ?? Quaternion.Identity;
        set => simulatePoint_?.Rotation = value;
    }

    public void SetAimExtendEnable(bool isUse) => aimExtend_?.Enabled = isUse;

    public override void SetFollowAndLookAt(Transform? lookAt, Transform? follow)
    {
        realFollow_ = follow;
        base.SetFollowAndLookAt(lookAt, simulatePoint_);
    }

    /// <summary>Templates may come only later: until then the point is with the player, and the camera has no way to go from where it was used last.</summary>
    protected override void OnEnter(ECameraState lastState)
    {
        if (simulatePoint_ is { } point && Machine.TargetCmLookAt is { } player)
            ZMathExtension.SafeSetPosition(point, player.Position);
    }

    protected override void FollowAndLookAtUpdate(float deltaTime)
    {
        if (simulatePoint_ is { } point && realFollow_ is { } real && real)
            ZMathExtension.SafeSetPosition(point, real.Position);
    }

    public override void UnInit()
    {
        base.UnInit();
        simulatePoint_ = realFollow_ = null;
        (followComp_, aimExtend_) = (null, null);
    }
}
