namespace Orvex.Hud;

public sealed class HudTitleRender() : HudRender<HudTitleRender, HudTitle>(EHudClass.ETitle)
{
    /// <param name="goHeight">above 0 for a plate that stays on the screen</param>
    /// <param name="isFront">before all others</param>
    public HudTitle RegisterTitle(long titleId, float goHeight, Func<Vector3> getHudPos, bool isFront)
    {
        var title = Add<HudTitle>(titleId, getHudPos);
        (title.InScreenHeight, title.IsFront) = (goHeight, isFront);
        if (getHudPos() is var place && place != default)
            title.WorldPos = place + Vector3.Up * HudSetting.Instance.GlobalTitleOffsetY;
        return title;
    }
}
