/*
 * Keeps the parsed data of stages in memory, keyed by data type, effect id and stage index.
 * GetStageInfo answers from the dictionary or lets Read parse both halves of a stage and stores
 * the result. Entries stay until Clear or UnInit, so changed source data show only after that.
 */
using DAraz;
using DAraz.Interface;

namespace Orvex.ZGame;

/// <summary>Reads each stage once.</summary>
public sealed class ZLogicCache : ZSingleton<ZLogicCache>, ILifecycle
{
    readonly Dictionary<(EBattleDataType, long, int), StageInfo> stages_ = [];

    public void Init() { }

    public void UnInit() => Clear();

    public void Clear() => stages_.Clear();

    /// <summary>A stage that the data do not have is empty, as is one that cannot be read: that is logged.</summary>
    public StageInfo GetStageInfo(long skillEffectId, int stageIdx, EBattleDataType dataType)
    {
        if (stages_.TryGetValue((dataType, skillEffectId, stageIdx), out var stage))
            return stage;
        // Checked only on a miss, because a key gets into the dictionary only after it has passed
        // here.
        if (dataType is not (EBattleDataType.ESkill or EBattleDataType.EBuff or EBattleDataType.EBullet))
            throw new ArgumentOutOfRangeException(nameof(dataType));
        // Empty results are stored as well, so a broken stage is parsed and logged once and not at
        // each request.
        return stages_[(dataType, skillEffectId, stageIdx)] = Read(skillEffectId, stageIdx, dataType);
    }

    static StageInfo Read(long skillEffectId, int stageIdx, EBattleDataType dataType)
    {
        // Parsed outside the try, so that the logic half survives when the event half cannot be
        // read.
        var logic = StageLogicData.Parse(skillEffectId, stageIdx, dataType);
        try
        {
            return new(StageEventData.Parse(skillEffectId, stageIdx, dataType), logic);
        }
        catch (Exception e) when (e is KeyNotFoundException or FormatException or OverflowException)
        {
            ZDebug.LogError("[ZLogicCache] {0} {1} cannot be read: {2}", dataType, skillEffectId, e.Message);
            return new(new(), logic);
        }
    }
}
