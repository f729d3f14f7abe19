/*
 * Builds the health bar of a title and moves it. PushBlood lays down five sprites as one entry,
 * and SetBloodPos then sets their fills from the health data, so later changes need only
 * SetBloodPos. Two shares drive the picture: targetBloodPercent_ is the true value and
 * curBloodPercent_ follows it in UpdateBlood after a short wait. InFight starts a glow that
 * UpdateGlow plays and then hides. The quads are found by fixed distances from the start of the
 * entry, so the order of the pushes and the constants must agree.
 */
using Halvor;
using Halvor.Table;
using VeltEngine;

namespace Orvex.Hud;

// The health bar: background, shield, what was lost, what is left, and a glow when a fight begins.
partial class HudTitle
{
    /// <summary>
    /// Distances in quads from the start of the entry, in the order in which PushBlood pushes. A
    /// sprite put in between would shift all that come after it.
    /// </summary>
    const int ShieldAt = SlicedQuads, LostAt = 2 * SlicedQuads, LeftAt = 3 * SlicedQuads, GlowAt = 4 * SlicedQuads;
    const float GlowTime = 1;

    EHudTitleType bloodType_ = EHudTitleType.ENone;
    /// <summary>
    /// Both shares run from 0 to 1. waitBloodTime_ is a point in time to compare with Time.Now, not
    /// a length, and glowTime_ counts seconds since the glow began, with -1 for no glow.
    /// </summary>
    float curBloodPercent_, targetBloodPercent_, waitBloodTime_, glowTime_ = -1;
    bool isPlayingBloodAnim_, isLarge_, isGrayBlood_, isInBattleBlood_;

    bool IsLoss => targetBloodPercent_ < curBloodPercent_;

    /// <summary>What the slower of the two layers shows.</summary>
    public float CurBloodPercent => curBloodPercent_;

    public void PushBlood(EHudTitleType bloodType, in HudBloodLogicData data, HudLayoutGroups groups, bool isBattle)
    {
        RemoveTitle(bloodType);
        var settings = HudSetting.Instance;
        if (settings.GetHudBloodAttrs(bloodType) is not { } look)
            return;
        var start = BeginEntry();
        var common = settings.HudBloodConfigs;
        // Centres the bar in its background: a background 100 wide and a bar 90 wide give x = 5.
        float x = (look.BgWidth - look.BloodWidth) * 0.5f, y = (look.BgHeight - look.BloodHeight) * 0.5f;
        PushSliceSprite(look.BgSprite, look.BgWidth, look.BgHeight, 0, 0, 1);
        PushSliceSprite(common.DefaultShieldSprite, look.BloodWidth, look.BloodHeight, x, y, 0);
        PushSliceSprite(look.LittleSubBloodSprite, look.BloodWidth, look.BloodHeight, x, y, 0);
        PushSliceSprite(look.BattleBloodSprite, look.BloodWidth, look.BloodHeight, x, y, 0);
        PushFilledSprite(common.InFightSprite, common.InFightWidth, common.InFightHeight, (look.BgWidth - common.InFightWidth) * 0.5f, (look.BgHeight - common.InFightHeight) * 0.5f, 1);
        AddEntry(bloodType, groups, start, look.BgWidth, look.BgHeight + look.BloodHeight * 0.5f);
        // Must be set before the two calls below, as both find the entry through bloodType_.
        bloodType_ = bloodType;
        SetGlow(0, 0);
        SetBloodPos(data, isBattle, true);
    }

    /// <summary>What is left shows at once. What a fight changes stays a moment, and then the slower layer drains or fills.</summary>
    public void SetBloodPos(in HudBloodLogicData data, bool isBattle, bool isFirst = false)
    {
        var start = StartOf(bloodType_);
        if (start < 0 || HudSetting.Instance.GetHudBloodAttrs(bloodType_) is not { } look)
            return;
        var common = HudSetting.Instance.HudBloodConfigs;
        var before = targetBloodPercent_;
        targetBloodPercent_ = data.BloodShare;
        (isGrayBlood_, isInBattleBlood_) = (data.IsGray, isBattle);
        // Only a change in a fight is played, and only without shield or rainbow; otherwise the
        // slower share jumps to the target. The wait is set when playing starts, so further blows
        // during it do not prolong it.
        var isPlaying = isBattle && !isFirst && data.Shield == 0 && data.Rainbow == 0 && targetBloodPercent_ != curBloodPercent_;
        if (!isPlaying)
            curBloodPercent_ = targetBloodPercent_;
        else if (!isPlayingBloodAnim_)
            waitBloodTime_ = Time.Now + common.WaitBloodTime;
        isPlayingBloodAnim_ = isPlaying;
        // Judged only when the target has moved, so a repeated call with the same health keeps the
        // sprite and speed of the last blow.
        if (before != targetBloodPercent_)
            isLarge_ = IsLoss && before - targetBloodPercent_ >= ZGlobalMgr<Global>.Instance.LargeDropBloodPercent;

        var height = MathF.Round((isBattle ? 1 : common.NotBattleSize.Y) * look.BloodHeight);
        SlicedFill("", look.BgWidth, MathF.Round((isBattle ? 1 : common.NotBattleSize.X) * look.BgHeight), start, 1);
        SlicedFill("", look.BloodWidth, height, start + ShieldAt, data.Shield > 0 ? data.ShieldShare : 0);
        var sprite = isGrayBlood_ ? common.GrayBloodSprite : isBattle ? look.BattleBloodSprite : look.DefaultBloodSprite;
        // The lost layer takes the larger share and the left layer the smaller one. A fall from
        // 0.8 to 0.5 shows 0.8 in the loss sprite behind 0.5. A rise from 0.5 to 0.8 shows 0.8 in
        // the usual sprite, and the left layer grows up to it.
        SlicedFill(!IsLoss ? sprite : isLarge_ ? look.LagreSubBloodSprite : look.LittleSubBloodSprite, look.BloodWidth, height, start + LostAt, MathF.Max(curBloodPercent_, targetBloodPercent_));
        SlicedFill(sprite, look.BloodWidth, height, start + LeftAt, MathF.Min(curBloodPercent_, targetBloodPercent_));
    }

    /// <summary>The bar shines up.</summary>
    public void InFight() => glowTime_ = 0;

    void UpdateBlood(float deltaTime)
    {
        if (!isPlayingBloodAnim_ || Time.Now < waitBloodTime_)
            return;
        var common = HudSetting.Instance.HudBloodConfigs;
        // Only one layer moves: on a loss the lost layer shrinks, on a gain the left layer grows.
        // The other already stands at the target.
        var (speed, layer) = !IsLoss ? (common.AddBloodSpeed, LeftAt) : (isLarge_ ? common.LagreSubBloodSpeed : common.LittleSubBloodSpeed, LostAt);
        var step = (speed < 0 ? 1 : speed) * deltaTime;
        // Stopping exactly at the target lets the comparison below end the animation. With a speed
        // of 0.5 and a frame of 0.02 seconds the share moves by 0.01.
        curBloodPercent_ = IsLoss ? MathF.Max(curBloodPercent_ - step, targetBloodPercent_) : MathF.Min(curBloodPercent_ + step, targetBloodPercent_);
        isPlayingBloodAnim_ = curBloodPercent_ != targetBloodPercent_;
        Refill(StartOf(bloodType_) + layer, curBloodPercent_);
    }

    void UpdateGlow(float deltaTime)
    {
        if (glowTime_ < 0)
            return;
        var common = HudSetting.Instance.HudBloodConfigs;
        if (glowTime_ > GlowTime)
        {
            glowTime_ = -1;
            SetGlow(0, 0);
            return;
        }
        // The curves are read at the seconds passed, from 0 to 1, and a missing curve counts as 1.
        // Time is added afterwards, so the first frame shows the very start.
        SetGlow(common.InFightAlphaCurve?.Evaluate(glowTime_) ?? 1, common.InFightHDRExposure?.Evaluate(glowTime_) ?? 1);
        glowTime_ += deltaTime;
    }

    void SetGlow(float alpha, float exposure)
    {
        if (StartOf(bloodType_) is var start and >= 0)
            SetLight(start + GlowAt, FilledQuads, alpha, exposure);
    }

    void SetLight(int start, int count, float alpha, float exposure)
    {
        for (var i = start; i < start + count; i++)
        {
            // Taken by reference, so that the changes reach the stored quad and not a copy.
            ref var quad = ref QuadAt(i);
            quad.SetColorAlpha(alpha);
            quad.HDRExposure = exposure;
        }
    }

    void ForgetBlood()
    {
        (bloodType_, glowTime_, isPlayingBloodAnim_, isLarge_, isGrayBlood_, isInBattleBlood_) = (EHudTitleType.ENone, -1, false, false, false, false);
        (curBloodPercent_, targetBloodPercent_, waitBloodTime_) = (0, 0, 0);
    }
}
