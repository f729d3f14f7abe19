/*
 * Draws the guard gauge and animates its recovery. Update calls refreshUnBreakProgress, which
 * shows the attribute as it is or, in the flick states, starts a recovery; updateFlickerValue then
 * moves that on by the frame time. isFlickTime_ says that start, goal and duration are taken for
 * this break, isStartUnBreakUpdate that the value is running. While lastCanLessHp_ is not 0, the
 * health lock drawn by setBloodLock takes precedence.
 */
using Halvor;
using Halvor.Table;
using Orvex.ZGame;
using Zproto;

namespace Orvex.ZUi;

// Blows wear down the guard; once broken it grows again while the boss is stunned.
partial class ZUIBossBlood
{
    const string Flicker = "ui_anim_img_flickerl_loop";

    int unBreakTargetValue_, unBreakBeforeValue_, unBreakFlickTime_;
    float unBreakTempValue_;
    bool isFlickTime_, isStartUnBreakUpdate;

    /// <summary>
    /// Needs a boss: its callers run only after Update has checked bossEntity_.
    /// </summary>
    BossUnBreakType GuardState => (BossUnBreakType)bossEntity_!.GetAttr<int>(EAttrLocalType.EUnBreakType);

    void ResetGuard() => (unBreakTargetValue_, unBreakTempValue_, unBreakBeforeValue_, unBreakFlickTime_, isFlickTime_, isStartUnBreakUpdate) = (0, 0, 0, 0, false, false);

    void setBloodLock()
    {
        var isLocked = lastCanLessHp_ != 0;
        img_blood_lock_.Show(isLocked);
        img_lock_blood_.Show(isLocked);
        if (!isLocked)
        {
            if (GuardState != BossUnBreakType.Lock)
                refreshUnBreakProgress();
            return;
        }
        // refreshUnBreakProgress leaves the gauge alone while locked, so what is set here stays
        // until the lock goes.
        img_break_lock_.Show(true);
        img_slider_break_.Show(true);
        anim_flicker_bg_.Show(false);
        SetGauge(hpLockImg_);
    }

    void refreshUnBreakProgress()
    {
        if (lastCanLessHp_ != 0)
            return;
        var (max, now, state) = (bossEntity_!.GetAttr<int>(EAttrType.AttrMaxStunned), bossEntity_.GetAttr<int>(EAttrType.AttrStunned), GuardState);
        if (max == 0 && now == 0 || state == 0)
        {
            img_slider_break_.Show(false);
            anim_flicker_bg_.Show(false);
            img_break_bg_.Show(false);
            return;
        }
        // Outside the flick states both flags drop, so the next break takes fresh values.
        if (state is not (BossUnBreakType.Flick or BossUnBreakType.FlickPause))
        {
            (isFlickTime_, isStartUnBreakUpdate) = (false, false);
            (unBreakTargetValue_, unBreakBeforeValue_, unBreakTempValue_) = (now, now, now);
            refreshUnBreakDefault(state, now, max);
            return;
        }
        // Taken once per break; doing it on each pass would throw the progress back to the start.
        if (!isFlickTime_)
        {
            (unBreakTargetValue_, unBreakBeforeValue_, unBreakTempValue_, isFlickTime_) = (max, now, now, true);
            // A time of 0 or less in the monster's row falls back to the global one.
            unBreakFlickTime_ = monsterCfg_!.BreakingContinueTime > 0 ? (int)monsterCfg_.BreakingContinueTime : ZGlobalMgr<Global>.Instance.BreakingContinueTime;
        }
        if (state == BossUnBreakType.FlickPause)
            refreshUnBreakDefault(state, now, max);
        // Once it has grown it stays full until the boss comes to.
        else if (unBreakTempValue_ >= unBreakTargetValue_)
            refreshUnBreakDefault(BossUnBreakType.Default, 1, 1);
        else
            refreshunBreakFlick();
    }

    void refreshunBreakFlick()
    {
        img_slider_break_.Show(false);
        img_break_bg_.Show(true);
        anim_flicker_bg_.Show(true);
        // The flag is still false only on the first pass, so later passes don't start the
        // animation over.
        if (!isStartUnBreakUpdate && anim_flicker_bg_)
            anim_flicker_bg_!.PlayByTime(Flicker, -1);
        isStartUnBreakUpdate = true;
    }

    void refreshUnBreakDefault(BossUnBreakType state, int now, int max)
    {
        img_slider_break_.Show(true);
        img_break_bg_.Show(true);
        anim_flicker_bg_.Show(false);
        if (img_slider_break_)
            img_slider_break_!.Value = max > 0 ? now / (float)max : 0;
        img_break_lock_.Show(state == BossUnBreakType.Lock);
        // Other states, such as FlickPause, keep the picture that is there.
        if (state is BossUnBreakType.Lock or BossUnBreakType.Default)
            SetGauge(state == BossUnBreakType.Lock ? hpLockImg_ : boosBloodImg_);
    }

    void SetGauge(Sprite? sprite)
    {
        if (img_break_ && sprite)
            img_break_!.Sprite = sprite;
    }

    void updateFlickerValue()
    {
        // From 50 to 200 in 5 seconds, a frame of 0.02 adds 0.004 * 150 = 0.6, so 250 frames fill
        // it. Without a duration it fills at once.
        var share = unBreakFlickTime_ > 0 ? Time.DeltaTime / unBreakFlickTime_ : 1;
        unBreakTempValue_ = Math.Min(unBreakTargetValue_, unBreakTempValue_ + share * (unBreakTargetValue_ - unBreakBeforeValue_));
        var max = bossEntity_!.GetAttr<int>(EAttrType.AttrMaxStunned);
        if (slider_flicker_)
            slider_flicker_!.Value = max > 0 ? unBreakTempValue_ / max : 1;
        if (unBreakTempValue_ < unBreakTargetValue_)
            return;
        refreshUnBreakDefault(BossUnBreakType.Default, 1, 1);
        // isFlickTime_ stays set, so the recovery doesn't start again before the state changes.
        isStartUnBreakUpdate = false;
        if (anim_flicker_bg_)
            anim_flicker_bg_!.Stop();
    }
}
