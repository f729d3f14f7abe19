using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZAnim;

namespace Orvex.ZGame;

/// <summary>
/// Carries out the steps of an entity: of its logical pose, which the player's own body goes along with, and of what is drawn.
/// </summary>
public sealed partial class MoveComp : ZComponent
{
    const float Still = 1e-10f;

    bool isInvalidLogged_;

    /// <summary>What bodies cannot pass; they may enter water.</summary>
    public static int BlockLayerMask => ZPhysics.BlockLayerMask & ~ZLayerUtils.LAYER_MASK_WATER;

    /// <summary>The entity has a capsule that the player steers.</summary>
    public bool IsPlayerControlled => Host.IsPlayer || Host.IsPlayerControlVehicle;

    /// <summary>By how much the body is larger than its kind; 1 until the server says so.</summary>
    public float BodyScale => Host.GetAttrScale() is > 0 and var scale ? scale : 1;

    static Global Global => ZGlobalMgr<Global>.Instance;

    ZCharController CharCtrl => Host.CtrlComp!.CharCtrl!;

    public override void OnCreate() => originStickGroundRotation_ = Quaternion.Identity;

    public override void OnDestroy()
    {
        EndTilt();
        EndGround();
        isInvalidLogged_ = false;
    }

    /// <summary>Places the logical pose at once.</summary>
    /// <param name="isStickGround">puts the player's body on the ground there, if there is any</param>
    /// <param name="isCheckWater">lets it swim where the water is too deep to stand</param>
    /// <param name="extDetectDis">how much deeper than usual to look</param>
    public void SimpleMove(Vector3 newPos, bool isStickGround, bool isCheckWater, float extDetectDis)
    {
        if (!IsSound(newPos, nameof(SimpleMove)))
            return;
        if (IsPlayerControlled)
        {
            if (isStickGround)
                newPos = StandAt(newPos, isCheckWater, extDetectDis);
            CharCtrl.SetPosition(newPos);
        }
        Host.SetLocalAttrVirtualPos(newPos);
    }

    /// <summary>Turns the logical pose at once.</summary>
    public void SimpleRot(Quaternion rot)
    {
        if (IsPlayerControlled)
            CharCtrl.Rotation = rot;
        Host.SetLocalAttrVirtualRot(rot);
    }

    /// <summary>The entity wants to go nowhere.</summary>
    public void ResetTargetPos() => Host.SetLocalAttrVirtualTargetPos(Host.GetLocalAttrVirtualPos());

    /// <summary>Where a standing body swims: sunk to its swimming depth.</summary>
    Vector3 AfloatAt(in Vector3 surface) => surface + Vector3.Down * (ZEntityHelper.HeightOf(Host) * Global.SwimDepthLimit);

    Vector3 StandAt(in Vector3 position, bool isCheckWater, float extDetectDis)
    {
        ProbeGround(position, true, extDetectDis, out var ground);
        var depth = MathF.Max(extDetectDis, position.Y - ground.Y);
        if (isCheckWater && ZEntityHelper.TryGetWaterPoint(Host, position, out var water, depth, false) && AfloatAt(water) is var afloat && afloat.Y > ground.Y)
            return afloat;
        return ground + CharCtrl.ContactOffset;
    }

    /// <summary>What is no number moves nobody. Each entity reports it once.</summary>
    bool IsSound(in Vector3 value, string operation)
    {
        if (!ZMathExtension.V3IsInvalid(value, false))
            return true;
        if (!isInvalidLogged_)
            ZDebug.LogError($"[MoveComp] {operation} is invalid. Host:{Host.Uuid} State:{Host.GetLocalAttrState()} value:{value}");
        isInvalidLogged_ = true;
        return false;
    }

    static bool IsZero(in Vector3 v) => v.SquaredLength < Still;

    static Vector3 Level(in Vector3 v) => new(v.X, 0, v.Z);
}
