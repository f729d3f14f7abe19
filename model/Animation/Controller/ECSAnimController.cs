/*
 * Holds the state of one body and its link to the registry, from Rent to Recycle. Play requests
 * end in TryGetTransition, which turns a state into a transition of this body, and the three
 * layers keep what they play now. The registry answers through onEventCallback, which finds the
 * layer by state number and passes the end on to it. Speed and persist time go to the registry
 * through SetPace. ecsUID_ is 0 while no body is attached, and most play methods then do nothing.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using VeltEngine;
using static Orvex.ZGame.AnimatorControllerEventComponent;

namespace Orvex.ZGame;

/// <summary>
/// Turns what a body of the crowd does into what the registry plays: one layer for the whole body, one for the arms over it, one on top
/// of both. The registry tells when states are over.
/// </summary>
public sealed partial class ECSAnimController : IAnimController, IObjPooled
{
    /// <summary>
    /// persistTime_ runs freely below 0 and otherwise gives the second at which states are held.
    /// 999 is no real time: HoldAtPersistTime replaces it with the length of the state.
    /// </summary>
    const float UsualFade = 0.25f, LayerEndFade = 0.2f, Running = -1, AtEnd = 999;

    static readonly ZObjectPool<ECSAnimController> pool_ = new(static () => new ECSAnimController(), 0, 0);

    /// <summary>
    /// The order has to match the numbers of EAnimLayer, which are used as indices.
    /// </summary>
    readonly ECSLayerPlay[] layers_ = [new(EAnimLayer.BaseLayer), new(EAnimLayer.UpperLayer), new(EAnimLayer.AdditiveLayer)];
    readonly List<ZControllerStateCallback> onControllerStateChange_ = [];
    /// <summary>
    /// The order counts, as TryGetTransition takes the first record that fits.
    /// </summary>
    readonly List<AnimOverrideData> animOverrideDatas_ = [];
    /// <summary>
    /// Made once in the constructor, so that renting does not create a new delegate for each body.
    /// </summary>
    readonly Action<int, uint, EventType> onEventCallback_;
    uint ecsUID_;
    ZAnimShortName? animShortName_;
    IAnimConfig?[]? fadeConfig_;
    /// <summary>
    /// Changed through ref locals, so that writes land in this field and not in a copy.
    /// </summary>
    ZControllerState controllerState_;
    EAnimBase defaultStateEnum_ = EAnimBase.EIdle;
    float speed_ = 1, persistTime_ = Running;

    ECSAnimController() => onEventCallback_ = onEventCallback;

    public long ModelUuid { get; set; }
    public float DefaultFade { get; set; } = UsualFade;

    /// <summary>The registry's number of the body; 0 for none.</summary>
    public uint ECSUid => ecsUID_;

    /// <summary>Switched off, it is there for another body.</summary>
    public bool Enabled
    {
        get => ecsUID_ != 0;
        set
        {
            // Setting true does nothing, because only Rent gives a body. Setting false puts the
            // controller back into the pool, so the caller must not use it afterwards.
            if (!value && Enabled)
                Recycle();
        }
    }

    public float Speed
    {
        get => speed_;
        set
        {
            if (Mathf.Approximately(value, speed_))
                return;
            speed_ = value;
            // While a persist time holds the body the pace stays 0; the new speed is used when it
            // is let go.
            SetPace();
        }
    }

    /// <summary>
    /// A speed of 1.5 with a state speed of 2 gives 3; without a valid base state the state counts
    /// as 1.
    /// </summary>
    public float ClipSpeed => speed_ * (Base.State.isValid ? Base.State.speed : 1);
    public bool IsStepping => Base.State.transition.statePtr is { IsCreated: true } state && state.Value.groundSpeed > 0;
    public ZControllerState ControllerState => controllerState_;

    ECSLayerPlay Base => layers_[(int)EAnimLayer.BaseLayer];
    ECSLayerPlay Upper => layers_[(int)EAnimLayer.UpperLayer];
    ECSLayerPlay Additive => layers_[(int)EAnimLayer.AdditiveLayer];

    public static ECSAnimController Rent(uint ecsUID)
    {
        var controller = pool_.Rent();
        controller.ecsUID_ = ecsUID;
        ECSModelResourceManager.SetControllerEventCallback(ecsUID, controller.onEventCallback_);
        return controller;
    }

    public static void Return(ref ECSAnimController? controller) => pool_.Return(ref controller);

    public void Recycle() => pool_.Recycle(this);

    public void OnRent() { }

    /// <summary>
    /// Puts back whatever the next body could inherit. The values repeat those of the field
    /// initialisers, so a new field has to be added here as well.
    /// </summary>
    public void OnRecycle()
    {
        // Needs the old number, so it comes before ecsUID_ is set to 0.
        ECSModelResourceManager.SetControllerEventCallback(ecsUID_, null);
        foreach (var layer in layers_)
            layer.Stop();
        onControllerStateChange_.Clear();
        animOverrideDatas_.Clear();
        overrideBaseTransDict_.Clear();
        missingStates.Clear();
        (ecsUID_, animShortName_, fadeConfig_, controllerState_, defaultStateEnum_) = (0, null, null, default, EAnimBase.EIdle);
        (speed_, persistTime_, ModelUuid, DefaultFade) = (1, Running, 0, UsualFade);
    }

    public void SetAnimShortName(ZAnimShortName? animShortName) => animShortName_ = animShortName;

    public void SetFadeConfig(IAnimConfig?[]? fadeConfig) => fadeConfig_ = fadeConfig;

    /// <summary>
    /// Plays nothing itself. The result says whether the old default was the base state, so the
    /// caller can decide to play the new one.
    /// </summary>
    public bool SetDefaultState(EAnimBase state)
    {
        // Compared before the field is overwritten, or it would be the new default that is asked
        // about.
        var wasDefault = controllerState_.baseStateEnum == defaultStateEnum_;
        defaultStateEnum_ = state;
        return wasDefault;
    }

    public void RegOnStateChanged(ZControllerStateCallback callback)
    {
        // A callback is kept once, however often it is registered, so a single Unreg removes it.
        if (!onControllerStateChange_.Contains(callback))
            onControllerStateChange_.Add(callback);
    }

    public void UnregOnStateChanged(ZControllerStateCallback callback) => onControllerStateChange_.Remove(callback);

    public void ChangeAnimOverrideData(ZList<AnimOverrideData>? list)
    {
        // Null leaves the records as they are, while an empty list removes them.
        if (list == null)
            return;
        animOverrideDatas_.Clear();
        // The entries are copied, so the caller may go on using its list.
        animOverrideDatas_.AddRange(list);
    }

    /// <summary>Other templates came: what is asked for again begins anew.</summary>
    public void MarkForceReplayState()
    {
        // Place lets a state that is asked for again go on only without this mark; the state that
        // Begin puts in its place replaces it.
        foreach (var layer in layers_)
            layer.State.forceReplay = true;
    }

    /// <summary>
    /// Looks at transitions alone, including those from override records; clips set by
    /// ChangeOverrideBaseState do not count.
    /// </summary>
    public bool Has(EAnimBase state) => TryGetTransition(Base, (int)state, out _);

    public void StopAllAnim()
    {
        foreach (var layer in layers_)
        {
            layer.Stop();
            // A fade of 0 cuts the layer off at once, and no report is sent.
            ECSModelResourceManager.StopAnimatorLayer(ecsUID_, (int)layer.Layer, 0);
        }
        // The default is only written down, not played; SetDefaultState returns true afterwards.
        controllerState_ = new() { baseStateEnum = defaultStateEnum_ };
    }

    public void SetPersistTime(float persistTime)
    {
        if (!Enabled || Mathf.Approximately(persistTime, persistTime_))
            return;
        persistTime_ = persistTime;
        SetPace();
        // A negative time lets go: the pace is restored above and the states run on from where
        // they were held.
        if (persistTime < 0)
            return;
        foreach (var layer in layers_)
            if (!layer.IsWaiting && layer.State.isValid)
            {
                // A persist time of 999 on a state of 1.2 seconds holds it at 1.2; a persist time
                // of 0.5 holds it at 0.5.
                HoldAtPersistTime(ref layer.State);
                // Played without a fade, as CalFadeDuration also gives 0 while time is held.
                layer.State.Play(ecsUID_, layer.On, 0);
            }
    }

    /// <summary>All stands still at the persist time.</summary>
    void SetPace() => ECSModelResourceManager.SetAnimatorLayerData(ecsUID_, -1, persistTime_ < 0 ? speed_ : 0, 1);

    /// <summary>The first record that speaks of a state which the body has decides.</summary>
    bool TryGetTransition(ECSLayerPlay layer, int state, out ECSAnimTransition transition)
    {
        transition = default;
        // Records count layers from 1, so layer 0 is type 1. A record whose replacement the body
        // lacks is passed over and the next one is tried; index 0 below is the state itself.
        foreach (var data in animOverrideDatas_)
            if (data.OriginState == state && (int)data.StateType == (int)layer.Layer + 1 && ECSModelResourceManager.TryGetState(ecsUID_, HashOf(layer.Layer, state, (uint)data.OverrideIndex), out var instead))
            {
                transition = new(instead);
                return true;
            }
        if (!ECSModelResourceManager.TryGetState(ecsUID_, HashOf(layer.Layer, state, 0), out var own))
            return false;
        transition = new(own);
        return true;
    }

    /// <summary>
    /// The same number means another state on each layer, so it has to be read as the enum of its
    /// layer.
    /// </summary>
    static uint HashOf(EAnimLayer layer, int state, uint index) => layer switch
    {
        EAnimLayer.BaseLayer => ((EAnimBase)state).ToStateHash(index),
        EAnimLayer.UpperLayer => ((EAnimUpper)state).ToStateHash(index),
        _ => ((EAnimAddi)state).ToStateHash(index),
    };

    /// <summary>An end that comes late is that of a state which something else has replaced.</summary>
    void onEventCallback(int on, uint stateID, EventType happened)
    {
        // What stands still is not over, even at its end.
        if (happened is not (EventType.StateFinished or EventType.StateLoopEnd) || persistTime_ >= 0)
            return;
        // Arms that have the whole body may have got the number that its own state bore before.
        foreach (var layer in (ReadOnlySpan<ECSLayerPlay>)[Upper, Base, Additive])
        {
            // An empty state has the number 0, so without the second test an event with 0 would
            // match a layer that plays nothing.
            if (layer.State.stateID != stateID || stateID == 0)
                continue;
            if (happened == EventType.StateLoopEnd)
                OnLoopEnd(layer);
            else
            {
                // Set even if the last frame is held: Place then begins the same state again
                // instead of letting it go on. A held state does not reach OnEnd, so it stays
                // until something else is asked for.
                layer.IsOver = true;
                if (!layer.State.stayLastFrame)
                    OnEnd(layer);
            }
            return;
        }
    }

    void OnLoopEnd(ECSLayerPlay layer)
    {
        // A loop gives way only if the next step is a state. Before a clip, or with nothing
        // waiting, it goes on and its round is reported.
        if (layer.Sequence.EndsRound)
            OnEnd(layer);
        else
            Report(layer.Layer, true, layer.State);
    }

    /// <summary>
    /// Shared by the registry's events and by clips that have no name, fail to load or are over
    /// when they arrive.
    /// </summary>
    void OnEnd(ECSLayerPlay layer)
    {
        if (layer == Base)
            OnBaseStateEnd();
        else if (layer == Upper)
            OnUpperStateEnd();
        else
            OnAdditiveStateEnd();
    }
}
