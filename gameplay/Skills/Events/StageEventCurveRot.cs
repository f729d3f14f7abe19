/*
 * Reads a rotation along a named curve: the base class takes target and times, then NameOf gives
 * the name, or logs and gives "" if it is missing, empty or "nil".
 */
namespace Orvex.ZGame;

public sealed class StageEventCurveRot : StageEventDataRot
{
    public override ERotType RotType => ERotType.RotCurve;

    public string CurveName { get; private set; } = "";

    public override void Parse(StageEventParams values, long skillId)
    {
        base.Parse(values, skillId);
        CurveName = StageEventCurveMotion.NameOf(values, "技能:{0}的旋转曲线名没有正确导入，请在编辑器内重新保存该技能", skillId);
    }
}
