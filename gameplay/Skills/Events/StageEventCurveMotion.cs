using DAraz;

namespace Orvex.ZGame;

public sealed class StageEventCurveMotion : StageEventDataMotion
{
    const int MovesUp = 2;

    public override EMotionType MotionType => EMotionType.MotionCurve;

    public string CurveName { get; private set; } = "";

    /// <summary>The most that the curve is stretched; 0 for no limit.</summary>
    public float MaxRatio { get; private set; }

    public override void Parse(StageEventParams values, long skillId)
    {
        base.Parse(values, skillId);
        CurveName = NameOf(values, "技能:{0}的位移曲线名没有正确导入，请在编辑器内重新保存该技能", skillId);
        MaxRatio = values.Float("maxCurveRatio", 0);
        HasY = (values.Int("curveFlag", 0) & MovesUp) != 0;
    }

    /// <param name="complaint">about a curve without a name, which moves nothing</param>
    internal static string NameOf(StageEventParams values, string complaint, long skillId)
    {
        if (values.Has("curveName") && values["curveName"] is { Length: > 0 } name and not "nil")
            return name;
        ZDebug.LogError(complaint, skillId);
        return "";
    }
}
