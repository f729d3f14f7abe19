namespace Orvex.Hud;

/// <summary>Short notes that float up from somebody who gains or loses a buff.</summary>
public sealed class HudBuffTipsRender() : HudRender<HudBuffTipsRender, HudBuffTips>(EHudClass.EBuffTips)
{
    long last;

    public void AddHudBuffTips(bool isUp, string icon, string tips, Vector3 pos, bool isNormal)
    {
        if (HudMgr.Instance.IsEnabled && HudSetting.Instance.BuffTipConfig is { } config)
            Add<HudBuffTips>(++last, () => pos).Init(icon, tips, isNormal ? config.NormalShowBuff : isUp ? config.UpAttr : config.DownAttr);
    }
}
