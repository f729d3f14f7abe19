/*
 * Keeps the fields that all of the controller's work shares, and sets them up, freezes them and
 * resets them. Awake finds or adds the AnimPlayer, builds the state cache on its graph and hooks
 * each layer's end callbacks, so it has to run before anything plays. The play methods then work
 * on layers_, controllerState_ and persistTime_, and the player shows the result. OnDisable resets
 * the fields and empties player and cache, so that the next use of a pooled body does not meet the
 * last one's callbacks or states.
 */
using Orvex.ZAnim;
using VeltEngine;
using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>
/// Turns what a body does into what its animator plays: one layer for the whole body, one for the arms over it, one on top of both.
/// Steps keep pace with the ground.
/// </summary>
public partial class ZAnimController : VeltBehaviour, IAnimController
{
    /// <summary>
    /// persistTime_ is either Running, or a time of 0 or more at which all stands still.
    /// HoldAtPersistTime turns AtEnd into the state's own length: one of length 2 is held at 2, not
    /// at 999.
    /// </summary>
    const float UsualFade = 0.25f, LayerEndFade = 0.2f, Running = -1, AtEnd = 999;

    [SerializeField] BodyMask? baseMask_ = null, upperMask_ = null, additiveMask_ = null;
    [SerializeField] List<BodyMask> replaceableMask_ = [];

    /// <summary>
    /// The order must match the numbers of EAnimLayer, because Base, Upper and Additive index the
    /// array by them.
    /// </summary>
    readonly AnimLayerPlay[] layers_ = [new(EAnimLayer.BaseLayer), new(EAnimLayer.UpperLayer), new(EAnimLayer.AdditiveLayer)];
    readonly List<ZControllerStateCallback> onControllerStateChange_ = [];
    AnimPlayer player = null!;
    ZAnimStateCache stateCache_ = null!;
    ZAnimShortName? animShortName_;
    IAnimConfig?[]? fadeConfig_;
    ZControllerState controllerState_;
    EAnimBase defaultStateEnum_ = EAnimBase.EIdle;
    bool upperStateStayLastFrame_;
    float speed_ = 1, persistTime_ = Running;

    public long ModelUuid { get; set; }
    public float DefaultFade { get; set; } = UsualFade;

    public float Speed
    {
        get => speed_;
        set
        {
            // speed_ keeps what the caller set, and the player gets it times speedRate_: 0.5 at a
            // rate of 1.2 plays at 0.6. The getter leaves the rate out.
            speed_ = value;
            player.Speed = speedRate_ * value;
        }
    }

    public ZControllerState ControllerState => controllerState_;
    public AnimPlayer AnimPlayer => player;
    public AnimatorCullingMode CullingMode { get => player.Animator.CullingMode; set => player.Animator.CullingMode = value; }

    /// <summary>Nothing moves on.</summary>
    public bool PauseGraph { get => player.IsPaused; set => player.IsPaused = value; }

    AnimLayerPlay Base => layers_[(int)EAnimLayer.BaseLayer];
    AnimLayerPlay Upper => layers_[(int)EAnimLayer.UpperLayer];
    AnimLayerPlay Additive => layers_[(int)EAnimLayer.AdditiveLayer];

    public void SetAnimShortName(ZAnimShortName? animShortName) => animShortName_ = animShortName;

    public void SetFadeConfig(IAnimConfig?[]? fadeConfig) => fadeConfig_ = fadeConfig;

    public bool SetDefaultState(EAnimBase state)
    {
        // Compared before the change, so the result tells whether the body was in the former
        // default; nothing is played here.
        var wasDefault = controllerState_.baseStateEnum == defaultStateEnum_;
        defaultStateEnum_ = state;
        return wasDefault;
    }

    public void RegOnStateChanged(ZControllerStateCallback callback)
    {
        if (!onControllerStateChange_.Contains(callback))
            onControllerStateChange_.Add(callback);
    }

    public void UnregOnStateChanged(ZControllerStateCallback callback) => onControllerStateChange_.Remove(callback);

    public bool TryGetLayerState(int layer, out PlayState? state)
    {
        state = Enabled ? player[layer].Current : null;
        return state != null;
    }

    /// <summary>After the skeleton changed.</summary>
    public void OnRebind()
    {
        if (!Enabled)
            return;
        player.Animator.Rebind();
        player.Evaluate();
    }

    /// <summary>The body goes back to how it is without clips.</summary>
    public void StopAllAnim()
    {
        if (!Enabled)
            return;
        foreach (var layer in layers_)
            layer.Stop();
        // Names the default state without starting it.
        controllerState_ = new() { baseStateEnum = defaultStateEnum_ };
        player.Stop();
    }

    /// <summary>All stands still at a time, and later plays begin there.</summary>
    public void SetPersistTime(float persistTime)
    {
        if (!Enabled || Mathf.Approximately(persistTime, persistTime_))
            return;
        persistTime_ = persistTime;
        PauseGraph = !Mathf.Approximately(persistTime, Running);
        if (persistTime < 0)
            return;
        foreach (var layer in layers_)
            if (layer is { IsWaiting: false, State: { } state })
                HoldAtPersistTime(state);
        // A paused graph does not move by itself, so the new times are applied here.
        player.Evaluate();
    }

    protected override void Awake()
    {
        player = GetComponent<AnimPlayer>() ?? Scenode.AddComponent<AnimPlayer>();
        stateCache_ = new(player.Graph.Root, Forget);
        (Base.OnEnd, Base.OnLoopEnd) = (OnBaseStateEnd, () => OnLoopEnd(Base));
        (Upper.OnEnd, Upper.OnLoopEnd) = (OnUpperStateEnd, () => OnLoopEnd(Upper));
        (Additive.OnEnd, Additive.OnLoopEnd) = (OnAdditiveStateEnd, () => OnLoopEnd(Additive));
        foreach (var layer in layers_)
            player[(int)layer.Layer].Mask = MaskOf(layer.Layer);
        player[(int)EAnimLayer.AdditiveLayer].IsAdditive = true;
    }

    protected override void OnEnable()
    {
        player.Enabled = true;
        BeginPace();
    }

    /// <summary>Bodies are pooled: the next one begins anew.</summary>
    protected override void OnDisable()
    {
        foreach (var layer in layers_)
            layer.Reset();
        onControllerStateChange_.Clear();
        animOverrideDatas_.Clear();
        overrideBaseTransDict_.Clear();
        missingStates.Clear();
        (animShortName_, fadeConfig_, controllerState_, defaultStateEnum_) = (null, null, default, EAnimBase.EIdle);
        (speed_, speedRate_, persistTime_, ModelUuid, DefaultFade) = (1, 1, Running, 0, UsualFade);
        (upperStateStayLastFrame_, updateFrameCount_, diffFrameCount_, updateDeltaTime_) = (false, 0, 0, 0);
        player.Stop();
        // Each state given up here comes back through Forget, which takes it off a layer that
        // still holds it.
        stateCache_.Clear();
        // speed_ and speedRate_ were reset as fields, past the Speed setter, so the player has to
        // be told.
        player.Speed = 1;
        player.IsPaused = false;
        player.Enabled = false;
    }

    BodyMask? MaskOf(EAnimLayer layer) => layer switch { EAnimLayer.BaseLayer => baseMask_, EAnimLayer.UpperLayer => upperMask_, _ => additiveMask_ };

    void SetLayer(EAnimLayer layer, int maskIndex = -1, float layerWeight = 1)
    {
        var on = player[(int)layer];
        on.TargetWeight = layerWeight;
        // With two replaceable masks, 1 picks the second, 2 is logged and falls back to the
        // layer's own mask, and the default -1 falls back without a message.
        if (maskIndex >= replaceableMask_.Count)
            DAraz.ZDebug.LogError("maskIndex out of range, maskIndex={0}, replaceableMask_.Count={1}, name={2}", maskIndex, replaceableMask_.Count, $"{Name} {this.GetModelInfo()}");
        on.Mask = (uint)maskIndex < (uint)replaceableMask_.Count ? replaceableMask_[maskIndex] : MaskOf(layer);
    }

    /// <summary>The cache has given a state to another body, so its end no longer concerns this one.</summary>
    void Forget(PlayState state)
    {
        // Left on the layer, the state could have its OnEnd cleared by this body's end handlers
        // while another body plays it.
        foreach (var layer in layers_)
            if (ReferenceEquals(layer.State, state))
                layer.State = null;
    }
}
