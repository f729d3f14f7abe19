using DAraz;
using Halvor;

namespace Orvex.ZGame;

/// <summary>How somebody is seized, held and thrown away.</summary>
public sealed class ThrowMoveEventData
{
    public int StageId { get; private set; }

    /// <summary>Seconds until the one who is seized hangs at the bone.</summary>
    public float BindTime { get; private set; }

    /// <summary>The bone that holds.</summary>
    public string BindTrans { get; private set; } = "";

    public float BindSpeed { get; private set; }
    public string BeginMotion { get; private set; } = "";

    /// <summary>Seconds of being held.</summary>
    public float IngTime { get; private set; }
    public string IngMotion { get; private set; } = "";
    public string EndMotion { get; private set; } = "";
    public string EndCurveName { get; private set; } = "";

    /// <summary>From the bone, as it is turned.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>Where the one who is held looks.</summary>
    public Vector3 Rotation { get; private set; }

    /// <summary>How the skill that has seized somebody throws; null without one.</summary>
    public static ThrowMoveEventData? Of(ZEntity seized)
    {
        var held = seized.PureComponents.Get<ThrowMoveComponent>();
        return SkillFightLevelTableBase.Rows.TryGetValue(held.SkillId, out var level, false)
            ? ZLogicCache.Instance.GetStageInfo(level.SkillEffectId, held.SkillStageId, EBattleDataType.ESkill).EventData.ThrowMoveMoveData : null;
    }

    /// <summary>Ends at the first time that is no number.</summary>
    public void Parse(StageEventParams values, long skillId)
    {
        if (Read("stageIndex", out int stage))
            StageId = stage;
        if (!Read("bindTime", out float time))
            return;
        (BindTime, BindTrans) = (time, values["bindTrans"] ?? "");
        if (!Read("bindSpeed", out float speed))
            return;
        (BindSpeed, BeginMotion) = (speed, values["beginMotion"] ?? "");
        if (!Read("ingTime", out time))
            return;
        (IngTime, IngMotion, EndMotion) = (time, values["ingMotion"] ?? "", values["endMotion"] ?? "");
        Offset = values.Vector("offsetX", "offsetY", "offsetZ");
        Rotation = values.Vector("rotateX", "rotateY", "rotateZ");
        EndCurveName = values["endCurveName"] ?? "";

        bool Read<T>(string key, out T value) where T : struct, ISpanParsable<T>
        {
            if (StageEventParams.TryParse(values[key], out value))
                return true;
            ZDebug.LogError("[ThrowMoveEventData]parse " + key + " failed with: {0}", values[key]);
            return false;
        }
    }
}
