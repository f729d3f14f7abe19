using DAraz;
using Orvex.ZEffect;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The effects that hang on the model. They share its visibility, its pace and its fading.</summary>
public sealed partial class EffectComp : ZModelComp
{
    readonly Action<long> forget_;
    readonly List<long> effectList_ = [];
    float currentSpeedScale_ = 1;

    public EffectComp() => forget_ = uid => effectList_.Remove(uid);

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;
    public override bool IsValid => ZEffectManager.Instance.IsEnabled;

    public IReadOnlyList<long> Effects => effectList_;

    public void SetAlpha(float alpha) => ForEach(0, alpha, static (context, alpha) => context.Alpha = alpha);

    /// <param name="effectId">0 for all</param>
    public void SetDissolution(float value, Color color, long effectId) =>
        ForEach(effectId, (value, color), static (context, edge) => (context.DissolutionColor, context.DissolutionValue) = (edge.color, edge.value));

    public void SetRenderLayerMask(uint renderingLayer)
    {
        foreach (var uid in effectList_)
            ZEffectManager.Instance.SetEffectRenderLayerMask(uid, renderingLayer);
    }

    public void SetEffectVisible(bool isVisible)
    {
        foreach (var uid in effectList_)
            ZEffectManager.Instance.SetEffectVisible(uid, isVisible);
    }

    public void SetEffectSpeed(float speed)
    {
        foreach (var uid in effectList_)
            ZEffectManager.Instance.SetEffectSpeed(uid, speed);
    }

    public void SetEffectFreeze(bool isFreeze)
    {
        foreach (var uid in effectList_)
            ZEffectManager.Instance.SetEffectFreeze(uid, isFreeze);
    }

    public void SetEffectSpeedScale(float scale)
    {
        if (Mathf.Approximately(scale, currentSpeedScale_))
            return;
        currentSpeedScale_ = scale;
        foreach (var uid in effectList_)
            ZEffectManager.Instance.SetEffectSpeedScale(uid, scale);
    }

    public void onEffectChangeScale(Vector3 delta, long uuid) => ForEach(uuid, delta, static (context, delta) => context.Scale += delta);
    public void onEffectSetScale(Vector3 scale, long uuid) => ForEach(uuid, scale, static (context, scale) => context.Scale = scale);

    public void onEffectChangeState(EEffectChangeState state, long uuid)
    {
        foreach (var uid in effectList_)
            if (uuid <= 0 || uid == uuid)
                ZEffectManager.Instance.GetEffect(uid)?.SetEffectState(state);
    }

    protected internal override void Listen(ZEventDispatcher events)
    {
        events.RegHandler(EEventLocalType.EffectPlay, new ZEventHandler<EffectContext>(onEffectPlay));
        events.RegHandler(EEventLocalType.EffectChangeState, new ZEventHandler<EEffectChangeState, long>(onEffectChangeState));
        events.RegHandler(EEventLocalType.EffectDelete, new ZEventHandler<long>(onEffectRemove));
    }

    protected override void OnLoadedFinished(bool isLodChange)
    {
        foreach (var uid in effectList_.ToArray())
            ZEffectManager.Instance.LoadEffect(uid);
    }

    /// <summary>Out of sight only those are kept that would go on.</summary>
    protected override void OnUnload()
    {
        ClearPreloads();
        if (Model.IsDestroying)
            return;
        foreach (var uid in effectList_.ToArray())
            if (ZEffectManager.Instance.GetEffectContext(uid) is not { } context)
                continue;
            else if (context.DestroyTime < 0)
                ZEffectManager.Instance.ReleaseEffect(uid);
            else
                ZEffectManager.Instance.RemoveEffect(uid);
    }

    protected override void OnForsaken() => RemoveAll();

    protected override void OnDestroy()
    {
        RemoveAll();
        currentSpeedScale_ = 1;
    }

    /// <param name="uid">below 0 for all</param>
    void onEffectRemove(long uid)
    {
        if (uid == 0)
            ZDebug.LogError("effect id invalid can not is 0");
        else if (uid < 0)
            RemoveAll();
        else
            ZEffectManager.Instance.RemoveEffect(uid);
    }

    void RemoveAll()
    {
        foreach (var uid in effectList_.ToArray())
            ZEffectManager.Instance.RemoveEffect(uid);
        effectList_.Clear();
    }

    void ForEach<T>(long effectId, T value, Action<EffectContext, T> change)
    {
        foreach (var uid in effectList_)
            if ((effectId <= 0 || uid == effectId) && ZEffectManager.Instance.GetEffectContext(uid) is { } context)
                change(context, value);
    }
}
