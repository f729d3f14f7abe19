/*
 * Draws the balance bar and plays its refilling. PushBreak lays down background, progress, flick
 * layer and lock icon as one entry, and SetBreak records the state and has DrawBreak show it.
 * While the type is Flick, UpdateFlick raises the progress with time and at the end calls SetBreak
 * with Default. RemoveBreak takes the entry away and clears the state, which PushBreak relies on
 * to start afresh.
 */
using VeltEngine;

namespace Orvex.Hud;

// How near a monster is to losing its balance. Once it has lost it, the bar fills anew until it stands firm again.
partial class HudTitle
{
    /// <summary>
    /// Distances in quads from the start of the entry; they follow the order of the pushes in
    /// PushBreak. The lock is a single quad.
    /// </summary>
    const int ProgressAt = SlicedQuads, FlickAt = 2 * SlicedQuads, LockAt = 3 * SlicedQuads;
    /// <summary>
    /// Share of the flick time that passes before the bar is drawn anew.
    /// </summary>
    const float FlickBegins = 0.1f;

    /// <summary>It hangs on the health bar.</summary>
    const float BreakAbove = -2;

    bool isInBattleBreak_;
    float breakProgress_, targetProgress_, flickTime_, flickTotalTime_;
    UnBreakType breakType_;

    public void PushBreak(float progress, UnBreakType type, float flickTime, bool isBattle, HudLayoutGroups groups)
    {
        RemoveBreak();
        if (HudSetting.Instance.UnBreakConfig is not { } config)
            return;
        var start = BeginEntry();
        PushSliceSprite(config.BgSprite, config.BgWidth, config.BgHeight, 0, 0, 1);
        PushSliceSprite(config.DefaultUnBreakSprite, config.UnBreakWidth, config.UnBreakHeight, (config.BgWidth - config.UnBreakWidth) * 0.5f, (config.BgHeight - config.UnBreakHeight) * 0.5f, 0);
        PushSliceSprite(config.FlickUnBreakSprite, config.FlickUnBreakWidth, config.FlickUnBreakHeight,
            (config.BgWidth - config.FlickUnBreakWidth) * 0.5f, (config.BgHeight - config.FlickUnBreakHeight) * 0.5f, 0);
        PushSprite(config.LockIcon, config.LockSize, config.LockSize, config.LockOffsetX, 0);
        AddEntry(EHudTitleType.EUnBreak, groups, start, config.BgWidth, config.BgHeight).ExtraOffsetY = BreakAbove;
        SetBreak(progress, type, flickTime, isBattle);
    }

    /// <summary>
    /// A flick starts from zero only when the type before was neither Flick nor FlickPause, so
    /// pausing and going on keeps both progress and time. Every other type shows the given progress
    /// at once. The old type must therefore be read before the new one is stored.
    /// </summary>
    public void SetBreak(float progress, UnBreakType type, float flickTime, bool isBattle)
    {
        var isFlick = type is UnBreakType.Flick or UnBreakType.FlickPause;
        if (isFlick && breakType_ is not (UnBreakType.Flick or UnBreakType.FlickPause))
            (breakProgress_, flickTime_) = (0, 0);
        else if (!isFlick)
            breakProgress_ = progress;
        (breakType_, flickTotalTime_, targetProgress_, isInBattleBreak_) = (type, flickTime, progress, isBattle);
        DrawBreak();
    }

    public void RemoveBreak()
    {
        RemoveTitle(EHudTitleType.EUnBreak);
        ForgetBreak();
    }

    void UpdateFlick(float deltaTime)
    {
        if (breakType_ != UnBreakType.Flick)
            return;
        flickTime_ += deltaTime;
        // A total time of zero or less counts as finished. With a target of 1 and 4 seconds,
        // nothing is redrawn at 0.2 seconds (share 0.05), the bar stands at 0.5 after 2 seconds,
        // and after 4 it turns to Default at 1.
        var share = flickTotalTime_ > 0 ? flickTime_ / flickTotalTime_ : 1;
        if (share >= 1)
            SetBreak(targetProgress_, UnBreakType.Default, 0, isInBattleBreak_);
        else if (share >= FlickBegins)
        {
            breakProgress_ = Mathf.Clamp01(targetProgress_ * share);
            DrawBreak();
        }
    }

    void DrawBreak()
    {
        var start = StartOf(EHudTitleType.EUnBreak);
        if (start < 0 || HudSetting.Instance.UnBreakConfig is not { } config)
            return;
        var isFlick = breakType_ is UnBreakType.Flick or UnBreakType.FlickPause;
        var sprite = isFlick ? config.AddUnBreakSprite : breakType_ == UnBreakType.Lock ? config.LockUnBreakSprite : config.DefaultUnBreakSprite;
        // Outside a fight X scales the heights of the background and the flick layer, and Y that
        // of the bar; widths stay as they are.
        var (back, bar) = isInBattleBreak_ ? (1, 1) : (HudSetting.Instance.HudBloodConfigs.NotBattleSize.X, HudSetting.Instance.HudBloodConfigs.NotBattleSize.Y);
        SlicedFill("", config.BgWidth, MathF.Round(back * config.BgHeight), start, 1);
        SlicedFill(sprite, config.UnBreakWidth, bar * config.UnBreakHeight, start + ProgressAt, breakProgress_);
        SlicedFill("", config.FlickUnBreakWidth, back * config.FlickUnBreakHeight, start + FlickAt, breakType_ == UnBreakType.Flick ? breakProgress_ : 0);
        // The curves are read at the progress, not at the time, so the light stands still while a
        // flick is paused.
        SetLight(start + FlickAt, SlicedQuads, config.AlphaCurve?.Evaluate(breakProgress_) ?? 1, config.HDRExposureCurve?.Evaluate(breakProgress_) ?? 0);
        // The icon is pushed with each bar and only made visible for Lock, so a change of type
        // needs no new entry.
        QuadAt(start + LockAt).SetColorAlpha(breakType_ == UnBreakType.Lock ? 1 : 0);
    }

    void ForgetBreak() => (breakProgress_, targetProgress_, flickTime_, flickTotalTime_, breakType_, isInBattleBreak_) = (0, 0, 0, 0, UnBreakType.Default, false);
}
