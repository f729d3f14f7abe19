/*
 * Shows a short note of background, optional icon and text, and animates it by curves. Init pushes
 * the quads and hides them; UpdateTimer plays the curves and returns true when the duration has
 * passed; LateUpdate pushes the note away from the camera.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.Hud;

public sealed class HudBuffTips : HudTextBase
{
    HudBuffTipsAttr? hudAttr_;
    float curDurationTime_;

    public override EHudTitleType TitleType => EHudTitleType.EBuffTips;

    public void Init(string iconPath, string tips, HudBuffTipsAttr attr)
    {
        hudAttr_ = attr;
        PushSprite(attr.Bg, (int)attr.BgSize.X, (int)attr.BgSize.Y, 0, 0);
        if (!string.IsNullOrEmpty(iconPath))
            PushSprite(iconPath, (int)attr.IconSize.X, (int)attr.IconSize.Y, attr.IconOffset.X, attr.IconOffset.Y);
        PushLine(HudTextParse.Parse(tips), attr.FontAttr, attr.FontAttr.Size, attr.FontOffset.X, attr.FontOffset.Y);
        // Everything was laid out from the left edge of the background; this brings its middle to
        // 0.
        Offset(0, Count, -attr.BgSize.X * 0.5f, 0);
        Play(0);
        // After Play, which sets the alpha itself.
        SetAlpha(0);
    }

    public override bool UpdateTimer(float deltaTime)
    {
        curDurationTime_ += deltaTime;
        Play(curDurationTime_ / hudAttr_!.DurationTime);
        return curDurationTime_ > hudAttr_.DurationTime;
    }

    void Play(float share)
    {
        if (hudAttr_!.AnimAttr is not { } moves)
            return;
        // Adding 0.5 rounds instead of cutting off: 0.5 gives 128. A missing curve means fully
        // visible.
        SetAlpha((int)(Mathf.Clamp01(moves.AlphaCurve?.Evaluate(share) ?? 1) * 255 + 0.5f));
        Scale = moves.ScaleCurve?.Evaluate(share) ?? 1;
        Move = hudAttr_.Offset + new Vector2(moves.OffsetX + (moves.XMoveCure?.Evaluate(share) ?? 0), moves.OffsetY + (moves.YMoveCure?.Evaluate(share) ?? 0));
        HDRExposure = moves.HDRExposureCurve?.Evaluate(share) ?? 0;
    }

    /// <summary>Further along the line of sight, so that it lies behind the numbers.</summary>
    public override void LateUpdate()
    {
        base.LateUpdate();
        if (HudMgr.Instance.GetHudMainCamera() is not { } camera)
            return;
        var way = (WorldPos - camera.Transform.Position).Normalized * (HudSetting.Instance.BuffTipConfig?.Offset ?? 0);
        // Height is left out, so the note keeps its own. From a steep camera the shift is
        // therefore shorter: a direction of (0.6, -0.8, 0) moves it by 0.6 of the offset.
        WorldPos += new Vector3(way.X, 0, way.Z);
    }

    public override void OnRecycle()
    {
        (hudAttr_, curDurationTime_) = (null, 0);
        base.OnRecycle();
    }

    public override void Recycle() => ZObjectPool<HudBuffTips>.Shared.Recycle(this);
}
