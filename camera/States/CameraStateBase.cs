using VeltEngine;
using Orvex.Utility;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>One way of looking at the world: a rig camera, and the templates that move it.</summary>
public abstract partial class CameraStateBase(ECameraState state)
{
    internal const int LivePriority = 10;

    /// <summary>Long enough for every short template to end.</summary>
    const float EndOfTemplates = 10;

    protected const float FarthestTarget = 100;

    readonly List<CameraStateTransition> transitions_ = [];
    bool firstUpdate_;

    public ECameraState State => state;
    public CameraStateMachine Machine { get; private set; } = null!;
    public CameraFsmContext Context => Machine.Context!;

    /// <summary>Null for a state that shows no camera of its own.</summary>
    public CamrigCameraBase? VirtualCamera { get; private set; }

    /// <summary>Moves the picture of this state, where its camera has one.</summary>
    public LookAtOffset? CmCameraOffset_ { get; private set; }

    /// <param name="configs">The templates of this state.</param>
    public void Init(Scenode rigObject, IEnumerable<CameraMovementConfig> configs, CameraStateMachine machine)
    {
        Machine = machine;
        VirtualCamera = rigObject.GetComponent<CamrigCameraBase>();
        CmCameraOffset_ = rigObject.GetComponent<LookAtOffset>();
        InitTransitions();
        Register(configs);
        OnInit(rigObject);
        ProcessTrigger(ECameraTriggerType.Init);
        refreshCamrig();
    }

    public virtual void UnInit() => Unregister();

    protected virtual void InitTransitions() { }
    protected virtual void OnInit(Scenode rigObject) { }
    protected virtual void OnEnter(ECameraState lastState) { }
    protected virtual void OnExit(ECameraState toState) { }
    protected virtual void OnStateUpdate(float deltaTime) { }

    /// <summary>Places the points that the rig camera follows and looks at.</summary>
    protected virtual void FollowAndLookAtUpdate(float deltaTime) { }

    public virtual bool HasOffsetError() => false;
    public virtual void FixOffsetError() { }

    protected void AddTransition(ECameraState toState, Predicate<CameraFsmContext> condition)
    {
        var transition = new CameraStateTransition(this, toState);
        transition.AddConditionCheck(condition);
        transitions_.Add(transition);
    }

    /// <summary>Back to the player as soon as nobody asks for this state any more.</summary>
    protected void ReturnWhenReleased() => AddTransition(ECameraState.Default, context => !context.ToStateBit[(int)State]);

    /// <summary>The first that may be taken.</summary>
    public CameraStateTransition? CheckTransition()
    {
        foreach (var transition in transitions_)
            if (transition.ConditionMeets())
                return transition;
        return null;
    }

    public bool IsFreeLook() => VirtualCamera is CamrigFreeLook;

    public virtual void SetFollowAndLookAt(Transform? lookAt, Transform? follow)
    {
        if (VirtualCamera is { } camera)
            (camera.LookAt, camera.Follow) = (lookAt, follow);
    }

    public void ResetLookAtAndFollow() => SetFollowAndLookAt(null, null);

    public void Enter(ECameraState fromState)
    {
        ZWorld.Instance.FireWorldEvent(EEventLocalType.CameraStateChange, (int)fromState, (int)state);
        Show(true);
        firstUpdate_ = true;
        OnEnter(fromState);
    }

    internal void Show(bool isCurrent)
    {
        if (VirtualCamera is not { } camera)
            return;
        (camera.m_Priority, camera.Enabled) = (isCurrent ? LivePriority : 0, true);
        camera.Scenode.SetActive(isCurrent);
    }

    public void Exit(ECameraState toState)
    {
        ZWorld.Instance.FireWorldEvent(EEventLocalType.BeforeCameraStateExit, (int)state, (int)toState);
        ProcessTrigger(ECameraTriggerType.CameraStateExit);
        if (Context.GetContextMemberUse(EContextMember.StateOutTime))
            Machine.SetBlendTime(Context.GetContextMember(EContextMember.StateOutTime));
        Show(false);
        if (toState != state)
        {
            Machine.CheckTemplateChange(state, false);
            if (IsShortTemplateRunning)
            {
                Update(EndOfTemplates);
                LateUpdate(EndOfTemplates);
            }
            RemoveAllTemplates();
        }
        OnExit(toState);
        // Those that go on after a return to the same state still want their settings of the rig.
        foreach (var template in runtimeTemplateDict_.Values)
            AddRecenter(template.Config);
        Context.OnExit();
        Context.StateDuratime[(int)state] = 0;
    }

    public virtual void Update(float deltaTime)
    {
        UpdateTemplates(deltaTime);
        refreshCamrig();
        if (firstUpdate_)
            OnFirstUpdate();
        firstUpdate_ = false;
        OnStateUpdate(deltaTime);
        removeInvalidTemplate();
    }

    public virtual void LateUpdate(float deltaTime)
    {
        if (Context.StateData is { } data && data.IsBindingWanted && !(data.BindForExpression is { IsUse: true, PrimitiveValue: true }) && VirtualCamera is { } camera)
        {
            Follow(camera.LookAt, ref Context.LookAtTransform);
            Follow(camera.Follow, ref Context.FollowTransform);
        }
        FollowAndLookAtUpdate(deltaTime);

        static void Follow(Transform? point, ref BoneTransformBinder bone)
        {
            // Read first: this finds the bone again after the body was loaded anew.
            var at = bone.Value;
            if (point is { } && bone.IsBound)
                ZMathExtension.SafeSetPositionAndRotation(point, at.pos, at.rot);
        }
    }

    /// <summary>Keeps the point looked at near the one followed.</summary>
    protected virtual void correctFocusPos()
    {
        var range = Context.GetContextMember(EContextMember.CurFocusRange);
        range = MathF.Abs(range - FOCUS_RANGE) > LERP_FINSH_VALUE ? range + (FOCUS_RANGE - range) * EaseShare : FOCUS_RANGE;
        Context.SetContextMember(EContextMember.CurFocusRange, range);
        if (VirtualCamera is not { Follow: { } follow, LookAt: { } lookAt })
            return;
        var away = lookAt.Position - follow.Position;
        if (away.SquaredLength > range * range)
            ZMathExtension.SafeSetPosition(lookAt, follow.Position + away.Normalized * range);
    }

    /// <summary>The share of a distance that goes in this frame; the same way at every frame rate.</summary>
    protected static float EaseShare => 1 - MathF.Exp(-3 * Time.DeltaTime);

    protected static Vector3 Fade(Vector3 offset) => offset.SquaredLength < 1e-6f ? default : offset * (1 - EaseShare);

    void OnFirstUpdate()
    {
        if (Context.StateData is not { } data)
            return;
        if (VirtualCamera is { } camera)
            ZMathExtension.SafeSetPositionAndRotation(camera.Transform, data.CameraPos, data.CameraRot);
        if (data.StateInTime.IsUse)
            Machine.SetBlendTime(data.StateInTime.Value);
        // A duration that an ended template left behind counts no more.
        if (data.StateDuration is { IsUse: true, Count: > 0 })
            Context.StateDuratime[(int)state] = (data.StateInTime.IsUse ? data.StateInTime.Value : 0) + data.StateDuration.Value;
    }
}
