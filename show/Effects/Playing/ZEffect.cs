/*
 * Plays one pooled effect from the EffectContext that Init hands over. Update advances the clocks
 * in the context and passes changed looks to the binder; LateUpdate loads an effect that is ready
 * once its transform is bound, and in other frames moves it. The setters for visibility, layers
 * and speed write the context first and the binder if there is one, so a value set before loading
 * is kept. Init has to come before these calls, since they use context_ without a check, and
 * OnRecycle clears the state for the next use.
 */
using DAraz;
using DAraz.Pool;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>One effect that plays. Its record says how; <see cref="ZEffectManager"/> drives it.</summary>
public sealed partial class ZEffect : IObjPooled
{
    ZCancelSource? cancelSource_;
    Scenode? effectObj_;
    Transform? effectTrans_;
    EffectContext? context_;
    EffectScriptBase? effectScript_;
    ZEffectScale? effectScale_;
    ZEffectLineCtrl? effectLineCtrl_;
    bool isDelayDestroying_, hasFailed_;
    /// <summary>
    /// What the binder was last told. The alpha starts at -1, outside 0 to 1, so that the first
    /// real alpha counts as a change and is sent.
    /// </summary>
    float lastAlpha_ = -1, lastDissolutionValue_;
    Color lastDissolutionColor_, lastSelectColor_ = Color.White;

    public long Uid => context_?.Uid ?? 0;
    public EffectContext? Context => context_;
    public EffectBinder_Runtime? EffectBinder { get; set; }
    public EEffectLoadStatus LoadStatus { get; set; }
    public Scenode? GetGo() => effectObj_;

    public bool NeedDelayDestroy => context_!.DelayDestroyTime > float.Epsilon;

    /// <summary>
    /// A DestroyTime of 0 ends the effect at once and a negative one never ends it by age. With 2,
    /// it is due when AliveTime reaches 2; once delayed destroying has begun,
    /// AliveTimeAfterDestroyed is measured against DelayDestroyTime instead.
    /// </summary>
    public bool NeedDestroyed
    {
        get
        {
            if (hasFailed_ || Mathf.Approximately(context_!.DestroyTime, 0))
                return true;
            return IsDelayDestroying ? context_.AliveTimeAfterDestroyed >= context_.DelayDestroyTime
                : context_.DestroyTime is > 0 and var life && context_.AliveTime >= life;
        }
    }

    /// <summary>It fades and moves no more.</summary>
    public bool IsDelayDestroying
    {
        get => isDelayDestroying_;
        set
        {
            // Tested before the field changes, so the particles are stopped once, on the step from
            // false to true.
            if (value && !isDelayDestroying_ && context_!.DelayDestroyStopParticle && Binder is { } binder)
                binder.SwitchParticleSystem(false, false);
            isDelayDestroying_ = value;
        }
    }

    /// <summary>
    /// Null also for a reference that is set but converts to false; the ?. of the callers tests the
    /// reference alone and would let that through.
    /// </summary>
    EffectBinder_Runtime? Binder => EffectBinder is { } binder && binder ? binder : null;

    public void Init(EffectContext context)
    {
        context_ = context;
        RefreshMaxLod();
    }

    public void RefreshMaxLod() => context_!.MaxLod = ZEffectManager.Instance.GetEffectLimitGradeByUuid(context_.BelongUuid, context_.Source == EBattleDataType.EBuff, context_.FromUuid);

    public void Update(float deltaTime)
    {
        var context = context_!;
        // Age follows the speed of the effect, while the time after destroying below takes the
        // plain deltaTime.
        var step = context.Speed * deltaTime;
        context.AliveTime += step;
        // Also what stands still must go in time.
        if (IsDelayDestroying)
            context.AliveTimeAfterDestroyed += deltaTime;
        // With 0.1 left, a step of 0.2 gives -0.1, and the last check of this method then forbids
        // moving. At exactly 0 it may still move.
        if (context.BindMoveTime > 0)
            context.BindMoveTimeLeft -= step;
        if (Binder is { } binder)
        {
            PassOn(context, binder);
            if (context.Type == EEffectType.Warning)
                UpdateWarning(context.WarningData, binder);
        }
        if (context.Type == EEffectType.Line)
            RebindLine();
        if (context is { BindMoveTime: > 0, BindMoveTimeLeft: < 0 } || IsDelayDestroying)
            context.AllowMove = false;
    }

    public void LateUpdate(float deltaTime)
    {
        // Loading waits for the bound transform. The frame that loads returns early, so moving and
        // the renderer reset wait for the next one.
        if (LoadStatus == EEffectLoadStatus.EReadyToLoad && context_!.TransformBinder.IsBound)
        {
            LoadGranted();
            return;
        }
        calculateTransform(false);
        if (!context_!.NeedResetRenderer)
            return;
        // One request clears the residue once; it is spent even when there is no binder.
        context_.NeedResetRenderer = false;
        Binder?.ClearRenderResidue();
    }

    /// <summary>It is to be removed, whatever its time.</summary>
    internal void Fail() => hasFailed_ = true;

    public void SetParent(Transform? parent) => context_!.Parent = parent;

    public void SetEffectState(EEffectChangeState state)
    {
        context_!.EffectChangeState = state;
        if (effectScript_)
            effectScript_!.SetState(state, -1);
    }

    public void SetEffectVisible(bool isVisible)
    {
        context_!.IsVisible = isVisible;
        Binder?.SetVisible(isVisible);
    }

    public void SetEffectRenderLayerMask(uint layerMask)
    {
        context_!.RenderLayerMask = layerMask;
        Binder?.SetRenderingLayerMask(layerMask);
    }

    public void SetEffectSpeed(float speed)
    {
        context_!.Speed = speed;
        Binder?.SetSpeed(context_.Speed);
    }

    public void SetEffectFreeze(bool isFreeze)
    {
        context_!.IsFreeze = isFreeze;
        // Sends the Speed that the context reports after the change, not the flag itself.
        Binder?.SetSpeed(context_.Speed);
    }

    public void SetEffectSpeedScale(float scale)
    {
        context_!.SpeedScale = scale;
        Binder?.SetSpeed(context_.Speed);
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        // The order matters: Unbind goes through context_, so it must run before Return gives the
        // context back.
        Release();
        context_?.TransformBinder.Unbind();
        EffectContext.Return(ref context_);
        (oldEffectPos_, oldEffectRot_) = (default, Quaternion.Identity);
        (isDelayDestroying_, hasFailed_, lastAlpha_, lastDissolutionValue_) = (false, false, -1, 0);
        (lastDissolutionColor_, lastSelectColor_) = (default, Color.White);
    }

    public void Recycle() => ZObjectPool<ZEffect>.Shared.Recycle(this);

    /// <summary>Tells the binder what changed.</summary>
    void PassOn(EffectContext context, EffectBinder_Runtime binder)
    {
        if (!Mathf.Approximately(lastAlpha_, context.Alpha))
            binder.SetAlpha(lastAlpha_ = context.Alpha);
        // Fades evenly to 0 over the delay: with an alpha of 0.8 and a quarter of the time gone,
        // 0.75 * 0.8 = 0.6 is sent. lastAlpha_ keeps the unfaded value, and the test for a time
        // above 0 guards the division.
        if (IsDelayDestroying && context.DelayDestroyAlpha && context.DelayDestroyTime > 0)
            binder.SetAlpha((1 - context.AliveTimeAfterDestroyed / context.DelayDestroyTime) * context.Alpha);
        // Value and colour go out together, so a change of either sends both.
        if (context.DissolutionColor != lastDissolutionColor_ || !Mathf.Approximately(lastDissolutionValue_, context.DissolutionValue))
            binder.SetDissolution(lastDissolutionValue_ = context.DissolutionValue, lastDissolutionColor_ = context.DissolutionColor);
        if (context.SelectColor != lastSelectColor_)
            binder.SetSelectEffectColor(lastSelectColor_ = context.SelectColor);
    }

    static void UpdateWarning(EffectContext.WarningDataComp warning, EffectBinder_Runtime binder)
    {
        if (warning.WarningEffectData?.Share2 is { } area)
        {
            // Type 0 shows how full the area is; other types get a colour instead. The alpha below
            // is sent even without area data.
            if (area.WarningShowType != 0)
                binder.SetWarningEffectColor(warning.WarningOverlayColor);
            else
                binder.SetWarningOverlayPercent(area, warning.WarningPercent);
        }
        binder.SetWarningAlpha(warning.WarningAlpha);
    }
}
