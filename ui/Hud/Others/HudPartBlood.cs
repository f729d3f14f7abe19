/*
 * Draws a background with a bar over it and tells when both have to go. Show may be called
 * repeatedly: it takes the new blood, starts the time afresh and changes only the fill.
 * UpdateTimer ends a timed bar by its time and an untimed one by its blood.
 */
using DAraz.Pool;

namespace Orvex.Hud;

public sealed class HudPartBlood : HudTextBase
{
    float showTime;
    bool isTimed;

    public float Blood { get; private set; }
    public override EHudTitleType TitleType => EHudTitleType.EPartBlood;

    /// <param name="seconds">until it goes; 0 for as long as the part holds</param>
    public void Show(float blood, float most, float seconds)
    {
        (Blood, showTime, isTimed) = (blood, seconds, seconds > 0);
        if (HudSetting.Instance.GetHudBloodAttrs(EHudTitleType.EPartBlood) is not { } look)
            return;
        if (Count == 0)
        {
            // The background comes first, so the bar begins at index SlicedQuads, where the fill
            // is set below.
            PushSliceSprite(look.BgSprite, look.BgWidth, look.BgHeight, -look.BgWidth * 0.5f, -look.BgHeight * 0.5f, 1);
            PushSliceSprite(look.DefaultBloodSprite, look.BloodWidth, look.BloodHeight, -look.BloodWidth * 0.5f, -look.BloodHeight * 0.5f, 0);
        }
        SlicedFill("", look.BloodWidth, look.BloodHeight, SlicedQuads, most > 0 ? blood / most : 0);
    }

    /// <summary>
    /// With 1 second and steps of 0.5 it ends at the third step, as 0 is not yet below 0.
    /// </summary>
    public override bool UpdateTimer(float deltaTime) => isTimed ? (showTime -= deltaTime) < 0 : Blood <= 0;

    public override void OnRecycle()
    {
        (Blood, showTime, isTimed) = (0, 0, false);
        base.OnRecycle();
    }

    public override void Recycle() => ZObjectPool<HudPartBlood>.Shared.Recycle(this);
}
