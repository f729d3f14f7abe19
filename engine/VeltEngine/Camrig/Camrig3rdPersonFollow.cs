/*
 * Places the camera behind a shoulder of the followed target and gives it the target's rotation.
 * Apply goes from the damped root to the shoulder, up the arm to the hand and then back, as far as
 * a sphere cast leaves room. The followed point and the distance last from frame to frame.
 */
namespace VeltEngine.Camrig;

/// <summary>Looks over the shoulder of what it follows.</summary>
public sealed class Camrig3rdPersonFollow : CamrigStage
{
    public Vector3 Damping = new(0.1f, 0.5f, 0.3f), ShoulderOffset = new(0.5f, -0.4f, 0);
    public float VerticalArmLength = 0.4f, CameraSide = 1, CameraDistance = 2;
    public int CollideAgainst = -1;
    public string IgnoreTag = "";
    public float CameraRadius = 0.2f, DampingIntoCollision, DampingFromCollision = 2;

    FollowedPoint followed;
    float distance;

    public override RigStage Stage => RigStage.Body;

    internal override void Apply(CamrigCameraBase cam, ref CameraState state, float deltaTime)
    {
        if (cam.Follow is not { } target || !target)
            return;
        var turn = target.Rotation;
        var heading = Quaternion.Euler(0, turn.EulerAngles.Y, 0);
        var root = followed.Update(target.Position, heading, Damping, deltaTime);
        // CameraSide 1 is one shoulder, 0 the other: X runs from -0.5 to 0.5 by default, and 0.5
        // is the middle.
        var side = new Vector3(Mathf.Lerp(-ShoulderOffset.X, ShoulderOffset.X, CameraSide), ShoulderOffset.Y, ShoulderOffset.Z);
        var hand = root + heading * side + turn * new Vector3(0, VerticalArmLength, 0);
        var back = turn * Vector3.Back;
        var free = CamrigPhysics.SphereCast is { } cast && cast(hand, CameraRadius, back, CameraDistance, CollideAgainst, IgnoreTag, out var hit) ? hit.Distance : CameraDistance;
        // Less room uses DampingIntoCollision, more room DampingFromCollision; a negative
        // deltaTime takes the free distance at once.
        distance = deltaTime < 0 ? free
            : Mathf.Lerp(distance, free, Camrig.Damping.Share(free < distance ? DampingIntoCollision : DampingFromCollision, deltaTime));
        (state.RawPosition, state.RawOrientation) = (hand + back * distance, turn);
    }
}
