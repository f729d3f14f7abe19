/*
 * Plays a dodge whose kind is settled once, in Init: backward, rolling out of a glide, or plain
 * forward. Init also fixes the start time and the name of the movement curve; Update hands both to
 * the move context in each frame with a fresh direction and facing. UnInit switches the limb
 * handling off again.
 */
using Orvex.Util;
using Orvex.ZAnim;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Shows a dodge: one leap, backward or forward.</summary>
public sealed class ZStateRushComp : ZStateComponent
{
    /// <summary>
    /// Values of the first animation parameter; 0 is the forward dodge with the foot flag set.
    /// Backward is tested first and wins over Roll.
    /// </summary>
    const int Backward = -1, OtherFoot = 1, Roll = 2;

    /// <summary>Whoever comes head first is already so far into the roll; who hangs upright bends down first, in so many seconds.</summary>
    const float HeadFirst = 0.15f, Bending = 0.25f;

    bool isRoll_;
    bool isBack_;
    double startTime_;
    string curve_ = "";

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        EndUpperClips();
        startTime_ = ZTimeUtils.FrameTime;
        isRoll_ = fromState == EActorState.ActorStateGlide && !Host.GetLocalAttrInBattleShow();
        isBack_ = IsBack();
        // The curve depends on both flags, so they must be set before it is looked up.
        curve_ = RushCurve.Of(Host, isRoll_, isBack_).Name;
        Host.SetAttr(EAttrModelType.EModelAnimIKType, (int)EAnimIKType.EMove);
        // A glide angle at a quarter of GlideParamMinAngle gives 0.5: the roll starts at 0.075 and
        // bends for 0.125 s. From half of it on, dive is 1, which means 0.15 and no bending.
        var dive = isRoll_ ? Mathf.Clamp01(2f * Host.GetLocalAttrGlideRotAngle() / Global.GlideParamMinAngle) : 0;
        Play(Host.GetLocalAttrInBattleShow() ? EAnimBase.EBattleDodge : EAnimBase.EDodge,
            new(isBack_ ? Backward : isRoll_ ? Roll : Host.GetFootFlag() ? 0 : OtherFoot, 0), HeadFirst * dive, false, isRoll_ ? Bending * (1 - dive) : -1);
        if (Host.GetLocalAttrInBattleShow())
            MoveEffects.Dodge(Host);
        else if (Host.EntType == EEntityType.EntChar)
            MoveEffects.Dash(Host, isBack_);
    }

    public override void Update(float deltaTime)
    {
        if (Host.IsPlayer)
            ZNpcBehaviourMgr.Instance.CallPush();
        var rotation = Host.GetLocalAttrVirtualRot();
        // Leads from the drawn body to the virtual position. Where both coincide there is no
        // direction left, and the facing takes its place.
        var way = Host.GetLocalAttrVirtualPos() - Host.GetAttrGoPosition();
        Context.SetCurveMove(curve_, startTime_, 1, 1, Host.IsPlayer ? 0 : EMoveOption.EStickGround, true,
                way == Vector3.Zero ? rotation * Vector3.Forward : way, true, IsPredicted, false)
            .SetSimpleRotate(rotation, false);
    }

    public override void UnInit(EActorState toState)
    {
        Host.SetAttr(EAttrModelType.EModelAnimIKType, (int)EAnimIKType.ENone);
        base.UnInit(toState);
    }

    /// <summary>Other characters report it; for the rest it follows from where they go.</summary>
    bool IsBack() => Host.EntType == EEntityType.EntChar && !Host.IsPlayer
        ? Host.GetAttrRushDirection() == (int)ERushDirection.ERushQueen
        : MathF.Abs(AngleAbout(Host.GetLocalAttrVirtualRot() * Vector3.Forward, Host.GetAttr<Vector3>(EAttrLocalType.EVirtualMoveDir))) > 90;
}
