using Orvex.ZAnim;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>Moves a part that hangs on the body and has bones of its own.</summary>
public abstract class AnimMountCompBase(MountTemplate template) : ZModelComp, IInCutsceneChanged
{
    const float Running = -1;

    IAnimController? controller_;
    float speed_ = 1, persistTime_ = Running;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EHead;

    public float Speed
    {
        get => speed_;
        set
        {
            if (Mathf.Approximately(value, speed_))
                return;
            speed_ = value;
            Ready?.Speed = value;
        }
    }

    private protected abstract string? TemplateAddress { get; }
    private protected abstract ZModelScenodeBase? Part { get; }

    /// <summary>Null while nothing can be played.</summary>
    private protected IAnimController? Ready => !controller_.IsNull() && controller_.Enabled ? controller_ : null;

    public void InCutsceneChanged(bool inCutscene)
    {
        if (!inCutscene)
            OnLodChanged(CurrentLod);
    }

    public void SetPersistTime(float persistTime)
    {
        persistTime_ = persistTime;
        Ready?.SetPersistTime(persistTime);
    }

    public virtual void PlayCurrentState() => PlayBaseState(EAnimBase.EIdle, -1, default, false);

    /// <summary>A part without that state idles, or stands still if it cannot even do that.</summary>
    public void PlayBaseState(EAnimBase state, float normalizedTime, Vector2 param, bool stayLastFrame)
    {
        if (Ready is { } part)
            if (part.Has(state))
                part.PlayBaseState(state, normalizedTime, param, stayLastFrame: stayLastFrame);
            else if (part.Has(EAnimBase.EIdle))
                part.PlayBaseState(EAnimBase.EIdle);
            else
                part.StopAllAnim();
        OnPlayed();
    }

    public void PlayManualClip(string clipName, float fadeDuration, float normalizedTime)
    {
        Ready?.PlayManualClip(clipName, EAnimLayer.BaseLayer, fadeDuration, normalizedTime);
        OnPlayed();
    }

    /// <summary>When the part is there, and for each one that takes its place.</summary>
    public void InitAnim()
    {
        ReleaseAnim();
        if (!IsLoadReady && !IsLoadFinished || FindController() is not { } part)
            return;
        controller_ = part;
        part.Speed = speed_;
        if (Model.TryGetAttr<float>(EAttrModelType.EModelAnimPersistTime, out var held))
            persistTime_ = held;
        PlayCurrentState();
        part.SetPersistTime(persistTime_);
    }

    public void ReleaseAnim()
    {
        if (Ready is { } part)
            part.Enabled = false;
        controller_ = null;
    }

    /// <summary>After another part was asked for.</summary>
    public async VeltTask RefreshAnimTpl()
    {
        // That of another part does not suit this one, even if it has none itself.
        if (IsLoadFinished && await template.Load(TemplateAddress, dropMissing: true) == HeldLoad.Changed)
            InitAnim();
    }

    /// <summary>What moves the part that is there now, ready to play what there is for it.</summary>
    private protected virtual IAnimController? FindController() => template.Find(Part, CurrentLod);

    private protected virtual void OnPlayed() { }

    protected override async VeltTask OnLoading() => await template.Load(TemplateAddress, dropMissing: false);

    protected override void OnLoaded() => InitAnim();

    protected override void OnUnload()
    {
        ReleaseAnim();
        template.Release();
        persistTime_ = Running;
    }

    protected override void OnDestroy() => speed_ = 1;
}
