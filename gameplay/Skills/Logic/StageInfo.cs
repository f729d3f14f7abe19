using DAraz;

namespace Orvex.ZGame;

/// <summary>All about one stage of a skill, a buff or a bullet.</summary>
/// <param name="LogicData">what ends the stage, and what comes next</param>
public sealed record StageInfo(StageEventData EventData, StageLogicData LogicData);

/// <param name="StageLogicInfo">null if the data know of no such stage</param>
public sealed record StageLogicData(StageLogicInfo? StageLogicInfo)
{
    public static StageLogicData Parse(long skillEffectId, int stageIdx, EBattleDataType dataType)
    {
        if (!ZBattleDataMgr.Instance.TryGetLogicData(skillEffectId, dataType, out var source))
            return new(StageLogicInfo: null);
        if (source.StageLogicList is not { } stages)
            ZDebug.LogError("阶段信息为空");
        else if (stageIdx >= 0 && stageIdx < stages.Count && stages.Find(stage => stage?.StageId == stageIdx) is { } info)
            return new(info);
        else
            ZDebug.LogError("未找到阶段{0}的logic数据 skillId = {1}", stageIdx, skillEffectId);
        return new(StageLogicInfo: null);
    }
}
