using DAraz;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>The way of a rush, and after which time something else may begin.</summary>
readonly record struct RushCurve(string Name, float BreakTime)
{
    const int Back = 0, Front = 1;

    /// <summary>In battle each profession rushes in its own way; out of a glide one rolls.</summary>
    public static RushCurve Of(ZEntity entity, bool isFromGlide, bool isBack)
    {
        var curve = isBack && !isFromGlide ? Back : Front;
        var global = ZGlobalMgr<Global>.Instance;
        if (!entity.GetLocalAttrInBattleShow() || entity.GetAttr<int>(EAttrType.AttrProfessionId, true) is not (> 0 and var id))
            return isFromGlide ? new(global.RollCurveName, global.RollBreakOffTime) : new(global.RushCurveArray[curve] ?? "", global.RushBreakOffTime);
        if (!ProfessionTableBase.Rows.TryGetValue(id, out var profession))
            return new("", 0);
        if (profession.RushCurve.Length > Front)
            return new(profession.RushCurve[curve], profession.RushBreakTime);
        ZDebug.LogError("WeaponTable RushCurve字段数据格式错误");
        return new("", 0);
    }
}
