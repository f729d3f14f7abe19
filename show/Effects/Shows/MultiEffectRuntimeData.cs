namespace Orvex.ZGame;

/// <summary>One of several targets of an effect.</summary>
public struct MultiEffectRuntimeData
{
    public Vector3 TargetPos;
    /// <summary>0 for a mere place.</summary>
    public long TargetId;
    /// <summary>Seconds until its effect begins, however fast the show goes.</summary>
    public float DelayTime;
    public long EffectId;
    /// <summary>Where its flight began, once that is known.</summary>
    public Vector3? StartPos;

    /// <summary>The last delay belongs to all of them.</summary>
    internal static int CountOf(ZBuffShow.ProtocolParam? param) => Math.Max(0, (param?.CustomParamFloatList?.Count ?? 0) - 1);

    internal static MultiEffectRuntimeData Of(in ZBuffShow.ProtocolParam param, int index) => new()
    {
        TargetPos = index < param.CustomParamVector3List?.Count ? param.CustomParamVector3List[index] : default,
        TargetId = index < param.CustomParamLongList?.Count ? param.CustomParamLongList[index] : 0,
        DelayTime = param.CustomParamFloatList![index],
    };

    /// <summary>Targets that are gone keep their last place.</summary>
    internal bool Refresh()
    {
        if (!ShowEffects.TryGetMiddle(TargetId, out var middle))
            return false;
        TargetPos = middle;
        return true;
    }
}
