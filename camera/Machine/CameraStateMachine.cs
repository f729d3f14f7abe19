/*
 * Keeps one object per camera state and lets one at a time, Current, decide the picture. Init must
 * come before the frame methods, since it creates Context and ties the states to their rigs;
 * Uninit takes this back. In a frame, Update raises Tick, follows transitions, carries out queued
 * template changes and updates the current state; LateUpdate then handles the blend and drives
 * Brain. Change swaps states by leaving the old one before it enters the new. Context carries what
 * these steps share: bits that ask for a state, and lists of templates to switch, recenter or
 * stop.
 */
using DAraz;
using VeltEngine;
using Orvex.Core;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Runs the camera: one state at a time decides what is seen, and events of the player and the world start its templates.</summary>
public sealed partial class CameraStateMachine
{
    const int MostTransitions = 7;

    /// <summary>
    /// Indexed by the number of the state. Numbers for which the constructor adds no object stay
    /// null, so loops and lookups must expect gaps.
    /// </summary>
    readonly CameraStateBase?[] stateArr_ = new CameraStateBase?[(int)ECameraState.Max];
    Transform? lastFollow_;

    public CameraStateMachine() => Add(new CameraStateVoid(), new CameraStateDefault(), new CameraStateDialog(), new CameraStateHome(), new CameraStatePosition(),
        new CameraStateMiscSystem(), new CameraStateSkill(), new CameraStateUnrealScene(), new CameraStateModelTalk(),
        new CameraStateSelfPhoto(), new CameraStateVR(), new CameraStateGlide(), new CameraStateGlidePhoto(),
        new CameraStateThreeRD(ECameraState.Cooking), new CameraStateThreeRD(ECameraState.Fishing), new CameraStateThreeRD(ECameraState.ThreeRD));

    /// <summary>Null outside Init and Uninit.</summary>
    public CameraFsmContext? Context { get; private set; }

    public ECameraState CurrentState { get; private set; } = ECameraState.Void;
    /// <summary>
    /// The ! rests on CurrentState naming a state that was added: Change asks Knows before it
    /// assigns CurrentState, and Uninit goes back to Void.
    /// </summary>
    public CameraStateBase Current => stateArr_[(int)CurrentState]!;
    public CamrigBrain? Brain { get; private set; }
    public CamrigTargetGroup? CmTargetGroup { get; private set; }
    public Transform? TargetCmLookAt { get; private set; }
    /// <summary>
    /// Taken from the Default state, whichever state is current, and null when its camera is of
    /// another type; CurrentFreeLook follows the current state instead.
    /// </summary>
    public CamrigFreeLook? CmFreeLook => GetStateInstance(ECameraState.Default)?.VirtualCamera as CamrigFreeLook;
    public CamrigVirtualCamera? CmSelfPhoto => GetStateInstance(ECameraState.SelfPhoto)?.VirtualCamera as CamrigVirtualCamera;
    public CamrigVirtualCamera? CmVR => GetStateInstance(ECameraState.VR)?.VirtualCamera as CamrigVirtualCamera;

    /// <summary>What shows the current state.</summary>
    public CamrigCameraBase? CurrentCamrig => Current.VirtualCamera;

    public CamrigFreeLook? CurrentFreeLook => CurrentCamrig as CamrigFreeLook;

    /// <summary>Null for a number that is no state, and for states that the camera cannot take.</summary>
    public CameraStateBase? GetStateInstance(ECameraState state) => (uint)state < (uint)stateArr_.Length ? stateArr_[(int)state] : null;

    void Add(params ReadOnlySpan<CameraStateBase> states)
    {
        // A second object with the same State would silently replace the first. CameraStateThreeRD
        // is told its state, so three objects of that class fill three places.
        foreach (var state in states)
            stateArr_[(int)state.State] = state;
    }

    /// <param name="configs">The templates, indexed by state.</param>
    public void Init(CameraManager manager, IReadOnlyList<CameraMovementConfigState> configs)
    {
        Context = new(this);
        // Reads the Context property at each call, not a copy taken now. A CacheValue item is
        // looked up by its own Value, every other item by its member.
        Calculator.Context = item => item.ContextMember == EContextMember.CacheValue ? Context.GetCacheValue(item.Value) : Context.GetContextMember(item.ContextMember);
        // Built anew at each Init, so the Add below can't pile up entries when the camera is
        // started again.
        PersistTriggerType = [ECameraTriggerType.LateTick, ECameraTriggerType.EarlyTick, ECameraTriggerType.UpdateRot, ECameraTriggerType.Tick];
        if (!GameContext.IsPlayInPCMode)
            PersistTriggerType.Add(ECameraTriggerType.UpdateZoom);
        Brain = manager.Brain;
        CmTargetGroup = Find("TargetGroup").GetComponent<CamrigTargetGroup>();
        TargetCmLookAt = Find("LookAt").Transform;
        // A state beyond the end of configs, or with a null entry there, starts with an empty list
        // of templates. Its rig, however, must exist, or Find throws.
        foreach (var state in stateArr_)
            state?.Init(Find(RigOf(state.State)), configs.ElementAtOrDefault((int)state.State)?.ConfigList ?? [], this);
        foreach (var state in stateArr_)
            state?.Show(false);
        // Comes last, when Context, Brain and the states are ready for what an event may ask of
        // them; Uninit stops listening first for the same reason.
        Listen(true);

        Scenode Find(string path) => manager.Root!.Find("CM/" + path)?.Scenode ?? throw new InvalidDataException($"{CAMERA_TMPLET} has no CM/{path}");
    }

    /// <summary>
    /// Path of the rig below "CM/". The last arm uses the name of the enum member, so VR is sought
    /// at "CM/CM VR", and renaming such a member also changes the path that the prefab must have.
    /// </summary>
    internal static string RigOf(ECameraState state) => state switch
    {
        ECameraState.Default => "Default/CM FreeLook",
        ECameraState.SelfPhoto => "SelfPhoto/CM SelfPhoto",
        ECameraState._reserve5 => "Glide/CM Glide",
        ECameraState.GlidePhoto => "Glide/CM GlidePhoto",
        ECameraState.Cooking => "Cooking/Cooking",
        ECameraState.Fishing => "Fishing/Fishing",
        ECameraState.ThreeRD => "ThreeRD/CM ThreeRD",
        ECameraState.Skill => "SkillRoot/CM Skill",
        ECameraState.Dialog => "Dialog/CM Dialog",
        ECameraState.Home => "Home/CM Home",
        _ => "CM " + state,
    };

    public void Uninit()
    {
        Listen(false);
        // Needs Context, which the assignment at the end of this method drops.
        Context?.RestoreBlend();
        foreach (var state in stateArr_)
            state?.UnInit();
        // The delegate holds on to this machine and reads its Context, which is about to become
        // null.
        Calculator.Context = null;
        (Context, Brain, CmTargetGroup, TargetCmLookAt, lastFollow_, CurrentState) = (null, null, null, null, null, ECameraState.Void);
    }

    public void Update(float deltaTime)
    {
        var context = Context!;
        context.Update(deltaTime);
        context.Raise(ECameraTriggerType.Tick);
        // CheckTransition is asked again after each change, so a chain such as A to B to C is
        // finished within one frame. Seven transitions may be taken; when an eighth is offered it
        // is logged and not taken, which keeps a circle of states from hanging the game.
        for (var taken = 0; Current.CheckTransition() is { } transition; taken++)
        {
            if (taken == MostTransitions)
            {
                ZDebug.LogError("There has transited the camera state machine 8 times more! Check if it enters an infinite loop!");
                break;
            }
            transition.Transit();
        }
        // The invoked state was not reached by the transitions above, so its request is withdrawn
        // and doesn't linger into later frames.
        if (context.InvokeState != ECameraState.None && context.InvokeState != CurrentState)
            context.ToStateBit[(int)context.InvokeState] = false;
        // Follows the transitions, so the templates go to the state that this frame ends up in,
        // before that state is updated.
        CheckTemplateChange(CurrentState, true);
        Current.Update(deltaTime);
        context.FrameClear();
    }

    public void LateUpdate(float deltaTime)
    {
        Current.LateUpdate(deltaTime);
        Context!.ProcessBlend(CurrentState);
        Context.LastFrameClear();
        // Brain is driven by hand, after the state and the blend have had their say, so that it
        // works with the values of this frame.
        Brain!.ManualUpdate();
        healthCheck();
    }

    /// <summary>Shows a great skill at once.</summary>
    public void StartBigSkillCamera(long skillEffectId)
    {
        // Must be set before ForceToTransit, which runs Exit and Enter of the states before it
        // returns.
        Context!.SkillEffectId = skillEffectId;
        Context.ToStateBit[(int)ECameraState.Skill] = true;
        ForceToTransit(ECameraState.Skill);
    }

    public void ForceToTransit(ECameraState targetState) => Change(targetState, null);

    /// <summary>Whether there is such a state; tells of one that there isn't.</summary>
    internal bool Knows(ECameraState state)
    {
        if (GetStateInstance(state) != null)
            return true;
        // Add returns false for a state already noted, so a request repeated each frame is logged
        // once. Uninit doesn't empty the set.
        if (unknown.Add(state))
            ZDebug.LogError("There is no camera state {0}", state.ToString());
        return false;
    }

    readonly HashSet<ECameraState> unknown = [];

    /// <param name="between">Runs after the old state was left.</param>
    internal void Change(ECameraState targetState, Action<CameraFsmContext>? between)
    {
        var from = Current;
        if (!Knows(targetState))
        {
            // Withdraws the request for a state that doesn't exist. The range check keeps a stray
            // number from being used as an index into ToStateBit.
            if ((uint)targetState < (uint)ECameraState.Max)
                Context!.ToStateBit[(int)targetState] = false;
            return;
        }
        // Exit still sees the old CurrentState, and so does the between callback; only Enter sees
        // the new one. Asking for the current state is not filtered out: it is left and entered
        // again.
        from.Exit(targetState);
        Context!.LastVirtualCamera = from.VirtualCamera;
        between?.Invoke(Context);
        CurrentState = targetState;
        Current.Enter(from.State);
    }

    /// <summary>Carries out what was asked of the templates of a state.</summary>
    public void CheckTemplateChange(ECameraState state, bool canSwitchOtherState)
    {
        var context = Context!;
        if (context.StopIdList.Count + context.IDList.Count + context.SwitchList.Count > 0)
            CarryOut(context, state, canSwitchOtherState);
    }

    void CarryOut(CameraFsmContext context, ECameraState state, bool canSwitchOtherState)
    {
        // Stops run before starts, so an id in both lists ends up started. The loops count by
        // index and read Count each time, so entries added meanwhile are handled too, where a
        // foreach would throw.
        for (var i = 0; i < context.StopIdList.Count; i++)
            if (context.StopIdList[i].State == state)
                Current.StopRecenterById(context.StopIdList[i].Id);
        for (var i = 0; i < context.IDList.Count; i++)
            if (context.IDList[i].State == state)
                Current.ExecuteRecenterById(context.IDList[i].Id, false);
        for (var i = 0; i < context.SwitchList.Count; i++)
            if (canSwitchOtherState || context.SwitchList[i].State == state)
                SwitchCameraTemplate(context.SwitchList[i].Open, context.SwitchList[i].Id, context.SwitchList[i].State);
        // The filters mirror the loops above: recenterings of other states stay queued, while
        // canSwitchOtherState empties the whole SwitchList because each entry was carried out.
        context.StopIdList.RemoveAll(entry => entry.State == state);
        context.IDList.RemoveAll(entry => entry.State == state);
        context.SwitchList.RemoveAll(entry => canSwitchOtherState || entry.State == state);
    }

    /// <param name="state">None for the current one.</param>
    public void SwitchCameraTemplate(bool open, int id, ECameraState state) =>
        (state == ECameraState.None ? Current : GetStateInstance(state))?.SwitchCameraTemplate(open, id);

    public void ExecuteRecenterById(int id, bool refresh) => Current.ExecuteRecenterById(id, refresh);

    public void StopRecenterById(int id) => Current.StopRecenterById(id);

    public void SetBlendTime(float seconds) => Brain!.m_DefaultBlend.m_Time = seconds;

    public void SetLookAtAndFollow(ECameraState state, Transform? lookAt, Transform? follow) => GetStateInstance(state)?.SetFollowAndLookAt(lookAt, follow);

    /// <summary>Paused, the camera of the walking player stays where it is and goes on looking.</summary>
    public void PauseCameraFollow(bool pause)
    {
        if (CmFreeLook is not { } look)
            return;
        // A stored target means paused. A second pause therefore can't overwrite it with the null
        // set by the first, and resuming without a pause changes nothing.
        if (pause && lastFollow_ is null)
            (lastFollow_, look.Follow) = (look.Follow, null);
        else if (!pause && lastFollow_ is not null)
            (look.Follow, lastFollow_) = (lastFollow_, null);
    }

    public void SetCmFreeLook(ECmFreeLookType type, float value)
    {
        if (CmFreeLook is not { } look)
            return;
        if (type == ECmFreeLookType.Fov)
            look.m_Lens.FieldOfView = value;
        else if (type == ECmFreeLookType.Dutch)
        {
            look.m_Lens.Dutch = value;
            // The shader gets the opposite angle: a Dutch of 10 is passed on as -10.
            Shader.SetGlobalFloat(CameraDutch, -value);
        }
    }

    /// <summary>
    /// Yields 0 without a free look camera as well as for a type not listed, so 0 alone doesn't
    /// prove that there is an angle of 0.
    /// </summary>
    public float GetCmFreeLook(ECmFreeLookType type) => CmFreeLook is not { } look ? 0
        : type switch { ECmFreeLookType.Fov => look.m_Lens.FieldOfView, ECmFreeLookType.Dutch => look.m_Lens.Dutch, _ => 0 };
}
