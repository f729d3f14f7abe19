/*
 * Puts up a warning when the host has the player on its hate list and he is within the record's
 * distance. The static seen_ keeps the show that put one up last, and only that show takes it
 * down.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tells the player that he is about to be struck.</summary>
public sealed class ZUISkillWarningShowInfo : ZShowInfo<ZUISkillWarningShowInfo, UISkillWarningInfo>
{
    /// <summary>Whose warning is on the screen.</summary>
    static ZUISkillWarningShowInfo? seen_;

    protected override void OnShow()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player || Host!.GetAttr<RepeatedField<HateInfo>>(EAttrType.AttrHateList) is not { } hated)
            return;
        foreach (var one in hated)
            if (one.Uuid == player.Uuid && Vector3.Distance(player.GetLocalAttrVirtualPos(), Host!.GetLocalAttrVirtualPos()) <= Data.Share.DistanceCheckValue)
            {
                seen_ = this;
                CallLuaBridge.DispatchEvent(LuaEventDefine.ShowSkillWarning, Data.BaseShare.duration, Data.Share.SkillTime, Data.Share.Mode, Host!.GetSkillId());
            }
    }

    protected override void OnStop()
    {
        // An older show may stop after a newer one has taken the screen, and must then leave the
        // newer warning alone.
        if (seen_ != this)
            return;
        seen_ = null;
        CallLuaBridge.DispatchEvent(LuaEventDefine.HideSkillWarning);
    }
}
