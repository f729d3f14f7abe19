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

    readonly CameraStateBase?[] stateArr_ = new CameraStateBase?[(int)ECameraState.Max];

    public CameraStateMachine() => Add(new CameraStateVoid(), new CameraStateDefault());

    /// <summary>Null outside Init and Uninit.</summary>
    public CameraFsmContext? Context { get; private set; }

    public ECameraState CurrentState { get; private set; } = ECameraState.Void;
    public CameraStateBase Current => stateArr_[(int)CurrentState]!;
    public CamrigBrain? Brain { get; private set; }
    public CamrigTargetGroup? CmTargetGroup { get; private set; }
    public Transform? TargetCmLookAt { get; private set; }
    public CamrigFreeLook? CmFreeLook => GetStateInstance(ECameraState.Default)?.VirtualCamera as CamrigFreeLook;

    /// <summary>What shows the current state.</summary>
    public CamrigCameraBase? CurrentCamrig => Current.VirtualCamera;

    public CameraStateBase? GetStateInstance(ECameraState state) => stateArr_[(int)state];

    void Add(params ReadOnlySpan<CameraStateBase> states)
    {
        foreach (var state in states)
            stateArr_[(int)state.State] = state;
    }

    /// <param name="configs">The templates, indexed by state.</param>
    public void Init(CameraManager manager, IReadOnlyList<CameraMovementConfigState> configs)
    {
        Context = new(this);
        Calculator.Context = item => item.ContextMember == EContextMember.CacheValue ? Context.GetCacheValue(item.Value) : Context.GetContextMember(item.ContextMember);
        PersistTriggerType = [ECameraTriggerType.LateTick, ECameraTriggerType.EarlyTick, ECameraTriggerType.UpdateRot, ECameraTriggerType.Tick];
        if (!GameContext.IsPlayInPCMode)
            PersistTriggerType.Add(ECameraTriggerType.UpdateZoom);
        Brain = manager.Brain;
        CmTargetGroup = Find("TargetGroup").GetComponent<CamrigTargetGroup>();
        TargetCmLookAt = Find("LookAt").Transform;
        foreach (var state in stateArr_)
            state?.Init(Find(RigOf(state.State)), configs.ElementAtOrDefault((int)state.State)?.ConfigList ?? [], this);
        foreach (var state in stateArr_)
            if (state?.VirtualCamera is { } camera)
            {
                camera.m_Priority = 0;
                camera.Scenode.SetActive(false);
            }
        Listen(true);

        Scenode Find(string path) => manager.Root!.Find("CM/" + path)?.Scenode ?? throw new InvalidDataException($"{CAMERA_TMPLET} has no CM/{path}");
    }

    static string RigOf(ECameraState state) => state switch
    {
        ECameraState.Default => "Default/CM FreeLook",
        ECameraState.SelfPhoto => "SelfPhoto/CM SelfPhoto",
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
        foreach (var state in stateArr_)
            state?.UnInit();
        Calculator.Context = null;
        (Context, Brain, CmTargetGroup, TargetCmLookAt, CurrentState) = (null, null, null, null, ECameraState.Void);
    }

    public void Update(float deltaTime)
    {
        var context = Context!;
        context.Update(deltaTime);
        context.Raise(ECameraTriggerType.Tick);
        for (var taken = 0; Current.CheckTransition() is { } transition; taken++)
        {
            if (taken == MostTransitions)
            {
                ZDebug.LogError("There has transited the camera state machine 8 times more! Check if it enters an infinite loop!");
                break;
            }
            transition.Transit();
        }
        if (context.InvokeState != ECameraState.None && context.InvokeState != CurrentState)
            context.ToStateBit[(int)context.InvokeState] = false;
        CheckTemplateChange(CurrentState, true);
        Current.Update(deltaTime);
        context.FrameClear();
    }

    public void LateUpdate(float deltaTime)
    {
        Current.LateUpdate(deltaTime);
        Context!.LastFrameClear();
        Brain!.ManualUpdate();
        healthCheck();
    }

    public void ForceToTransit(ECameraState targetState) => Change(targetState, null);

    /// <param name="between">Runs after the old state was left.</param>
    internal void Change(ECameraState targetState, Action<CameraFsmContext>? between)
    {
        var from = Current;
        if (GetStateInstance(targetState) is not { } to)
        {
            ZDebug.LogError("There is no camera state {0}", targetState.ToString());
            Context!.ToStateBit[(int)targetState] = false;
            return;
        }
        from.Exit(targetState);
        Context!.LastVirtualCamera = from.VirtualCamera;
        between?.Invoke(Context);
        CurrentState = targetState;
        to.Enter(from.State);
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
        for (var i = 0; i < context.StopIdList.Count; i++)
            if (context.StopIdList[i].State == state)
                Current.StopRecenterById(context.StopIdList[i].Id);
        for (var i = 0; i < context.IDList.Count; i++)
            if (context.IDList[i].State == state)
                Current.ExecuteRecenterById(context.IDList[i].Id, false);
        for (var i = 0; i < context.SwitchList.Count; i++)
            if (canSwitchOtherState || context.SwitchList[i].State == state)
                SwitchCameraTemplate(context.SwitchList[i].Open, context.SwitchList[i].Id, context.SwitchList[i].State);
        context.StopIdList.RemoveAll(entry => entry.State == state);
        context.IDList.RemoveAll(entry => entry.State == state);
        context.SwitchList.RemoveAll(entry => canSwitchOtherState || entry.State == state);
    }

    /// <param name="state">None for the current one.</param>
    public void SwitchCameraTemplate(bool open, int id, ECameraState state) =>
        (state == ECameraState.None ? Current : GetStateInstance(state))?.SwitchCameraTemplate(open, id);

    public void SetBlendTime(float seconds) => Brain!.m_DefaultBlend.m_Time = seconds;
}
