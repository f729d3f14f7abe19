/*
 * Describes a skill as known locally: ids, level, stage and target. The target rotation is a
 * quaternion here, but a single float in ServerSkillComponent.
 */
namespace Orvex.ZGame;

public struct LocalSkillComponent
{
    public bool IsStopMotion;
    public bool IsIndicatorSkill;
    public bool IsListenServer;
    public int SkillId;
    public int SkillUuid;
    public int SkillLevel;
    public int SkillRemodelLevel;
    public int SkillStage;
    public int SkillEffectId;
    public int StageRunningCount;
    public Vector3 SkillBeginPos;
    public Vector3 FinalTargetPos;
    public Quaternion FinalTargetRot;
}
