/*
 * Searches in each late update for the angle at which the two can hold hands. calculateIkPos tries
 * angles of the leader's arm, smallest first, and takes the first one whose hand the partner can
 * reach. Both sides run the same search with the roles swapped as needed; the leader aims at the
 * target itself, the partner at the leader's hand. If nothing fits, both hands are let go.
 */
using DAraz;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Lets the leader's arm swing back until the partner's hand can reach his.</summary>
public sealed class HandInHandModelComp : HandInHandModelCompBase
{
    const float AboveShoulders = 0.24f, Aside = 0.06f, FarBehind = 3, Straight = 90;

    public override void LateUpdate(float deltaTime)
    {
        if (!setVaild())
            return;
        var (isFound, target) = calculateIkPos();
        if (isFound && !isInvited)
        {
            // The target may lie far beyond the arm, so the partner takes the point one arm's
            // length from the leader's shoulder, where his hand ends up.
            var shoulder = otherModel_!.HandInHandModelComp!.ArmRPos;
            target = shoulder + (target - shoulder).Normalized * getArmLen(otherModel_);
        }
        Reach(isFound ? target : Vector3.Zero);
    }

    /// <returns>where the leader's arm points to</returns>
    (bool IsFound, Vector3 Target) calculateIkPos()
    {
        if (Global.HandInHandIKParam1 is not { Length: >= 5 } angles)
        {
            ZDebug.LogError("GlobalConfig HandInHandIKParam1 Count not Equip 5");
            return default;
        }
        if (Global.HandInHandIKParam2 is not { Length: >= 3 } reach)
        {
            ZDebug.LogError("GlobalConfig HandInHandIKParam2 Count not Equip 4");
            return default;
        }
        var (leader, led) = isInvited ? (Model, otherModel_!) : (otherModel_!, Model);
        var (shoulder, partner) = (leader.HandInHandModelComp!.ArmRPos, led.HandInHandModelComp!.ArmLPos);
        var (root, rotation, height) = (leader.GetAttrGoPosition(), leader.GetAttrGoRotation(), leader.GetAttrGoNormalHeight() - AboveShoulders);
        var (length, partnerLength) = (getArmLen(leader), getArmLen(led));
        var angle = angles[0] + leader.Host?.GetLocalAttrVirtualMoveType() switch
        {
            EMoveType.MoveWalk => angles[4],
            EMoveType.MoveRun or EMoveType.MoveRunEnd => angles[3],
            _ => 0,
        };
        // The loop would never end with a step of zero or less.
        if (angles[2] <= 0)
            return default;
        // The upper limit is excluded: from 10 to 25 in steps of 5 tries 10, 15 and 20.
        for (; angle < angles[1]; angle += angles[2])
        {
            var (up, back) = getIkPace(shoulder, height, angle);
            var target = root + rotation * new Vector3(Aside, up, -back);
            // Compares squares: a partner's arm of 0.6 and a tolerance of 0.1 allow less than 0.36
            // + 0.01 = 0.37, a distance of about 0.608 from shoulder to hand.
            var left = (shoulder + (target - shoulder).Normalized * length - partner).SquaredLength - partnerLength * partnerLength;
            if (left < reach[0] * reach[0])
                return (true, target);
        }
        return default;
    }

    static float getArmLen(ZModel model)
    {
        if (Global.HandInHandLen is not { Length: >= 2 } lengths)
        {
            ZDebug.LogError("GobalConfig HandInHandLen Count not Equip 2");
            return 0;
        }
        return lengths[model.GetAttr<int>(EAttrType.AttrGender) == (int)EGender.GenderMale ? 0 : 1] * model.HandInHandModelComp!.RootScale;
    }

    /// <summary>Where a line from the shoulder meets the ground behind the leader; an arm that is raised points to somewhere far behind.</summary>
    /// <param name="angle">degrees from straight down</param>
    static (float Up, float Back) getIkPace(Vector3 shoulderPos, float shoulderY, float angle)
    {
        var slope = MathF.Tan(Math.Clamp(angle, 0, 180) * Mathf.Deg2Rad);
        // At 45 degrees and a height of 1.2 the point lies 1.2 behind. Towards 90 the tangent
        // grows without bound, hence the fixed distance from there on.
        return angle < Straight ? (0, slope * shoulderY) : (shoulderPos.Y + slope * FarBehind, FarBehind);
    }
}
