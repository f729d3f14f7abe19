/*
 * Moves the capsule of the player or vehicle and copies its position to the logical pose.
 * PlayerMove first gathers forces and pushes into the step, then lets spacing, cliffs and water
 * change it, and hands the rest to Slide, so each check sees what the earlier ones left. A
 * prediction takes the same path with the real body, stores the end as the target, and then puts
 * the body back at the logical pose.
 */
using DAraz;
using Orvex.ZAnim;

namespace Orvex.ZGame;

// The player's body, and the vehicle that the player steers, slide through the scene as capsules.
partial class MoveComp
{
    /// <summary>
    /// In degrees: a contact whose normal leans further than this below level can count as a
    /// ceiling, an upright wall does not.
    /// </summary>
    const float Overhang = 0.1f;

    /// <summary>Moves the capsule by a step, pushed by what pushes it.</summary>
    public EMoveResult PlayerMove(Vector3 offset, float deltaTime, EMoveOption moveOption)
    {
        if (!Host.IsPlayer && !Host.IsVehicle)
        {
            ZDebug.LogError("[PlayerMove]The entity who is not player should use Move instead of PlayerMove");
            return 0;
        }
        var body = CharCtrl;
        var isPredict = (moveOption & EMoveOption.EIsPredict) != 0;
        offset += ForceOn(moveOption) * deltaTime;
        // Lengthens the step along its own direction, forces included: 0.2 at an extra speed of 3
        // over 0.1 seconds becomes 0.5.
        offset += offset.Normalized * (Host.GetAdditiveSpeed() * deltaTime);
        if (!isPredict && (moveOption & EMoveOption.EIgnoreCorrectPos) == 0 && Global.PushValidStates.Contains((int)Host.StateMachine.CurrentState))
            body.TryCorrectPos(ref offset, deltaTime);
        // An unsound step becomes none instead of ending the call, so that a prediction still sets
        // its target below.
        if (!IsSound(offset, nameof(PlayerMove)))
            offset = Vector3.Zero;
        if ((moveOption & EMoveOption.EIsConfine) != 0)
            offset = new(0, offset.Y, 0);
        if (IsZero(offset))
        {
            if (isPredict)
                Host.SetLocalAttrVirtualTargetPos(body.Position);
            return 0;
        }
        var result = KeepSpacing(ref offset, moveOption);
        // At a cliff (1, -0.2, 0) goes on as (0, -0.2, 0), so a fall is not held up; a level step
        // ends here.
        if ((moveOption & EMoveOption.ECheckCliff) != 0 && IsOnCliff(body.Position + Level(offset), offset))
        {
            result |= EMoveResult.ECliffHappened;
            if (offset.Y == 0)
                return result;
            offset = new(0, offset.Y, 0);
        }
        if ((moveOption & EMoveOption.ECrossWater) == 0 || (moveOption & EMoveOption.ECheckWater) != 0)
            offset = KeepAfloat(body, offset, moveOption);
        result |= Slide(body, offset, moveOption);
        if (isPredict)
        {
            // Slide has really moved the body, so unless it is put back the next step would start
            // from the predicted place.
            Host.SetLocalAttrVirtualTargetPos(body.Position);
            body.SetPositionAndRotation(Host.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualRot());
        }
        else
        {
            Host.SetLocalAttrVirtualPos(body.Position);
            body.CheckForLanding();
        }
        return result;
    }

    /// <summary>Finds out where a step would lead, for the server; the body stays.</summary>
    public EMoveResult PlayerPredictNextMove(Vector3 offset, float deltaTime, EMoveOption moveOption) =>
        PlayerMove(offset, deltaTime, moveOption | EMoveOption.EIsPredict);

    public void PlayerPredictNextRot(Quaternion rot) => Host.SetLocalAttrVirtualTargetRot(rot);

    Vector3 ForceOn(EMoveOption moveOption)
    {
        var force = Vector3.Zero;
        if ((moveOption & EMoveOption.EAffectedByForces) != 0)
            force += Host.GetAttrForceGravitation();
        if ((moveOption & EMoveOption.EAffectedByTeleportBelt) != 0)
            force += Host.GetAttrForceTeleportBelt();
        if ((moveOption & EMoveOption.EAffectedByTension) != 0)
            force += Host.GetAttrForceTension();
        return force;
    }

    /// <summary>Who goes for his target stops before it.</summary>
    EMoveResult KeepSpacing(ref Vector3 offset, EMoveOption moveOption) =>
        (moveOption & EMoveOption.ECheckSpacing) != 0 && ZHitMgr.Instance.CheckEnterSpacingDistance(Host, ref offset) ? EMoveResult.EHitHappened : 0;

    bool IsOnCliff(in Vector3 position, in Vector3 offset) =>
        ZPhysics.IsOnCliff(position, ZPhysics.CalcMaxYOffsetByDistance(Level(offset).Length), Host.Model!.GetAttrGoRadius(), -1, true);

    /// <summary>Bodies sink no deeper than they swim, and those that swim stay at the surface.</summary>
    Vector3 KeepAfloat(ZCharController body, Vector3 offset, EMoveOption moveOption)
    {
        if (!ZEntityHelper.TryGetWaterPoint(Host, body.Position + Level(offset), out var water, MathF.Abs(offset.Y), true))
            return offset;
        var toSurface = AfloatAt(water) - body.Position;
        // The way to swimming depth is toSurface. From 0.5 above that depth, a fall of 0.8 is cut
        // to 0.5 and one of 0.3 stays; a body below it is lifted, unless a ceiling is in the way,
        // and then it stays put.
        if ((moveOption & EMoveOption.ECrossWater) == 0 && toSurface.Y > offset.Y)
            offset = toSurface.Y > 0 && IsUnderCeiling(body, toSurface) ? Vector3.Zero : toSurface;
        // ECheckWater ties the body to the surface even when the step would not sink it.
        return (moveOption & EMoveOption.ECheckWater) != 0 && !IsZero(offset) ? toSurface : offset;
    }

    static bool IsUnderCeiling(ZCharController body, in Vector3 offset)
    {
        for (var i = 0; i < body.ContactLength; i++)
        {
            var normal = body.ContactList[i].normal;
            if (Vector3.Angle(Level(normal), Level(offset)) > 90 && Vector3.Angle(normal, Vector3.Up) - 90 > Overhang)
                return true;
        }
        return false;
    }

    EMoveResult Slide(ZCharController body, in Vector3 offset, EMoveOption moveOption)
    {
        var wasInWalkMode = body.IsInWalkMode;
        var isFlying = ZWorld.Instance.GodMode == EGodMode.EGodFly;
        // Walk mode is set for this move alone and given back below. Unless the player flies or
        // the stage loads, EStickGround turns it on, ENotStickGround alone turns it off, and with
        // neither the body keeps its mode.
        body.IsInWalkMode = !isFlying && !StageMgr.Instance.IsLoading
            && ((moveOption & EMoveOption.EStickGround) != 0 || (moveOption & EMoveOption.ENotStickGround) == 0 && wasInWalkMode);
        if (isFlying)
            body.SetPosition(body.Position + offset);
        else if (!IsZero(offset))
            body.Move(offset, (moveOption & EMoveOption.ECheckBoss) == 0);
        // Touch fires OnCollide, which a mere prediction must not do.
        var result = (moveOption & EMoveOption.EIsPredict) != 0 ? 0 : Touch(body);
        if (body.IsStuckInPlace)
            result |= EMoveResult.EHitHappened;
        body.IsInWalkMode = wasInWalkMode;
        return result;
    }

    EMoveResult Touch(ZCharController body)
    {
        if (body.ContactLength < 1)
            return 0;
        // With a slope limit of 45 degrees, a floor at 0 is a vertical hit; a wall at 90 and a
        // ceiling at 180 are both horizontal ones.
        var result = EMoveResult.EHitHappened;
        for (var i = 0; i < body.ContactLength; i++)
            result |= Vector3.Angle(body.ContactList[i].normal, Vector3.Up) < Global.MoveSlopeLimit
                ? EMoveResult.EVerHitHappened : EMoveResult.EHorHitHappened;
        Host.FireEvent(EEventLocalType.OnCollide);
        return result;
    }
}
