/*
 * Holds what curve and speed motions share: the direction, the move options and the end point of
 * the way. A subclass sets its data first and then calls Begin, which registers for move events,
 * works out the target and the rotation and prepares the move context. While it runs, the subclass
 * calls Follow, feeds the context and then calls TellOfChange. Leave undoes this with a stop flag,
 * a reset context and the end of the registration.
 */
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

using EStageType = Zproto.EStageType;

/// <summary>Moves the one who uses a skill, to its target if it has one.</summary>
public abstract class StageMotionBase : StageEventBase
{
    const float SyncInterval = 0.1f;

    EMoveOption moveOption_;

    /// <summary>Looks where the motion goes.</summary>
    protected Quaternion MotionRot { get; private set; } = Quaternion.Identity;

    /// <summary>
    /// Begin already reads it, so a subclass must have its data in place before that call.
    /// </summary>
    protected abstract StageEventDataMotion Data { get; }

    /// <summary>
    /// Put together anew at each read, so a confinement that begins or ends during the motion takes
    /// effect with the next update.
    /// </summary>
    protected EMoveOption Options => moveOption_ | (Data.IsCollideWithTarget ? EMoveOption.ECheckSpacing : 0)
        | (Host.GetAttr<int>(EAttrType.AttrIsConfine) > 0 ? EMoveOption.EIsConfine : 0);

    protected void Begin(double startTime)
    {
        Enter(startTime);
        var skill = Host.GetSkillValue();
        moveOption_ = EMoveOption.ECheckBoss;
        // A stage on the ground sticks to it in any case; otherwise only a skill that cannot be
        // played in the sky does, and only if the motion has no height of its own.
        if (ZBattleUtils.GetStageType(skill.SkillEffectId, skill.SkillStage) == EStageType.EOnGrounded || SkillRow is { CanPlayInSky: false } && !Data.HasY)
            moveOption_ |= EMoveOption.EStickGround | EMoveOption.ECheckCliff;
        Host.SetAttr(EAttrLocalType.ESkillInheritMotionSpeed, SkillRow?.InheritMotionSpeed == true);
        var isAimed = TryGetSkillTargetPos(out var aim);
        MotionRot = Host.GetLocalAttrVirtualRot();
        if (isAimed && Data.IsToPlace)
        {
            // Height is left out so that the motion does not tilt; the present rotation is handed
            // over as the fallback.
            var way = aim - Host.GetLocalAttrVirtualPos();
            MotionRot = ZMathExtension.LookRotation(new(way.X, 0, way.Z), MotionRot);
        }
        MotionRot *= Quaternion.AngleAxis(Data.OffsetAngle, Vector3.Up);
        Context.SetPredict(true, true, 0);
        Host.SetAttr(EAttrLocalType.EContextMoveSyncFlag, (int)EMoveSyncFlag.EStart);
        Host.SetAttr(EAttrLocalType.EContextMoveSyncInterval, SyncInterval);
    }

    protected override void Leave()
    {
        Host.SetAttr(EAttrLocalType.EContextMoveSyncFlag, (int)EMoveSyncFlag.EStop);
        Context.Reset();
        base.Leave();
    }

    /// <summary>A motion that leads to no place follows the body as it turns.</summary>
    protected void Follow()
    {
        if (!Data.IsToPlace)
            MotionRot = Host.GetLocalAttrVirtualRot() * Quaternion.AngleAxis(Data.OffsetAngle, Vector3.Up);
    }

    protected void TellOfChange() => Host.MoveModuleComp!.SetSyncFlag(EMoveSyncFlag.EParamChanged, false);

    protected override void OnMoveComplete()
    {
        // The result is a set of flags, so the hit is tested as one bit among possible others.
        if (((EMoveResult)Host.GetAttr<int>(EAttrLocalType.EContextMoveResult) & EMoveResult.EHitHappened) != 0)
            BattleLogicHelper.FireEventTrigger(EStageTrigger.EStageTrigger_OffsetCollide, -1, Host);
    }

    /// <summary>Where the way ends: before the target, and as high as the motion says. The skill remembers it.</summary>
    bool TryGetSkillTargetPos(out Vector3 targetPos)
    {
        var isFound = ZBattleUtils.TryGetTargetPos(Host, out targetPos);
        if (isFound && ZBattleUtils.GetTarget(Host) is { EntType: EEntityType.EntMonster, Model: { } body } target)
        {
            var way = targetPos - Host.GetLocalAttrVirtualPos();
            // With radii of 0.5 and 1 and an OffsetPos of 0.2, a target 10 metres away gives a way
            // of 8.3 metres. A body part adds no radius of its own.
            var pull = (Host.Model?.GetGoRadiusWithScale() ?? 0) + Data.OffsetPos + (target.IsBodyPart ? 0 : body.GetAttrGoRadius());
            targetPos -= new Vector3(way.X, 0, way.Z).Normalized * pull;
            // An OffsetPosY of 0.5 and a scale of 0.5 on a body 2 high lift the end by 1.5; a sum
            // of about zero puts it on the ground instead, if there is some.
            var height = Data.OffsetPosY + Data.OffsetPosYScale * body.GetAttrGoHeight();
            if (!Mathf.Approximately(height, 0))
                targetPos.Y += height;
            else if (ZPhysics.TryGetGroundStickPoint(targetPos, out var ground, false))
                targetPos = ground;
        }
        // Written even if no target was found; StageMotionCollect reads this place when it decides
        // which motions may run.
        using var writer = AttrComponentUtil.GetWriterNotifyNo<LocalSkillComponent>(Host);
        writer.Value.FinalTargetPos = targetPos;
        return isFound;
    }
}
