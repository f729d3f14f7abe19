namespace Orvex.Hud;

public sealed class HudTitleRender() : HudRender<HudTitleRender, HudTitle>(EHudClass.ETitle)
{
    /// <param name="goHeight">above 0 for a plate that stays on the screen</param>
    /// <param name="isFront">before all others</param>
    public HudTitle RegisterTitle(long titleId, float goHeight, Func<Vector3> getHudPos, bool isFront)
    {
        var title = Add<HudTitle>(titleId, getHudPos);
        (title.InScreenHeight, title.IsFront) = (goHeight, isFront);
        return title;
    }
}
