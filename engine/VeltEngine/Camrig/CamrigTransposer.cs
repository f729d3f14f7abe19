/*
 * Places the camera at an offset from its target, turned by a rotation that the binding mode
 * picks. Apply asks Binding for the wanted turn, eases the stored turn towards it, lets
 * FollowedPoint trail the target along the sides of that turn, and adds the turned offset. The
 * stored turn and the followed point carry over between calls, and a negative deltaTime starts the
 * point afresh at the target.
 */
namespace VeltEngine.Camrig;

/// <summary>Keeps the camera at an offset from what it follows.</summary>
public class CamrigTransposer : CamrigStage
{
    public RigBindingMode m_BindingMode;
    public Vector3 m_FollowOffset = new(0, 0, -10);
    public float m_XDamping, m_YDamping, m_ZDamping;
    public RigAngularDampingMode m_AngularDampingMode;
    public float m_PitchDamping, m_YawDamping, m_RollDamping, m_AngularDamping;

    FollowedPoint followed;
    Quaternion turn = Quaternion.Identity;

    public override RigStage Stage => RigStage.Body;

    internal override void Apply(CamrigCameraBase cam, ref CameraState state, float deltaTime)
    {
        if (cam.Follow is not { } target || !target)
            return;
        var wanted = Binding(target, state);
        if (deltaTime < 0)
            turn = wanted;
        else if (m_AngularDampingMode == RigAngularDampingMode.Quaternion)
            turn = Quaternion.Slerp(turn, wanted, Damping.Share(m_AngularDamping, deltaTime));
        else
        {
            // Eased angle by angle, so pitch, yaw and roll can lag by different amounts; a damping
            // of 0 gives a share of 1 and takes the new angle at once.
            var (at, to) = (turn.EulerAngles, wanted.EulerAngles);
            turn = Quaternion.Euler(
                Mathf.LerpAngle(at.X, to.X, Damping.Share(m_PitchDamping, deltaTime)),
                Mathf.LerpAngle(at.Y, to.Y, Damping.Share(m_YawDamping, deltaTime)),
                Mathf.LerpAngle(at.Z, to.Z, Damping.Share(m_RollDamping, deltaTime)));
        }
        // Needs the turn already eased, as it sets both the sides for the damping and the
        // direction of the offset. With a yaw of 180 an offset of (0, 0, -10) lands at +10 on Z.
        state.RawPosition = followed.Update(target.Position, turn, new(m_XDamping, m_YDamping, m_ZDamping), deltaTime) + turn * m_FollowOffset;
    }

    Quaternion Binding(Transform target, in CameraState state)
    {
        switch (m_BindingMode)
        {
            case RigBindingMode.WorldSpace:
                return Quaternion.Identity;
            case RigBindingMode.LockToTarget:
                return target.Rotation;
            case RigBindingMode.LockToTargetOnAssign:
                return turn;
            case RigBindingMode.SimpleFollowWithWorldUp:
                // Measured from where the camera stands now and not from the way the target faces,
                // so a target that turns on the spot does not swing the camera.
                var away = target.Position - state.RawPosition;
                away.Y = 0;
                // A target straight above or below leaves no level direction to look along, so the
                // last turn is kept.
                return away.SquaredLength < 1e-6f ? turn : Quaternion.LookRotation(away);
            default:
                return Quaternion.Euler(m_BindingMode == RigBindingMode.LockToTargetNoRoll ? target.Rotation.EulerAngles.X : 0, target.Rotation.EulerAngles.Y, 0);
        }
    }
}
