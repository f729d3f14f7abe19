/*
 * Answers the crowd's IK through callbacks, registered on load under the body's crowd id: one for
 * the body and one for each kind of limb. The setters push no target; they store points seen from
 * the body, and handIKAction turns them back into world places when it is called. Points of a
 * mount are bound at first use and let go when the type is no longer riding. checkEnabled reports
 * body type and on/off state to the resource manager only when they change.
 */
using ZPhysx;
using ZPhysx.Velt;

namespace Orvex.ZGame;

/// <summary>Leads the limbs of a body of the crowd: says where its feet find ground, its hips a seat and its hands a hold.</summary>
public sealed class ECSAnimIKComp : AnimIKCompBase
{
    const float Settled = 0.001f, HipJBottomHeight = 0.0946f, SeatReach = 0.5f, HandInHandSide = 0.05f, HandInHandDrop = 0.1f;

    /// <summary>
    /// Each delegate is made once in the constructor, so loading again registers the same ones
    /// instead of making new ones.
    /// </summary>
    readonly BodyIKAction bodyIKAction_;
    readonly TwoBoneIKAction footIKAction_, handIKAction_, hipJIKAction_;
    /// <summary>
    /// Indexed by the limb tag in rideIKAction, so the tags of feet and hands have to lie between 0
    /// and 3.
    /// </summary>
    readonly BoneTransformBinder[] rideTrans_ = new BoneTransformBinder[4];
    BoneTransformBinder palmTrans_, wristTrans_;

    /// <summary>Seen from the body, which has moved on when it is asked for them.</summary>
    Vector3 handInHandLeftPos_, handInHandRightPos_, fishingHandPos_;

    BodyIKType bodyIKType_;
    float currentBodyOffset_;
    bool isIkEnabled_;

    public ECSAnimIKComp() => (bodyIKAction_, footIKAction_, handIKAction_, hipJIKAction_) = (bodyIKAction, footIKAction, handIKAction, hipJIKAction);

    public override EAnimIKType IKType
    {
        set
        {
            // A later ride may be on another mount, so its points have to be bound anew.
            if (value != EAnimIKType.ERide)
                LetGo();
            base.IKType = value;
        }
    }

    /// <summary>Seen from the wrist, once both have been found.</summary>
    Vector3 Palm => palmTrans_.IsBound && wristTrans_.IsBound ? palmTrans_.Position - wristTrans_.Position : default;

    /// <summary>
    /// 0 means that there is no crowd body; loading and checkEnabled stop there.
    /// </summary>
    uint ecsUID => (Model.ModelGoComp as ECSModelGoComp)?.EcsUID ?? 0;

    public override void SetHandInHandLeft(Vector3 pos) => Hold(ref handInHandLeftPos_, pos, "L_Grip_J", "L_Hand_J");

    public override void SetHandInHandRight(Vector3 pos) => Hold(ref handInHandRightPos_, pos, "R_Grip_J", "R_Hand_J");

    public override void SetFishingHandIkPos(Vector3 pos, Vector3 offset, Quaternion rot) => Hold(ref fishingHandPos_, pos, "L_Middle2_J", "L_Hand_J");

    protected override void OnLoaded()
    {
        if (ecsUID == 0)
            return;
        IKType = (EAnimIKType)Model.GetAttr<int>(EAttrModelType.EModelAnimIKType);
        ECSModelResourceManager.RegisterBodyIK(ecsUID, bodyIKAction_);
        // Count itself is no limb. Both feet share one callback, the hip has its own, and whatever
        // remains is treated as a hand.
        for (var limb = TwoBoneIKTag.LeftFoot; limb < TwoBoneIKTag.Count; limb++)
            ECSModelResourceManager.RegisterTwoBoneIK(ecsUID, limb, limb switch { TwoBoneIKTag.LeftFoot or TwoBoneIKTag.RightFoot => footIKAction_, TwoBoneIKTag.HipJ => hipJIKAction_, _ => handIKAction_ });
        checkEnabled();
    }

    protected override void OnUnload()
    {
        palmTrans_.Unbind();
        wristTrans_.Unbind();
        LetGo();
        // What was registered goes with the body.
        (isIkEnabled_, currentBodyOffset_, bodyIKType_) = (false, 0, BodyIKType.Foot);
        (handInHandLeftPos_, handInHandRightPos_, fishingHandPos_) = (default, default, default);
    }

    private protected override void checkEnabled()
    {
        if (ecsUID == 0)
            return;
        var isNear = Model.IsPlayer || CurrentLod <= EModelLod.ELod1;
        var isWanted = Enabled && (handInHandLeftPos_ != Vector3.Zero || handInHandRightPos_ != Vector3.Zero
            || isNear && (ikType_ != EAnimIKType.ENone || MathF.Abs(currentBodyOffset_) > Settled));
        // The body type changes only while IK is wanted; otherwise the last one stays. The
        // assignment inside the call remembers what was sent, so sitting down sends HipJ once and
        // not at every check.
        if (isWanted && (ikType_ == EAnimIKType.ESit ? BodyIKType.HipJ : BodyIKType.Foot) is var body && body != bodyIKType_)
            ECSModelResourceManager.SetBodyIK(ecsUID, bodyIKType_ = body, 1);
        // Entered only if the wanted state differs from the current one, so flipping the flag
        // gives the wanted state.
        if ((isWanted && !Model.GetAttr<bool>(EAttrModelType.EModelAnimIKClose)) != isIkEnabled_)
            ECSModelResourceManager.SetSwitchEnable(ecsUID, ECSModelSwitchData.ESwitch.TwoBoneIK, isIkEnabled_ = !isIkEnabled_);
    }

    /// <summary>
    /// Takes a world point, zero to let go. For the calls zero, P, Q, zero, the second binds the
    /// bones, the third only moves the point, and the fourth unbinds; checkEnabled runs on the
    /// second and the fourth.
    /// </summary>
    void Hold(ref Vector3 held, Vector3 point, string palm, string wrist)
    {
        // Has to be read before held is overwritten in the next step.
        var wasHeld = held != Vector3.Zero;
        held = point == Vector3.Zero ? default : ZModelHelper.WorldPosToLocalGoComp(Model, point);
        // Bones that are asked for anew in each frame are never found, and both hands share them.
        if (wasHeld == (point != Vector3.Zero))
            return;
        palmTrans_.Unbind();
        wristTrans_.Unbind();
        if (point != Vector3.Zero && Model.ModelGoComp is { } body)
        {
            body.TryBindTransform(palm, ref palmTrans_);
            body.TryBindTransform(wrist, ref wristTrans_);
        }
        checkEnabled();
    }

    Vector3 PlaceOf(Vector3 held) => ZModelHelper.LocalPosToWorldGoComp(Model, held);

    /// <summary>Of the mount.</summary>
    void LetGo()
    {
        foreach (ref var point in rideTrans_.AsSpan())
            point.Unbind();
    }

    void rideIKAction(int limb, ref Vector3 hintPos, ref float bodyWeight)
    {
        // Set before any way out, so a riding limb does not weigh on the body even when no mount
        // point is found; hintPos then stays as it was passed in.
        bodyWeight = 0;
        if (Model.GetZModelComp<RideModelComp>() is not { } seat || !seat.CheckCanShowIK())
            return;
        ref var point = ref rideTrans_[limb];
        // Asked for once per ride: a point with an id is kept, even while its place cannot be read
        // yet. MountPoints is shifted by one against IKPointData, so limb 2 uses MountPoints[3]
        // but IKPointData[2].
        if (point.BindID == 0)
            seat.RideModel!.ModelGoComp!.TryBindTransform(seat.MountPoints![limb + 1], ref point);
        if (!point.TryGetPosition(out var position))
            return;
        var offset = seat.IKPointData![limb];
        // The offset lies in the axes of the mount point and grows with the mount: an offset of
        // 0.1 on a mount of scale 2 moves the limb by 0.2.
        hintPos = position + point.Rotation * new Vector3(offset[0], offset[1], offset[2]) * seat.RideModel!.GetAttrGoScaleFinal();
    }

    /// <summary>
    /// Keeps what checkEnabled compares with Settled. Outside EMove it is 0, so an old offset
    /// cannot keep IK switched on.
    /// </summary>
    void bodyIKAction(float footOffset) => currentBodyOffset_ = ikType_ == EAnimIKType.EMove ? footOffset : 0;

    void footIKAction(TwoBoneIKTag ikTag, float bottomOffset, Vector3 orgHintPos, Vector3 orgMidPos, ref Vector3 hintPos, ref Vector3 hintNormal, ref Vector3 midPos, ref float bodyWeight)
    {
        if (ikType_ == EAnimIKType.ERide)
            rideIKAction((int)ikTag, ref hintPos, ref bodyWeight);
        // The search starts 0.5 above the foot, so that ground higher than the foot is found too.
        // With a bottomOffset of 0.1 it reaches 1.1, which is 0.6 below the foot. If nothing is
        // hit, the hint stays unchanged.
        if (ikType_ is not (EAnimIKType.EMove or EAnimIKType.ESit) || !ZAnimIK.FindGround(orgHintPos + new Vector3(0, 0.5f, 0), bottomOffset + 1, out var hit))
            return;
        (hintPos, hintNormal) = (hit.Point + new Vector3(0, bottomOffset, 0), hit.Normal);
    }

    void hipJIKAction(TwoBoneIKTag ikTag, float bottomOffset, Vector3 orgHintPos, Vector3 orgMidPos, ref Vector3 hintPos, ref Vector3 hintNormal, ref Vector3 midPos, ref float bodyWeight)
    {
        // Lifts the hip above the seat in proportion to body height: a PinchHeight of 1.1 gives
        // about 0.104, and without a PinchComp the factor is 1. With no seat within reach the hint
        // stays.
        if (ikType_ == EAnimIKType.ESit && ZAnimIK.FindGround(orgHintPos, SeatReach, out var seat))
            hintPos = seat.Point + new Vector3(0, (Model.PinchComp?.PinchHeight ?? 1) * HipJBottomHeight, 0);
    }

    void handIKAction(TwoBoneIKTag ikTag, float bottomOffset, Vector3 orgHintPos, Vector3 orgMidPos, ref Vector3 hintPos, ref Vector3 hintNormal, ref Vector3 midPos, ref float bodyWeight)
    {
        // Registered for both hands, so whatever is not LeftHand is the right one.
        var isLeft = ikTag == TwoBoneIKTag.LeftHand;
        // For fishing, the way from wrist to palm is taken off so that the palm and not the wrist
        // lands on the point; until both bones are found Palm is zero and the wrist goes there.
        // The left held hand is lowered by 0.1 and moved 0.05 to the body's left, while the right
        // one is moved by a twentieth of the way from wrist to palm. If no case fits, the hint
        // stays as the animation has it.
        if (ikType_ == EAnimIKType.ERide)
        {
            // Hands that do something else let go.
            if (Model.GetAttrAnimUpper() == null)
                rideIKAction((int)ikTag, ref hintPos, ref bodyWeight);
        }
        else if (ikType_ == EAnimIKType.EFishing && isLeft && fishingHandPos_ != Vector3.Zero)
            hintPos = PlaceOf(fishingHandPos_) - Palm;
        else if (ikType_ == EAnimIKType.EMove && isLeft && handInHandLeftPos_ != Vector3.Zero)
            hintPos = PlaceOf(handInHandLeftPos_) - new Vector3(0, HandInHandDrop, 0) + Model.ModelGoComp!.Rotation * Vector3.Left * HandInHandSide;
        else if (ikType_ == EAnimIKType.EMove && !isLeft && handInHandRightPos_ != Vector3.Zero)
            hintPos = PlaceOf(handInHandRightPos_) + Palm * HandInHandSide;
    }
}
