/*
 * Holds the controller of a model's body together with the settings that have to outlast it:
 * speed, persist time, culling mode and listeners. A subclass puts its controller into
 * animController_ and then calls OnLoaded here, which configures it; AfterLoaded starts what the
 * attributes ask for. OnUnload drops the controller but keeps the settings, and OnDestroy sets
 * them back. Calls that play or override something go through Ready and lapse while there is no
 * enabled controller, whereas speed and default fade also reach a disabled one.
 */
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// Lets the body of a model play what its attributes ask for, whatever draws it. Settings and listeners outlive the body that they
/// are for.
/// </summary>
public abstract partial class AnimCompBase : ZModelComp, IInCutsceneChanged
{
    /// <summary>
    /// Marks that no persist time is set. Being negative, it also makes Passed count the time since
    /// the start.
    /// </summary>
    private protected const float Running = -1;
    const float CombatFade = 0.1f, UsualFade = 0.25f;

    /// <summary>
    /// Kept in a field so that each body is given the same delegate; it is set in the constructor
    /// because a field initializer cannot refer to an instance method.
    /// </summary>
    readonly ZControllerStateCallback tellShow_;
    /// <summary>
    /// Null until the first listener registers.
    /// </summary>
    List<ZControllerStateCallback>? animStateChangeList_;
    private protected float speed_ = 1, persistTime_ = Running;
    private protected IAnimController? animController_;
    AnimatorCullingMode cullingMode_ = AnimatorCullingMode.CullUpdateTransforms;
    /// <summary>
    /// The base clip the bones were last refreshed for. OnUnload clears it, so the next body's
    /// bones are told even if the same clip plays again.
    /// </summary>
    string? lastBaseClipName_;

    protected AnimCompBase() => tellShow_ = TellShow;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public float Speed
    {
        get => speed_;
        set
        {
            if (Mathf.Approximately(value, speed_))
                return;
            speed_ = value;
            // Without a body only the field changes, and a subclass has to copy it to the
            // controller it makes, as ECSAnimComp does.
            if (!animController_.IsNull())
                animController_.Speed = value;
        }
    }

    public virtual AnimatorCullingMode CullingMode { get => cullingMode_; set => cullingMode_ = value; }

    public ZControllerState ControllerState => animController_.IsNull() ? default : animController_.ControllerState;

    /// <summary>How fast its clip plays just now; null without a body.</summary>
    public float? ClipSpeed => animController_.IsNull() ? null : animController_.ClipSpeed;

    /// <summary>The feet take the body forward.</summary>
    public bool IsStepping => !animController_.IsNull() && animController_.IsStepping;

    /// <summary>The body knows how to do it now.</summary>
    public bool Has(EAnimBase state) => Ready?.Has(state) == true;

    /// <summary>Null while nothing can be played.</summary>
    IAnimController? Ready => !animController_.IsNull() && animController_.Enabled ? animController_ : null;

    /// <summary>
    /// ENone counts as not set and becomes EIdle, so callers never get ENone from here.
    /// </summary>
    EAnimBase DefaultState => (EAnimBase)Model.GetAttr<int>(EAttrModelType.EModelDefaultAnimState) is var state and not EAnimBase.ENone ? state : EAnimBase.EIdle;

    /// <summary>Who fights is quicker.</summary>
    public void RefreshDefaultFade()
    {
        // Gives 0.1 in combat or in a battle show and 0.25 otherwise; a model without a host keeps
        // the fade it had.
        if (!animController_.IsNull() && Model.Host is { } host)
            animController_.DefaultFade = host.GetIsInCombat() || host.GetLocalAttrInBattleShow() ? CombatFade : UsualFade;
    }

    /// <returns>whether the body was in its default state until now</returns>
    public bool SetDefaultState(EAnimBase state) => Ready?.SetDefaultState(state) == true;

    public void PlayDefaultState(float fadeDuration) => Ready?.PlayBaseState(DefaultState, -1, default, -1, fadeDuration);

    public void SetPersistTime(float persistTime)
    {
        // Stored first, so that it holds even if nothing can be played now; PlayCurrentState
        // passes it on later.
        persistTime_ = persistTime;
        Ready?.SetPersistTime(persistTime);
    }

    public void ChangeAnimStateOverride() => Ready?.ChangeAnimOverrideData(Model.GetAttr<ZList<AnimOverrideData>>(EAttrModelType.EModelAnimOverrideList));

    public void ChangeOverrideBaseState(ZList<string> clipNames, ZList<EAnimBase> animBases, float fadeDuration) => Ready?.ChangeOverrideBaseState(clipNames, animBases, fadeDuration);

    /// <summary>The listener is kept in any case, for bodies to come.</summary>
    /// <returns>whether there is a body to listen to already</returns>
    public bool RegOnControllerStateChanged(ZControllerStateCallback callback)
    {
        (animStateChangeList_ ??= []).Add(callback);
        // Reaches the present body only; TellOf goes through the list for each later one.
        Ready?.RegOnStateChanged(callback);
        return Ready != null;
    }

    public void UnregOnControllerStateChanged(ZControllerStateCallback callback)
    {
        // Taken from the list as well as from the body, or the next body would call it again.
        animStateChangeList_?.Remove(callback);
        Ready?.UnregOnStateChanged(callback);
    }

    public void InCutsceneChanged(bool inCutscene)
    {
        // At the end of a cutscene the level of detail is applied again and the attributes are
        // played without a fade. At its start only the player's own model goes to its default
        // state; others go on with what they play.
        if (!inCutscene)
        {
            OnLodChanged(CurrentLod);
            PlayCurrentState(true, false);
        }
        else if (Model.IsPlayer)
            PlayDefaultState(0);
    }

    protected internal override void Listen(ZEventDispatcher events)
    {
        // The last -1 is the start time and stands for now. Both events act on the base layer.
        events.RegHandler(EEventLocalType.PlayAnimState, new ZEventHandler<int>(state => PlayBaseState((EAnimBase)state, 0, default, -1, false, -1)));
        events.RegHandler(EEventLocalType.PlayAnimClip, new ZEventHandler<string>(clip => PlayManualClip(clip, EAnimLayer.BaseLayer, 0, -1, false, false, -1, 1, -1)));
    }

    protected override void OnCreate()
    {
        // Only ever raises the mode, so the usual one has to be in place before; the field's
        // initial value and OnDestroy see to that.
        if (Model.IsPlayer || Model.IsBoss)
            cullingMode_ = AnimatorCullingMode.AlwaysAnimate;
    }

    /// <summary>A new body tells whoever listens.</summary>
    private protected void TellOf(IAnimController body)
    {
        body.RegOnStateChanged(tellShow_);
        if (animStateChangeList_ != null)
            foreach (var callback in animStateChangeList_)
                body.RegOnStateChanged(callback);
    }

    /// <summary>Moves of bodies have effects and sounds.</summary>
    void TellShow(EAnimLayer layer, bool isLoopEnd, float normalizedTime, float length, string mainClipName, in ZControllerState state)
    {
        // A host may have further models; only the one that is its Model reports, so that these do
        // not set off effects as well.
        if (Model.Host is { Anim: { } show } host && ReferenceEquals(host.Model, Model))
            show.OnAnimStateStartEnd(layer, isLoopEnd, normalizedTime, length, mainClipName, state);
    }

    protected override void OnLoaded()
    {
        // The subclass must have set animController_ before it calls this, and must not call it
        // without a body.
        animController_!.SetAnimShortName(shortNames.Value);
        animController_.SetFadeConfig(fadeConfig_);
        // The fade lives in the controller, so it has to be worked out again for each new one.
        RefreshDefaultFade();
        animController_.ModelUuid = Model.ModelUuid;
    }

    protected override void AfterLoaded()
    {
        base.AfterLoaded();
        // Without a fade, since a new body has no earlier pose to fade from.
        PlayCurrentState(true, false);
    }

    protected override void OnUnload()
    {
        ReleaseAssets();
        (animController_, lastBaseClipName_) = (null, null);
    }

    protected override void OnDestroy()
    {
        (cullingMode_, speed_, persistTime_) = (AnimatorCullingMode.CullUpdateTransforms, 1, Running);
        // Emptied but not dropped, so that the list can be filled again.
        animStateChangeList_?.Clear();
    }
}
