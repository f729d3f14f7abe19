/*
 * Turns the stored events of one stage into typed motions, rotations, hits and at most one throw.
 * Parse finds the logic source in ZBattleDataMgr, which must have been loaded; an unknown id gives
 * an instance without events. EventsOf gathers the parameters of each event and keeps those of the
 * wanted stage. Add then hands each event to the reader for its type and files the result.
 */
using System.Globalization;
using DAraz;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What happens in one stage of a skill, a buff or a bullet, and when.</summary>
public sealed class StageEventData
{
    const string MotionCurve = "MotionCurve", MotionLinear = "MotionLinear", RotationCurve = "RotationCurve", RotationLinear = "RotationLinear";

    /// <summary>
    /// The order in which types are read, and the list of those read at all: an event of another
    /// type is ignored. It shows in HitDataList, where a hit event comes before the hit of a motion
    /// event even if it was stored after it.
    /// </summary>
    static readonly ESkillEventType[] order_ =
        [ESkillEventType.SkillEventHit, ESkillEventType.SkillEventBulletHit, ESkillEventType.SkillEventMotion, ESkillEventType.SkillEventRotation, ESkillEventType.SkillEventThrowMove];

    readonly List<StageEventDataMotion> motions_ = [];
    readonly List<StageEventDataRot> rotations_ = [];
    readonly List<HitData> hits_ = [];

    /// <summary>By their own order.</summary>
    public IReadOnlyList<StageEventDataMotion> MotionDataList => motions_;

    /// <summary>
    /// In stored order; rotations are not sorted as motions are.
    /// </summary>
    public IReadOnlyList<StageEventDataRot> RotDataList => rotations_;

    public IReadOnlyList<HitData> HitDataList => hits_;

    public ThrowMoveEventData? ThrowMoveMoveData { get; private set; }

    /// <summary>Fails if an event lacks what it must have.</summary>
    public static StageEventData Parse(long skillEffectId, int stageIdx, EBattleDataType dataType)
    {
        var data = new StageEventData();
        if (!ZBattleDataMgr.Instance.TryGetLogicData(skillEffectId, dataType, out var source))
            return data;
        var events = EventsOf(source, stageIdx);
        // One pass over the events for each type, so events of the same type keep their stored
        // order.
        foreach (var type in order_)
            foreach (var (eventType, values) in events)
                if (eventType == type)
                    data.Add(type, values, skillEffectId);
        return data;
    }

    void Add(ESkillEventType type, StageEventParams values, long id)
    {
        switch (type)
        {
            case ESkillEventType.SkillEventHit:
                Add(StageHitReader.Read(values, id, false));
                break;
            case ESkillEventType.SkillEventBulletHit:
                Add(StageHitReader.ReadBullet(values, id));
                break;
            case ESkillEventType.SkillEventMotion:
                // An unknown event name adds no motion, but the hit of the event is still read
                // below.
                if (values.EventName switch { MotionCurve => new StageEventCurveMotion(), MotionLinear => new StageEventSpeedMotion(), _ => (StageEventDataMotion?)null } is { } motion)
                {
                    // Must come before the insertion, which compares the SortID that is read here.
                    motion.Parse(values, id);
                    // Inserts behind the last motion whose SortID is not greater, so equal ones
                    // keep their order. Into 1, 2, 2 a new 2 goes to index 3; a new 0 finds none,
                    // and -1 + 1 puts it at index 0.
                    motions_.Insert(motions_.FindLastIndex(other => other.SortID <= motion.SortID) + 1, motion);
                }
                // A motion event may carry a hit as well; null means that it has none, and Add
                // drops it.
                Add(StageHitReader.Read(values, id, true));
                break;
            case ESkillEventType.SkillEventRotation:
                if (values.EventName switch { RotationCurve => new StageEventCurveRot(), RotationLinear => new StageEventSpeedRot(), _ => (StageEventDataRot?)null } is { } rotation)
                {
                    rotation.Parse(values, id);
                    rotations_.Add(rotation);
                }
                break;
            // Stands before the plain case so that a second throw is caught here: the first stays
            // and the later one is only logged.
            case ESkillEventType.SkillEventThrowMove when ThrowMoveMoveData != null:
                ZDebug.LogError("投技只能在一个技能配一个 skillId = {0}", id);
                break;
            case ESkillEventType.SkillEventThrowMove:
                ThrowMoveMoveData = new();
                ThrowMoveMoveData.Parse(values, id);
                break;
        }
    }

    void Add(HitData? hit)
    {
        if (hit != null)
            hits_.Add(hit);
    }

    static List<(ESkillEventType Type, StageEventParams Values)> EventsOf(ZLogicDataSource source, int stageIdx)
    {
        var events = new List<(ESkillEventType, StageEventParams)>();
        foreach (var info in source.StageEventList ?? [])
        {
            var values = new StageEventParams(info.Name);
            // An index without a parameter, or one without a name, is passed over. If a name
            // occurs twice, the later value wins.
            foreach (var index in info.ParamIndexList ?? [])
                if (ZBattleDataMgr.Instance.GetStageEventParamData(index) is { ParamName: { } name } param)
                    values[name] = param.ParamValue;
            // An event that lacks either key is skipped. Both must hold whole numbers, or
            // int.Parse throws and Parse fails; the type is only read once the stage fits. For
            // stage 2, "2" is kept and "3" is not.
            if (values.Has("stageIndex") && values.Has("ESkillEventType") && Number("stageIndex") == stageIdx)
                events.Add(((ESkillEventType)Number("ESkillEventType"), values));

            int Number(string key) => int.Parse(values[key]!, CultureInfo.InvariantCulture);
        }
        return events;
    }
}
