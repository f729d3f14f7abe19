using DAraz;
using DAraz.Interface;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.EventSystems;
using Zproto;

namespace Orvex.ZInput;

/// <summary>What the player wants the character to do, read from fixed keys.</summary>
public sealed class PlayerInputController : ZSingleton<PlayerInputController>, ILifecycle, IUpdate
{
    static readonly (KeyCode Key, EInputMask Mask, EEventLocalType Event)[] actions =
    [
        (KeyCode.Space, EInputMask.Jump, EEventLocalType.InputJump),
        (KeyCode.LeftShift, EInputMask.Rush, EEventLocalType.InputDash),
    ];

    /// <summary>These need not be held: pressed again, they end what they began.</summary>
    static readonly (KeyCode Key, EInputMask Mask, EEventLocalType Event, EActorState State)[] switches =
    [
        (KeyCode.F, EInputMask.Flow, EEventLocalType.InputFlow, EActorState.ActorStateFlow),
        (KeyCode.G, EInputMask.Glide, EEventLocalType.InputGlide, EActorState.ActorStateGlide),
    ];

    /// <summary>Where the stick points: to the right and to the front. At most 1 long.</summary>
    public Vector2 InputDir { get; set; }

    public EMoveInputType MoveInputType { get; set; }

    public bool IsAiming { get; set; }

    /// <summary>A stick on the screen is held.</summary>
    public bool IsUseingJoystick { get; set; }

    public bool IsSelfPhoto { get; set; }

    public void Init() { }

    public void UnInit() { }

    public void Update(float deltaTime)
    {
        Look();
        var wasResting = InputDir == Vector2.Zero;
        InputDir = IsIgnored(EInputMask.Move) ? default : new Vector2(Held(KeyCode.D) - Held(KeyCode.A), Held(KeyCode.W) - Held(KeyCode.S)).Normalized;
        MoveInputType = InputDir == Vector2.Zero ? EMoveInputType.None : Input.GetKey(KeyCode.LeftControl) ? EMoveInputType.Walk : EMoveInputType.Run;
        if (wasResting && InputDir != Vector2.Zero)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputMove, InputDir);
        foreach (var (key, mask, action) in actions)
            if (Input.GetKeyUp(key) || Input.GetKeyDown(key) && !IsIgnored(mask))
                ZWorld.Instance.FireWorldEvent(action, Input.GetKeyDown(key));
        foreach (var (key, mask, action, state) in switches)
            if (Input.GetKeyDown(key) && !IsIgnored(mask))
                ZWorld.Instance.FireWorldEvent(action, ZEntityMgr.Instance.PlayerEnt?.StateMachine.CurrentState != state);
    }

    /// <summary>The mouse turns the camera while its right button is held, and the wheel brings it nearer.</summary>
    static void Look()
    {
        var isTurning = Input.GetMouseButton(1) && StageMgr.Instance.CurrentStage is StageWithCamera;
        Cursor.LockState = isTurning ? CursorLock.Locked : CursorLock.None;
        if (isTurning && Input.MouseDelta is var way && way != Vector2.Zero)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputRotation, way);
        if (Input.ScrollDelta.Y != 0 && EventSystem.Current?.IsPointerOver() != true)
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputZoom, Input.ScrollDelta.Y);
    }

    public bool IsPressingJump() => Input.GetKey(KeyCode.Space);

    public bool IsPressingDash() => Input.GetKey(KeyCode.LeftShift);

    static float Held(KeyCode key) => Input.GetKey(key) ? 1 : 0;

    static bool IsIgnored(EInputMask mask) => ZIgnoreMgr.Instance.IsInputIgnore(mask);
}
