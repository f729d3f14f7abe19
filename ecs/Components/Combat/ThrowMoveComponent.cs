/*
 * Stores the target of a throw move and the skill stage it goes with.
 */
namespace Orvex.ZGame;

public struct ThrowMoveComponent
{
    public long TargetUuid;
    public int SkillId;
    public int SkillStageId;
}
