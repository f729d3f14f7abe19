/*
 * Aims the head of a crowd creature at the direction FindWay returns, by sending a point, a weight
 * and a switch to the crowd's AimIK. While there is a direction the weight rises towards 1,
 * otherwise it falls to 0 and the head swings back ahead.
 */
using DAraz.Interface;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Turns the heads of creatures that are drawn with the crowd.</summary>
public sealed class ECSAnimGenericIKComp : AnimGenericIKCompBase, IUpdate
{
    /// <summary>
    /// Seconds between weight 0 and 1; an update of 0.1 s moves the weight by 0.2.
    /// </summary>
    const float ChangeTime = 0.5f;

    BoneTransformBinder head_;
    Vector3 look_;
    float weight_;

    public void Update(float deltaTime)
    {
        if (Config is not { UseHeadIK: true } || Model.ModelGoComp is not ECSModelGoComp { EcsUID: not 0 and var uid } body || head_.IsNotBound && !body.TryBindTransform(body.HudReferenceName, ref head_))
            return;
        var (from, ahead) = (head_.Position, body.Rotation * Vector3.Forward);
        var way = FindWay(from, ahead);
        var wasTurned = weight_ > 0;
        weight_ = Mathf.MoveTowards(weight_, way is null ? 0 : 1, deltaTime / ChangeTime);
        // True only when the weight leaves or reaches zero, so the switch is sent once per change,
        // and a new look starts from straight ahead.
        if (weight_ > 0 != wasTurned)
        {
            ECSModelResourceManager.SetSwitchEnable(uid, ECSModelSwitchData.ESwitch.AimIK, !wasTurned);
            look_ = ahead;
        }
        if (weight_ == 0)
            return;
        look_ = Quaternion.RotateTowards(Quaternion.Identity, Quaternion.FromToRotation(look_, way ?? ahead), Config.LookAtSpeed * deltaTime) * look_;
        ECSModelResourceManager.SetAimIK(uid, from + look_ * ReachOf(body), weight_, Vector4.One, default);
    }

    protected override void OnUnload()
    {
        head_.Unbind();
        weight_ = 0;
        base.OnUnload();
    }
}
