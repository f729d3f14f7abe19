/*
 * Follows the hand-in-hand state of the model and finds its partner. A subclass calls setVaild
 * first in LateUpdate, which switches the animation, looks up the partner and binds the bones; if
 * it returns true, the subclass works out a target and passes it to Reach. Each component binds
 * the bones of its own body, and the partner's component reads them through the public positions.
 */
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Holds the hand of somebody who walks along: the one who leads with his right, the other one with the left.</summary>
public abstract class HandInHandModelCompBase : ZModelComp, ILateUpdate
{
    /// <summary>
    /// The state last seen; setVaild compares with it so that the animation is set only on a
    /// change.
    /// </summary>
    protected EMultActionState curState_;

    /// <summary>The partner's, while there is one.</summary>
    protected ZModel? otherModel_;

    protected BoneTransformBinder rootTrans_, armRTrans_, armLTrans_, palmTrans_;

    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;
    public override EModelLod CullLod => EModelLod.ECulling;

    public Vector3 ArmRPos => armRTrans_.Position;
    public Vector3 ArmLPos => armLTrans_.Position;
    public Vector3 PalmPos => palmTrans_.Position;

    /// <summary>Of its body.</summary>
    public float RootScale => rootTrans_.Scale.X;

    protected static Global Global => ZGlobalMgr<Global>.Instance;

    protected bool isInvited => curState_ == EMultActionState.Invited;

    public virtual void LateUpdate(float deltaTime) { }

    protected override void OnCreate() => (otherModel_, curState_) = (null, EMultActionState.Null);

    protected override void OnDestroy() => (otherModel_, curState_) = (null, EMultActionState.Null);

    protected override void OnUnload()
    {
        base.OnUnload();
        resetHandIk();
    }

    /// <returns>whether there is a partner to hold hands with</returns>
    protected bool setVaild()
    {
        var state = (EMultActionState)Model.GetAttr<int>(EAttrModelType.EModelHandInHandState);
        if (state != curState_)
        {
            // Assigned before the animation is chosen, because isInvited reads it: the invited one
            // gets 0, the other one 1.
            curState_ = state;
            Model.SetAttrAnimBase(state == EMultActionState.Null
                ? AnimBaseData.Rent((EAnimBase)Model.GetAttr<int>(EAttrModelType.EModelDefaultAnimState), -1, default)
                : AnimBaseData.Rent(EAnimBase.EMultiAction, -1, new(isInvited ? 0 : 1, 1)));
        }
        // Looked up by type and id on each call, so a partner that has left or been unloaded is
        // noticed in the same update.
        var other = state == EMultActionState.Null ? null
            : ZMultActionMgr.FindPartner((EEntityType)Model.GetAttr<int>(EAttrModelType.EModelHandInHandOtherEntType), Model.GetAttr<long>(EAttrModelType.EModelHandInHandOtherId))?.Model;
        // Some kinds of bodies have no hands to hold.
        if (other is not { Loaded: true, HandInHandModelComp: not null })
        {
            resetHandIk();
            return false;
        }
        // The bones stay bound while the partner is the same.
        if (other == otherModel_)
            return true;
        // Lets go of the former partner before the new one is stored, since resetHandIk sets
        // otherModel_ to null.
        resetHandIk();
        otherModel_ = other;
        if (Model.ModelGoComp is not { } body)
            return true;
        body.TryBindTransform("Root_J", ref rootTrans_);
        body.TryBindTransform("HLP_R_Arm_Top", ref armRTrans_);
        body.TryBindTransform("HLP_L_Arm_Top", ref armLTrans_);
        body.TryBindTransform("R_Grip_J", ref palmTrans_);
        return true;
    }

    /// <param name="target">of the hand that its role holds out; zero for none</param>
    protected void Reach(Vector3 target)
    {
        // Sets both hands, so that a change of role does not leave the other hand reaching.
        Model.AnimIKComp?.SetHandInHandLeft(isInvited ? Vector3.Zero : target);
        Model.AnimIKComp?.SetHandInHandRight(isInvited ? target : Vector3.Zero);
    }

    void resetHandIk()
    {
        // A partner marks that there is something to release, so calls without one cost nothing
        // and may be repeated.
        if (otherModel_ == null)
            return;
        rootTrans_.Unbind();
        armRTrans_.Unbind();
        armLTrans_.Unbind();
        palmTrans_.Unbind();
        Model.AnimIKComp?.SetHandInHandLeft(Vector3.Zero);
        Model.AnimIKComp?.SetHandInHandRight(Vector3.Zero);
        otherModel_ = null;
    }
}
