/*
 * Moves and turns the logical pose towards the target pose without a capsule. The speed overload
 * of SimulateNextMove works out an offset and passes it to the other, which trims it to the
 * remaining way unless it predicts, checks spacing, cliffs and obstacles, and writes the position
 * only at the end. Turning is separate and checks no obstacles.
 */
using Orvex.Utility;
using VeltEngine;
using ZPhysx;

namespace Orvex.ZGame;

// All others head for where the server says that they go, and feel their way with spheres.
partial class MoveComp
{
    /// <summary>Heads for the target at a speed; without one, straight to it.</summary>
    public EMoveResult SimulateNextMove(float deltaTime, float velocity, EMoveOption moveOption, bool isPredict)
    {
        var way = Host.GetLocalAttrVirtualTargetPos() - Host.GetLocalAttrVirtualPos();
        var forward = Host.GetLocalAttrVirtualRot() * Vector3.Forward;
        if ((moveOption & EMoveOption.ESimulateNoPullBack) != 0 && Vector3.Dot(way, forward) < 0)
            return 0;
        var step = deltaTime * velocity;
        // At speed 5 over 0.1 seconds a way of 3 gives a step of 0.5, while a way of 0.3 is taken
        // whole. The heading of EMoveForRotate lasts only with isPredict, as the other overload
        // else turns the step towards the target.
        var offset = Mathf.Approximately(velocity, 0) || way.Length <= step ? way
            : ((moveOption & EMoveOption.EMoveForRotate) != 0 ? forward : way.Normalized) * step;
        return SimulateNextMove(offset, moveOption, isPredict);
    }

    /// <param name="isPredict">the step itself says where the target is; else it only says how far to go towards it</param>
    public EMoveResult SimulateNextMove(Vector3 offset, EMoveOption moveOption, bool isPredict)
    {
        if (!IsSound(offset, nameof(SimulateNextMove)) || IsZero(offset))
            return 0;
        var position = Host.GetLocalAttrVirtualPos();
        if (!isPredict)
        {
            var way = Host.GetLocalAttrVirtualTargetPos() - position;
            if ((moveOption & EMoveOption.ESimulateNoPullBack) != 0 && Vector3.Dot(way, offset) < 0)
                return 0;
            offset = offset.SquaredLength > way.SquaredLength ? way : way.Normalized * offset.Length;
            // The target position comes in unchecked, so the offset is tested again before it can
            // reach the logical position.
            if (!IsSound(offset, nameof(SimulateNextMove)))
                return 0;
        }
        var level = Level(offset);
        var result = KeepSpacing(ref offset, moveOption);
        if ((moveOption & EMoveOption.EIsConfine) != 0)
            offset = new(0, offset.Y, 0);
        if (!IsZero(level))
        {
            if ((moveOption & EMoveOption.ECheckCliff) != 0 && IsOnCliff(position + offset, level))
                result |= EMoveResult.ECliffHappened;
            if ((moveOption & EMoveOption.ECheckHorHit) != 0 && Sweep(position, level, true, out _))
                result |= EMoveResult.EHorHitHappened;
            if ((result & (EMoveResult.ECliffHappened | EMoveResult.EHorHitHappened)) != 0)
            {
                if (offset.Y == 0)
                    return result;
                offset = new(0, offset.Y, 0);
            }
        }
        if ((moveOption & EMoveOption.ECheckVerHit) != 0 && Sweep(position, new(0, offset.Y, 0), offset.Y < 0, out var hit))
        {
            result |= EMoveResult.EVerHitHappened;
            // Measured from the feet: a floor 0.3 below gives -0.3. A rise of 1 under a ceiling
            // 2.5 above, with a body 2 tall, is cut to 0.5, and the bound of 0 keeps a low ceiling
            // from pushing the body down.
            var reached = hit.Point.Y - position.Y;
            // Below a ceiling the head stops, not the feet.
            offset.Y = offset.Y > 0 ? Math.Clamp(reached - Host.Model!.GetAttrGoHeight(), 0, offset.Y) : reached;
        }
        Host.SetLocalAttrVirtualPos(position + offset);
        // The target goes along, or a later step without isPredict would head back to the old one.
        if (isPredict)
            Host.SetLocalAttrVirtualTargetPos(position + offset);
        return result;
    }

    public void SimulateNextRot(float deltaTime, float angleSpeed)
    {
        Quaternion rotation = Host.GetLocalAttrVirtualRot(), target = Host.GetLocalAttrVirtualTargetRot();
        // Without a speed nothing turns here, unlike RotGo, which then turns at once.
        if (!Mathf.Approximately(angleSpeed, 0) && !Mathf.Approximately(Vector3.SignedAngle(rotation * Vector3.Forward, target * Vector3.Forward, Vector3.Up), 0))
            Host.SetLocalAttrVirtualRot(ZMathExtension.RotateTowards(rotation, target, deltaTime * angleSpeed));
    }

    public void SimulateNextRot(Quaternion rot) => Host.SetLocalAttrVirtualRot(rot);

    /// <summary>
    /// BlockLayerMask leaves out water, so water stops no sweep. FeelHeight looks for floors and
    /// ceilings with this too.
    /// </summary>
    bool Sweep(in Vector3 from, in Vector3 way, bool ignoreStep, out RaycastHit hit) =>
        ZPhysics.CheckCollideSphereCast(from, Host.Model!.GetAttrGoRadius(), from + way, BlockLayerMask, out hit, ignoreStep, false);
}
