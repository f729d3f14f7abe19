/*
 * Describes a skill in the server's view. It shares most fields with LocalSkillComponent but is
 * marked NotifyChanged, which that one is not.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct ServerSkillComponent
{
    public bool IsStopMotion;
    public int SkillId;
    public int SkillUuid;
    public int SkillLevel;
    public int SkillStage;
    public int SkillRemodelLevel;
    public int StageRunningCount;
    public Vector3 SkillBeginPos;
    public Vector3 FinalTargetPos;
    public float FinalTargetDir;
}
