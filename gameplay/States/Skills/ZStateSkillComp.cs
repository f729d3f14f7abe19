/*
 * Follows a skill that the logic runs and shows it: Init reads the skill and its row, each Update
 * brings the display up to the running stage, and UnInit takes it back. In Update, aimingUpdate
 * settles who leads the body, doSkillStage notices a new stage and prepares it, and then MoveBody,
 * TurnBody and tryHit work on it. That order matters, as the later steps read isAiming_,
 * inControl_, stage_, stageStartTime_ and rate_ that the earlier ones set. If the row or a needed
 * curve is missing, hasError_ halts all this until the state is left.
 */
using Halvor;
using Orvex.Util;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

using EStageType = Zproto.EStageType;

/// <summary>Shows the skill that an entity uses, stage by stage, and leads its body along.</summary>
public sealed partial class ZStateSkillComp : ZStateComponent
{
    const int None = -1;
    /// <summary>
    /// Any one of these bits counts as aiming.
    /// </summary>
    const uint Aiming = 1u << (int)ESkillShowState.ESkillAimState | 1u << (int)ESkillShowState.ESkillAimCameraDir | 1u << (int)ESkillShowState.ESkillAimTarget;

    /// <summary>
    /// Null without a table row; hasError_ is set then, so Update stops before the code that takes
    /// it for granted.
    /// </summary>
    SkillTableBase? skillRow_;
    int curSkillId_;
    int curSkillEffectId_;
    int curSkillUuid_;

    /// <summary>Grows with each stage, also with the same one again.</summary>
    int skillStageCount_ = None;
    int curStageId_ = None;
    StageInfo stage_ = null!;
    double stageStartTime_;

    /// <summary>How fast the stage plays.</summary>
    float rate_ = 1;

    /// <summary>Something of the skill is missing: it is not shown any further.</summary>
    bool hasError_;
    bool isAiming_;

    /// <summary>The one who uses the skill walks or aims meanwhile.</summary>
    bool inControl_;
    bool isSingGuide_;
    ZStateMoveComp? walker_;

    /// <summary>Walks while the skill lets it. Who has begun goes on to the end.</summary>
    ZStateMoveComp? Walker => walker_ is { Enabled: true } ? walker_ : walker_ = Host.StateMoveComp;

    /// <summary>The player's own place is settled on this client, so what is drawn has only to follow.</summary>
    bool IsPlayerControl => Host.IsPlayer || Host.IsPlayerControlVehicle;

    bool IsOfPlayer => Host.IsPlayer || Host.IsBelongPlayer;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        var skill = Host.GetSkillValue();
        (curSkillId_, curSkillEffectId_, curSkillUuid_) = (skill.SkillId, skill.SkillEffectId, skill.SkillUuid);
        (skillStageCount_, curStageId_, rate_, isSingGuide_, isStopStageMotion_) = (None, None, 1, false, false);
        // Holds until the first motion sets its own options, so that Stand keeps a body on the
        // ground that began there.
        moveOption_ = IsOnFeet() ? EMoveOption.EStickGround : 0;
        if (!Host.IsPlayer)
            Host.SetAttrSkillStageTimeFactor(1);
        hasError_ = !SkillTableBase.Rows.TryGetValue(curSkillId_, out skillRow_, false);
        if (skillRow_ is not { } row)
            return;
        Host.SetAttr(EAttrModelType.EModelHeadIKAngle, row.SkillLookAtAngle);
        if (row.FaceTarget)
            Host.MoveModuleComp?.MoveComp.SimpleRotGo(0);
        // The rest, from the weapon in hand to hits and speech, is for entities other than the
        // player.
        if (Host.IsPlayer)
            return;
        ZWorld.Instance.FireEvent(Host.Uuid, EEventLocalType.ChangeWeaponOnHand, Host.GetLocalAttrInBattleShow());
        BeginHits(skill);
        if (!string.IsNullOrEmpty(row.SkillTalk))
            GlobalBroker.GetPublisher<OnHudTalkEvent>().Publish(new(Host, OnHudTalkData.Default with
            {
                CfgId = curSkillId_, Duration = row.SkillTalkTime > 0 ? row.SkillTalkTime : Global.SkillTalkTime, TalkType = EHudTalkType.Skill,
            }));
    }

    public override void UnInit(EActorState toState)
    {
        // Comes before curSkillId_ is reset, since the key of the hit tally is made from it.
        EndHits();
        Host.SetAttr(EAttrModelType.EModelHeadIKAngle, 0);
        // Still None if the skill ended before a stage was shown; then no stage was played that
        // would have to be stopped.
        if (curStageId_ >= 0)
        {
            Host.Skill?.StopSkill(toState);
            Host.GetComponent<WeaponComp>()?.OnExitSkill();
        }
        Switch(Walker, false);
        Switch(Host.GetComponent<ZStateEightDirMoveComp>(), false);
        CorrectPosition(false);
        GlobalBroker.GetPublisher<EndSkillEvent>().Publish(new(Host, curSkillId_));
        if (!Host.IsPlayer)
            Host.SetAttrSkillStageTimeFactor(1);
        if (isAiming_)
            Host.SetAttr(EAttrLocalType.EBattleStageType, (int)EBattleStageType.ENone);
        (skillRow_, curSkillId_, curSkillEffectId_, curStageId_, rate_) = (null, 0, 0, None, 1);
        (hasError_, isAiming_, inControl_) = (false, false, false);
        EndStage();
        base.UnInit(toState);
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (hasError_)
            return;
        aimingUpdate();
        // Until the logic starts a first stage there is no stage_ to work on.
        if (!doSkillStage() || curStageId_ == None)
            return;
        MoveBody(deltaTime);
        TurnBody(deltaTime);
        tryHit();
    }

    protected override void OnMoveComplete()
    {
        if (Host.IsVehicle)
            ZStateCompUtil.RefreshPassengerPos(Host);
    }

    /// <summary>Some stages let the one who uses the skill walk, or aim.</summary>
    void aimingUpdate()
    {
        var state = Host.GetSkillShowState();
        var canMove = (state & 1u << (int)ESkillShowState.ESkillEnableInputMove) != 0;
        isAiming_ = (state & Aiming) != 0;
        inControl_ = canMove || isAiming_;
        Switch(Walker, canMove);
        Switch(Host.GetComponent<ZStateEightDirMoveComp>(), isAiming_);
    }

    static void Switch(ZStateComponent? mover, bool isOn)
    {
        // Called on each update, so it acts only on a change; otherwise the mover would be set up
        // anew every frame.
        if (mover == null || mover.Enabled == isOn)
            return;
        if (isOn)
            mover.Init(EActorState.ActorStateSkill);
        else
            mover.UnInit(EActorState.ActorStateSkill);
    }

    /// <summary>Begins to show a stage that the logic has begun.</summary>
    /// <returns>false if something of it is missing</returns>
    bool doSkillStage()
    {
        var skill = Host.GetSkillValue();
        // True here means nothing new, not a failure: the running stage goes on, or none has
        // begun.
        if (skill.StageRunningCount == skillStageCount_ || skill.SkillStage == None)
            return true;
        // This and the next step still belong to the old stage: the body is settled by its motion_
        // before BeginStage drops it.
        ForgetHits();
        CorrectPosition(true);
        stage_ = ZLogicCache.Instance.GetStageInfo(curSkillEffectId_, skill.SkillStage, EBattleDataType.ESkill);
        (stageStartTime_, skillStageCount_, curStageId_) = (ZTimeUtils.FrameTime, skill.StageRunningCount, skill.SkillStage);
        // Stage times are divided by rate_, so a speed of 0 or less is replaced by 1.
        rate_ = ZBattleUtils.GetSkillSpeed(Host, curSkillId_, stage_.LogicData.StageLogicInfo) is > 0 and var rate ? rate : 1;
        if (!Host.IsPlayer)
            Host.SetAttrSkillStageTimeFactor(rate_);
        hasError_ = !BeginStage();
        if (hasError_)
            return false;
        if (Host.EntType == EEntityType.EntMonster)
            updateSingGuideStage();
        var animParam = stageInitAnim();
        Host.Skill?.PlaySkillStage(curSkillEffectId_, curStageId_, curSkillUuid_, animParam, false, Vector3.Zero);
        if (Host is VehicleEnt)
            syncPassengerSkill(animParam);
        return true;
    }

    void syncPassengerSkill(Vector2 animParam)
    {
        if (Host.GetAttr<RepeatedField<PassengerInfo>?>(EAttrType.AttrPassengerList) is not { } passengers)
            return;
        foreach (var passenger in passengers)
            ZEntityMgr.Instance.GetEntity(passenger.Uuid)?.Skill?.PlayVehicleShow(curSkillEffectId_, curStageId_, curSkillUuid_, animParam);
    }

    /// <summary>How the body bends while it aims or turns.</summary>
    Vector2 stageInitAnim()
    {
        // Monsters take the type from the stage's data, where an unlisted or missing one becomes
        // ENone; others only know aiming or not.
        var type = Host.EntType != EEntityType.EntMonster ? isAiming_ ? EBattleStageType.EAiming : EBattleStageType.ENone
            : (EStageType)(stage_.LogicData.StageLogicInfo?.StageType ?? 0) switch
            {
                EStageType.EAim => EBattleStageType.EAiming,
                EStageType.EAimShooting => EBattleStageType.EAimShooting,
                EStageType.EBossRotInplace => EBattleStageType.EBossRotInplace,
                EStageType.EBossRotJump => EBattleStageType.EBossRotJump,
                _ => EBattleStageType.ENone,
            };
        Host.SetAttr(EAttrLocalType.EBattleStageType, (int)type);
        if (Host.EntType != EEntityType.EntMonster)
            return default;
        var angle = AngleAbout(Host.GetLocalAttrVirtualRot(), Host.GetSkillValue().FinalTargetRot);
        // In-place turns: 45 degrees give 0.5, 100 are clamped to 1, 150 give 2 and -150 give -2.
        // Jumps have four steps: 150 gives -1, 30 gives -0.5, 0 and -90 give 0.5, -150 gives 1.
        // Aiming uses the height of the normalized way to the target, between -1 and 1, and
        // without a target falls through to the default.
        return type switch
        {
            EBattleStageType.EAiming or EBattleStageType.EAimShooting when ZEntityMgr.Instance.GetEntity(Host.GetAttr<long>(EAttrType.AttrTargetUuid)) is { } target =>
                new(0, (target.GetLocalAttrVirtualPos() - Host.GetLocalAttrVirtualPos()).Normalized.Y),
            EBattleStageType.EBossRotInplace => new(MathF.Abs(angle) > 120 ? 2 * MathF.Sign(angle) : Math.Clamp(angle / 90, -1, 1), 0),
            EBattleStageType.EBossRotJump => new(angle switch { > 120 => -1, > 0 => -0.5f, < -120 => 1, _ => 0.5f }, 0),
            _ => default,
        };
    }

    /// <summary>One bar for all stages in a row that take their time.</summary>
    void updateSingGuideStage()
    {
        // Only a change between timed and other stages goes on from here, so two timed stages in a
        // row publish one event.
        if (stage_.LogicData.StageLogicInfo is not { } info || ZBattleUtils.IsSingOrGuide((EStageType)info.StageType) == isSingGuide_)
            return;
        // Flipped first: the event carries false when such a run of stages begins and true when it
        // ends.
        isSingGuide_ = !isSingGuide_;
        GlobalBroker.GetPublisher<OtherSingGuideEvent>().Publish(new(Host, !isSingGuide_));
    }
}
