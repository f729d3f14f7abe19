using VeltEngine;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>The camera of a player who furnishes a house. Only who sent it there calls it back.</summary>
public sealed class CameraStateHome() : CameraStateFreeLook(ECameraState.Home)
{
    public override void SetFollowAndLookAt(Transform? lookAt, Transform? follow) => base.SetFollowAndLookAt(Machine.TargetCmLookAt, follow);

    protected override void FollowAndLookAtUpdate(float deltaTime) => LookTowardsTarget();
}
