/*
 * Runs a ground warning from its targets' delays to the final fade. Init collects the targets in
 * runtimeData_ and works out size and breathing colours. OnUpdate then starts each warning when
 * its time has come and writes colour or fill, rotation and alpha into its running context. The
 * breathing colour is shared by all targets, while the fill is counted for each. OnStop removes
 * area and arrow effects by the numbers in the entries.
 */
using Orvex.ZEffect;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Shows on the ground where a blow will fall: the area fills or glows, and fades at the end.</summary>
public sealed partial class ZWarningEffectShowInfo : ZShowInfo<ZWarningEffectShowInfo, WarningEffectData>
{
    /// <summary>
    /// FINAL_FADE_ is in seconds. Near serves both as a length for positions and as the least cycle
    /// time of the breathing.
    /// </summary>
    const float FINAL_FADE_ = 0.2f, Near = 1e-5f;
    /// <summary>
    /// The values of warningTargetType that AddTargets knows; another value adds no target, and so
    /// no warning appears.
    /// </summary>
    const int OnHost = 0, OnOwnTarget = 1, OnTarget = 2, OnTargets = 3;

    readonly List<MultiWarningRuntimeData> runtimeData_ = [];
    /// <summary>
    /// breathDt_ is the change of colour per second, and breathFlag_ is true while the colour
    /// rises.
    /// </summary>
    Color breathLightMax_, breathLightMin_, breathDt_, curBreathLightValue_;
    bool breathFlag_;
    Vector3 scale_, offset_;
    double initTime_;
    /// <summary>
    /// The common time sent with a list of targets. Fill uses it in place of the clip's duration.
    /// </summary>
    float delayTime_;
    long fromUuid_;

    bool IsBreathing => Data.Share2.WarningShowType != 0;

    public override void Init(WarningEffectData record, long showId, int categoryId)
    {
        (initTime_, fromUuid_) = (Time.RealtimeSinceStartupDouble, ShowContext.AttackerUuid);
        // The host is taken from ShowComp and the data from the argument, because the base Init
        // runs only at the end.
        AddTargets(record.Share2.warningTargetType, ShowComp!.Show.Host);
        // The host's size counts only for an effect that isn't bound to a bone and whose record
        // asks for it.
        var size = record.Share.bindBone || !record.BaseShare.MotionWithScale ? 1 : ShowEffects.SizeOf(ShowComp.Show.Host);
        (scale_, offset_) = (record.Share.scale * size, record.Share.offset * size);
        InitBreath(record.Share2);
        base.Init(record, showId, categoryId);
    }

    protected override void OnUpdate(float deltaTime)
    {
        // Done once per frame before the loop, so that all targets show the same colour and it
        // doesn't run faster with more of them.
        if (IsBreathing)
            Breathe(deltaTime);
        var passed = Time.RealtimeSinceStartupDouble - initTime_;
        for (var i = 0; i < runtimeData_.Count; i++)
        {
            // Refers to the entry in the list, so that the flag, numbers and fill written below
            // are still there in the next frame.
            ref var target = ref System.Runtime.InteropServices.CollectionsMarshal.AsSpan(runtimeData_)[i];
            if (!target.IsPlaying && passed >= target.DelayTime)
            {
                // Set before creating, so each warning is created only once, even if its effect
                // ends early.
                target.IsPlaying = true;
                createSingleWarning(ref target);
            }
            // An entry without a running effect is passed over, and its fill doesn't move.
            if (ZEffectManager.Instance.GetEffectContext(target.EffectId) is not { } context)
                continue;
            var warning = context.WarningData;
            if (IsBreathing)
                warning.WarningOverlayColor = curBreathLightValue_;
            else
                warning.WarningPercent = Fill(ref target, deltaTime);
            Turn(context);
            var left = ClipDurationTime - ClipTime;
            // Full until the last 0.2 seconds, then falling: 0.1 seconds left give 0.5. A loop
            // doesn't fade.
            warning.WarningAlpha = Data.BaseShare.IsLoop ? 1 : Math.Clamp(left / FINAL_FADE_, 0, 1);
            if (Data.Share.bindPosition)
                TurnArrows(target);
        }
    }

    protected override void OnStop()
    {
        foreach (ref var target in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(runtimeData_))
        {
            ShowEffects.Remove(ref target.EffectId);
            ShowEffects.Remove(ref target.ArrowEffectUid1);
            ShowEffects.Remove(ref target.ArrowEffectUid2);
            ShowEffects.Remove(ref target.ArrowEffectUid3);
            ShowEffects.Remove(ref target.ArrowEffectUid4);
        }
        runtimeData_.Clear();
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        runtimeData_.Clear();
        (scale_, offset_, initTime_, delayTime_, fromUuid_) = (default, default, 0, 0, 0);
    }

    void AddTargets(int type, ZEntity host)
    {
        if (type != OnTargets)
        {
            // Only the target's number is stored. createEffect looks up its position at the start
            // and falls back to the host when it isn't found.
            if (type is OnHost or OnOwnTarget or OnTarget)
                runtimeData_.Add(new() { TargetId = type == OnHost ? host.Uuid : type == OnOwnTarget ? host.GetAttrTargetId() : ShowEffects.TargetOf(host) });
            return;
        }
        // The lists are somebody else's again when the stage has begun.
        if (ShowContext.ProtocolParam is { } param && MultiEffectRuntimeData.CountOf(param) is var count and > 0)
        {
            // Stands right behind the targets' places in the list: with 2 targets it is entry 2.
            delayTime_ = param.CustomParamFloatList![count];
            for (var i = 0; i < count; i++)
            {
                var (place, uuid, delay) = MultiEffectRuntimeData.Of(param, i) is var one ? (one.TargetPos, one.TargetId, one.DelayTime) : default;
                runtimeData_.Add(new() { TargetPos = place, TargetId = uuid, DelayTime = delay });
            }
        }
        ShowContext.ProtocolParam = null;
    }

    void InitBreath(WarningEffectDataShare area)
    {
        // Breathing starts from the overlay colour itself, not from one of its bounds, and rises
        // first.
        curBreathLightValue_ = area.OverlayColor;
        (breathLightMax_, breathLightMin_, breathFlag_) = (Light(area.WarningBreathMaxFactor), Light(area.WarningBreathMinFactor), true);
        // A cycle goes up and down, so each way has half of it: a range of 0.5 and a cycle of 2
        // seconds change 0.5 per second. A cycle near zero gives no pace, which also avoids
        // dividing by zero.
        var pace = area.WarningBreathCycleTime > Near ? 2 / area.WarningBreathCycleTime : 0;
        breathDt_ = new((breathLightMax_.R - breathLightMin_.R) * pace, (breathLightMax_.G - breathLightMin_.G) * pace, (breathLightMax_.B - breathLightMin_.B) * pace, 0);

        Color Light(float factor) => new(area.OverlayColor.R * factor, area.OverlayColor.G * factor, area.OverlayColor.B * factor, area.OverlayColor.A);
    }

    /// <summary>The colour rises and falls between its bounds; between equal ones it stays.</summary>
    void Breathe(float deltaTime)
    {
        if (breathDt_ is { R: 0, G: 0, B: 0 })
            return;
        var (now, step) = (curBreathLightValue_, breathFlag_ ? deltaTime : -deltaTime);
        now = new(now.R + breathDt_.R * step, now.G + breathDt_.G * step, now.B + breathDt_.B * step, now.A);
        // The direction turns only when red, green and blue have all reached their bound. The
        // colour isn't cut off there and can pass it.
        if (breathFlag_ ? now.R >= breathLightMax_.R && now.G >= breathLightMax_.G && now.B >= breathLightMax_.B : now.R <= breathLightMin_.R && now.G <= breathLightMin_.G && now.B <= breathLightMin_.B)
            breathFlag_ = !breathFlag_;
        curBreathLightValue_ = now;
    }

    float Fill(ref MultiWarningRuntimeData target, float deltaTime)
    {
        // For a list of targets the time is the common one that came with it, otherwise the
        // duration in the record.
        var (times, seconds) = (Data.Share2.WarningCount, Data.Share2.warningTargetType == OnTargets ? delayTime_ : Data.BaseShare.duration);
        // Once all rounds are done, or when there is no time to fill in, the value stays as it is.
        if (target.CurPercentCount >= times || seconds <= 0)
            return target.OverlayPercent;
        // The rounds share the time: 2 rounds in 4 seconds add half of deltaTime each frame, so
        // one round takes 2 seconds.
        target.OverlayPercent += times * deltaTime / seconds;
        if (target.OverlayPercent >= 1)
        {
            // Each round starts from 0 again, and after the last one the fill rests at 0.
            target.OverlayPercent = 0;
            target.CurPercentCount++;
        }
        return target.OverlayPercent;
    }

    void Turn(EffectContext context)
    {
        if (!Data.Share2.FaceToTarget)
        {
            // With neither flag set, the rotation given at creation stays.
            if (Data.Share2.FixRot)
                context.Rotation = Quaternion.Euler(Data.Share.rotate);
        }
        else if (ZEntityMgr.Instance.TryGetEntity(Host!.GetAttrTargetId(), out var target))
        {
            // Leads from the host to the host's current target, whichever target the warning
            // itself belongs to.
            var way = target.GetLocalAttrVirtualPos() - Host!.GetLocalAttrVirtualPos();
            // Two equal positions give no direction to look in, so the host's own rotation is
            // used.
            context.Rotation = way == default ? Host!.GetLocalAttrVirtualRot() : Quaternion.LookRotation(way, Vector3.Up);
        }
    }
}
