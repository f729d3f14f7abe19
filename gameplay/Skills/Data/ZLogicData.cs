/*
 * Wraps a ZLogicDataSource as an asset. The properties keep no state of their own but read and
 * write through Source, so replacing Source changes what they return.
 */
using VeltEngine;

namespace Orvex.ZGame;

public sealed class ZLogicData : DataAsset
{
    public ZLogicDataSource Source = new();

    public int SkillId
    {
        get => Source.SkillId;
        set => Source.SkillId = value;
    }

    public List<StageEventInfo>? StageEventList
    {
        get => Source.StageEventList;
        set => Source.StageEventList = value;
    }

    public List<StageLogicInfo>? StageLogicList
    {
        get => Source.StageLogicList;
        set => Source.StageLogicList = value;
    }
}
