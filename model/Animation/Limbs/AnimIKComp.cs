/*
 * Passes limb targets on to a ZAnimIK component that is found or added beside the human animator
 * on load. The setters store a target there, and checkEnabled then decides whether the component
 * runs. While there is no such component, targets are dropped and not kept for later.
 */
namespace Orvex.ZGame;

/// <summary>Leads the limbs of a body that is an object of the scene.</summary>
public sealed class AnimIKComp : AnimIKCompBase
{
    const float Settled = 0.001f;

    ZAnimIK? animIK_;

    public override EAnimIKType IKType
    {
        set
        {
            // Set before the base setter, which runs checkEnabled and may switch the component on;
            // it then has the new type already.
            if (Limbs is { } limbs)
                limbs.IKType = value;
            base.IKType = value;
        }
    }

    /// <summary>
    /// The component's own bool test is asked besides null, so one that fails it counts as missing.
    /// </summary>
    ZAnimIK? Limbs => animIK_ is { } found && found ? found : null;

    public override void SetHandInHandLeft(Vector3 pos)
    {
        if (Limbs is { } limbs)
            limbs.HandInHandLeftPos = pos;
        checkEnabled();
    }

    public override void SetHandInHandRight(Vector3 pos)
    {
        if (Limbs is { } limbs)
            limbs.HandInHandRightPos = pos;
        checkEnabled();
    }

    public override void SetFishingHandIkPos(Vector3 pos, Vector3 offset, Quaternion rot)
    {
        if (Limbs is not { } limbs || limbs.FishingHandPos == pos)
            return;
        (limbs.FishingHandPos, limbs.FishingHandRot) = (pos + offset, rot);
        checkEnabled();
    }

    protected override void OnLoaded()
    {
        if ((Model.ModelGoComp as ModelGoComp)?.Human is not { } animator)
            return;
        animIK_ = animator.Scenode.GetComponent<ZAnimIK>() ?? animator.Scenode.AddComponent<ZAnimIK>();
        animIK_.WatchIKWeights();
        animIK_.Seat = Model.GetZModelComp<RideModelComp>();
        // Comes last because the setter may enable the component, which needs its weights and seat
        // by then.
        IKType = (EAnimIKType)Model.GetAttr<int>(EAttrModelType.EModelAnimIKType);
    }

    protected override void OnUnload()
    {
        if (Limbs is { } limbs)
        {
            // The component stays on the animator's node and a later OnLoaded may find it again,
            // so it is switched off and emptied first.
            limbs.Enabled = false;
            limbs.ResetData();
        }
        animIK_ = null;
    }

    private protected override void checkEnabled()
    {
        if (Limbs is not { } limbs)
            return;
        var isNear = Model.IsPlayer || CurrentLod <= EModelLod.ELod1;
        // Holding hands counts at any distance, everything else only near. A body offset above
        // 0.001 keeps the component on after the type is ENone, until the body has settled.
        // EModelAnimIKClose overrules all of it.
        var isWanted = limbs.HandInHandLeftPos != Vector3.Zero || limbs.HandInHandRightPos != Vector3.Zero
            || isNear && (ikType_ != EAnimIKType.ENone || MathF.Abs(limbs.CurrentBodyOffset) > Settled);
        limbs.Enabled = isWanted && !Model.GetAttr<bool>(EAttrModelType.EModelAnimIKClose);
    }
}
