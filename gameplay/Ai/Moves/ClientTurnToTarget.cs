/*
 * Works out the rotation the host should have, from a target or from a fixed angle, and sets it
 * each tick until the rotation of the host's Go has come round to it.
 */
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine.Behaviors;
using Zproto;

namespace Orvex.ZAi;

/// <summary>Turns on the spot to somebody, or to a direction if nobody is named.</summary>
public sealed class ClientTurnToTarget : ClientBaseAction
{
    /// <summary>
    /// The dot product of two rotations is the cosine of half the angle between them, so this
    /// allows about 0.16 degrees.
    /// </summary>
    const float Facing = 0.999999f;

    public SharedVariable<long> TargetUuid = new();
    public SharedVariable<int> EntityType = new();
    public SharedVariable<int> EntId = new();
    public SharedVariable<bool> IsSummon = new();
    public SharedVariable<bool> IsClient = new();

    /// <summary>Degrees from the north.</summary>
    public SharedVariable<float> RotateAngle = new();

    public override TreeStatus OnUpdate()
    {
        if (Entity is not { } host)
            return TreeStatus.Failure;
        var wanted = Quaternion.Euler(0, RotateAngle.Value, 0);
        if (TargetUuid.Value != 0 || EntityType.Value != 0)
        {
            // A given uuid wins; otherwise one is built from the type, the id and the two flags.
            var uuid = TargetUuid.Value != 0 ? TargetUuid.Value : ZEntity.EntIdToUuid(EntityType.Value, EntId.Value, IsSummon.Value, IsClient.Value);
            // A target that is not there is waited for, without a time limit here.
            if (ZEntityMgr.Instance.GetEntity(uuid) is not { } target)
                return TreeStatus.Running;
            wanted = ZMathExtension.LookRotation(target.GetAttrGoPosition() - host.GetAttrGoPosition(), host.GetLocalAttrVirtualRot());
        }
        // A quaternion and its negative are the same rotation, so the sign of the dot product must
        // not matter.
        if (MathF.Abs(Quaternion.Dot(wanted, host.GetAttrGoRotation())) > Facing)
            return TreeStatus.Success;
        host.SetLocalAttrVirtualRot(wanted);
        host.SetLocalAttrVirtualMoveType(EMoveType.MoveRotate);
        return TreeStatus.Running;
    }
}
