/*
 * Steers the character and keeps what is pressed. Steer reads the stick in each Update, sets
 * walking or running and passes the direction to Move, which remembers it and fires an event when
 * it changes. Others read InputDir and MoveInputType, where masks and blocked sides are applied at
 * the time of asking, so the fields keep the plain wish. Presses of jump and rush can be refused,
 * their releases can't, and ResetInput relies on that.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame;
using Tiderun;

namespace Orvex.ZInput;

partial class PlayerInputController
{
    /// <summary>Who pushes a stick less than this walks.</summary>
    const float FullSpeed = 0.3f;

    /// <summary>Sine of 45 degrees: how far to one side a direction counts as that side.</summary>
    const float OneSide = 0.70710677f;

    Vector2 inputDir_;
    EMoveInputType isWalking_;
    bool jumpIsPressed, rushIsPressed;

    public Vector2 InputDir
    {
        get
        {
            // While the character runs by itself the stick doesn't count and the direction is
            // straight ahead, or zero if Move is ignored.
            var direction = ZEntityMgr.Instance.PlayerEnt?.IsAutoRun() != true ? inputDir_ : IsIgnored(EInputMask.Move) ? default : new(0, 1);
            return IsBlocked(direction) ? default : direction;
        }
    }

    public EMoveInputType MoveInputType
    {
        // A mask on one way of moving forces the other: with Walk ignored the answer is Run even
        // if isWalking_ says Walk. The field itself stays, so the wish returns with the end of the
        // mask.
        get => (IsIgnored(EInputMask.Walk), IsIgnored(EInputMask.Run)) switch
        {
            (false, false) => isWalking_,
            (true, true) => EMoveInputType.None,
            (true, _) => EMoveInputType.Run,
            _ => EMoveInputType.Walk,
        };
        set => isWalking_ = value;
    }

    /// <summary>For scripts: no key aims, skills do.</summary>
    public bool IsAiming => false;

    /// <summary>A stick on the screen is held, and steers the character.</summary>
    public bool IsUseingJoystick { get => field && ZInputMapModeMgr.Instance.InputMode == EInputMode.Player; set; }

    public bool IsSelfPhoto { get; set; }

    /// <summary>Scripts may move the character for a frame.</summary>
    public void Move(Vector2 dir)
    {
        if (IsIgnored(EInputMask.Move))
        {
            // Forgotten without an event. A stick still held when the mask ends then counts as a
            // change and is sent again.
            inputDir_ = default;
            return;
        }
        // Compares with the stored direction of length 1, so a stick held steady, which Steer
        // normalizes, fires no event and doesn't end the automatic run below. The bound means a
        // distance of 0.00001.
        if ((inputDir_ - dir).SquaredLength < 1e-10f)
            return;
        ZEntityMgr.Instance.PlayerEnt?.SetAutoRun(false);
        // None can stand here only when someone has set it through MoveInputType; Steer writes
        // Walk or Run before it calls.
        if (isWalking_ == EMoveInputType.None)
            isWalking_ = EMoveInputType.Run;
        inputDir_ = dir.Normalized;
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputMove, dir);
    }

    // What was pressed can always be let go.
    public void Jump(bool isPressed)
    {
        if (isPressed && IsIgnored(EInputMask.Jump))
            return;
        jumpIsPressed = isPressed;
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputJump, isPressed);
        EndInteractionAction();
    }

    public void Rush(bool isPressed)
    {
        if (isPressed && IsIgnored(EInputMask.Rush))
            return;
        rushIsPressed = isPressed;
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputDash, isPressed);
        EndInteractionAction();
    }

    public void SwimSprint(bool isPressed)
    {
        if (!isPressed || !IsIgnored(EInputMask.Rush))
            ZWorld.Instance.FireWorldEvent(EEventLocalType.InputSwimSprint, isPressed);
    }

    /// <summary>Lets go of what the character holds on to.</summary>
    public void Drop() => ZWorld.Instance.FireWorldEvent(EEventLocalType.InputDrop);

    /// <summary>
    /// True also for a key that is held though its press was ignored, since IsHeld asks the action
    /// and not the mask.
    /// </summary>
    public bool IsPressingJump() => jumpIsPressed || IsHeld(InputActionIds.Jump);

    public bool IsPressingDash() => rushIsPressed || IsHeld(InputActionIds.Dash);

    public void EndInteractionAction() => GlobalBroker.GetPublisher<EndInteractionActionEvent>().Publish(default);

    static bool IsHeld(int action) => ZInputManager.Instance.InputActionService.GetAction(action)?.GetButton() == true;

    static bool IsFlyingAsGod => ZWorld.Instance.GodMode > EGodMode.EGod;

    /// <summary>
    /// The sides are up, right, down and left. A direction is dropped whole, not bent: (0.6, 0.8)
    /// counts as up alone, as 0.8 reaches OneSide and 0.6 doesn't. With no list, or fewer than four
    /// entries, nothing is blocked.
    /// </summary>
    static bool IsBlocked(Vector2 direction) =>
        direction != default && ZWorld.Instance.GetWorldAttr<ZList<bool>?>(EAttrLocalType.EJoyStickMaskDirList) is { Count: >= 4 } sides
        && (sides[0] && direction.Y >= OneSide || sides[1] && direction.X >= OneSide || sides[2] && direction.Y <= -OneSide || sides[3] && direction.X <= -OneSide);

    void Steer()
    {
        var stick = ZInputManager.Instance.InputActionService.GetAction(InputActionIds.Move)?.GetVector2() ?? default;
        // Both axes must be below the limit: (0.2, 0.25) walks, (0.2, 0.3) runs. Measured before
        // Move gets the direction, because normalizing loses how far the stick is pushed.
        var isGentle = stick != default && MathF.Abs(stick.X) < FullSpeed && MathF.Abs(stick.Y) < FullSpeed;
        var isWalking = isGentle || IsHeld(InputActionIds.SwitchWalk) || ZTouchManager.Instance.TouchController.GetButton((int)CustomPadElement.Button1);
        isWalking_ = isWalking ? EMoveInputType.Walk : EMoveInputType.Run;
        Move(stick.Normalized);
    }

    void EndRush()
    {
        Rush(false);
        SwimSprint(false);
    }

    void processJumpPress(InputActionEventArgs args)
    {
        if (!IsFlyingAsGod)
            Jump(true);
    }

    void processJumpRelease(InputActionEventArgs args) => Jump(false);

    void processRushPress(InputActionEventArgs args)
    {
        if (IsFlyingAsGod || args.ActiveDevice == EInputDeviceType.Mouse && !IsMouseForPlaying)
            return;
        // Then the press was meant for it.
        if (ZIndicatorMgr.Instance.TryCancelIndicator(true, true))
            return;
        // One press asks for the dash, the sprint in water and letting go; EndRush later ends the
        // first two.
        Rush(true);
        SwimSprint(true);
        Drop();
    }

    void processRushRelease(InputActionEventArgs args) => EndRush();

    void processAotuRunPress(InputActionEventArgs args)
    {
        if (!IsFlyingAsGod && ZEntityMgr.Instance.PlayerEnt is { } player)
            player.SetAutoRun(!player.IsAutoRun());
    }
}
