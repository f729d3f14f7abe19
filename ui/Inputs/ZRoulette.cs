/*
 * Works out in every frame which sector of a wheel is pointed at, and raises an event when that
 * differs from the frame before. Update picks the input device, then turns a stick direction or a
 * screen position into a sector number through AreaTowards or AreaAt. Init must have set the
 * sector angle from areaCount_ first, and SwitchCheck must have opened the check; until then the
 * result is -1.
 */
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine.Lua;

namespace Orvex;

/// <summary>A wheel of equal sectors, the first of which is at the top: tells scripts the one that the pointer, a finger or the right stick chooses.</summary>
public sealed class ZRoulette : VeltBehaviour
{
    public enum InputMode { Mouse, Touch, Joystick }

    const int None = -1, Round = 360;
    const float SmallestStick = 0.1f, LeastSensitivity = 0.1f;

    [SerializeField] int areaCount_;
    [SerializeField] RectTransform? oriTransform_;

    /// <summary>Nearer to the centre and farther from it nothing is chosen.</summary>
    [SerializeField] float minDistance_, maxDistance_;

    float joystickSensitivity_ = 5;

    /// <summary>Whole degrees of one sector. What is left of the circle belongs to the first.</summary>
    float preAngle_;
    bool isCheckOpen_;
    int selectAreaIndex_, lastSelectAreaIndex_;
    InputMode currentInputMode_;
    ZVeltEventInt? onSelectAreaChanged_;

    /// <summary>-1 for none.</summary>
    public int SelectAreaIndex => selectAreaIndex_;

    public ZVeltEventInt OnSelectAreaChanged => onSelectAreaChanged_ ??= new();

    /// <summary>
    /// The division is between whole numbers: 8 areas get 45 degrees, 7 get 51 with 3 left over.
    /// More than 360 areas give 0, which Update treats as no wheel.
    /// </summary>
    public void Init() => preAngle_ = areaCount_ == 0 ? 0 : Round / areaCount_;

    public void UnInit() => OnSelectAreaChanged.RemoveAllListeners();

    /// <summary>
    /// Closing takes effect in the next Update, where a sector chosen until then changes to -1 and
    /// listeners are told.
    /// </summary>
    public void SwitchCheck(bool isOpen) => isCheckOpen_ = isOpen;

    /// <inheritdoc cref="ZDragSwitchRect.AddListener"/>
    public void AddSelectAreaChangedListener(LuaFunction? func, bool clear = true) => OnSelectAreaChanged.AddListener(func, clear);

    public void SetJoystickSensitivity(float sensitivity) => joystickSensitivity_ = MathF.Max(sensitivity, LeastSensitivity);

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    protected override void Update()
    {
        var stick = new Vector2(AxisOf(GamepadElement.RightStickX), AxisOf(GamepadElement.RightStickY));
        var isPushed = MathF.Max(MathF.Abs(stick.X), MathF.Abs(stick.Y)) > SmallestStick;
        // A pushed stick wins over a finger, and a finger over the mouse.
        currentInputMode_ = isPushed ? InputMode.Joystick : Input.TouchCount > 0 ? InputMode.Touch : InputMode.Mouse;
        selectAreaIndex_ = !isCheckOpen_ || !oriTransform_ || preAngle_ == 0 ? None
            : currentInputMode_ switch
            {
                InputMode.Joystick => AreaTowards(stick),
                InputMode.Touch => AreaAt(Input.GetTouch(0).Position),
                _ => AreaAt(Input.MousePosition),
            };
        if (selectAreaIndex_ == lastSelectAreaIndex_)
            return;
        // The field already holds the new number, so a listener that reads SelectAreaIndex sees
        // the same one it was given.
        onSelectAreaChanged_?.Invoke(selectAreaIndex_);
        lastSelectAreaIndex_ = selectAreaIndex_;
    }

    static float AxisOf(GamepadElement element) =>
        ZInputManager.IsCreated ? ZInputManager.Instance.InputDeviceService.GetAxis(EInputDeviceType.Joystick, (int)element) : 0;

    int AreaAt(Vector2 screen)
    {
        ZTransformUtility.ScreenPointToLocalPointInRectangle(oriTransform_!, screen, out var away, null);
        // The distance is measured in the rectangle's own units, not in screen pixels. The stick
        // skips this test.
        return away.Length < minDistance_ || away.Length > maxDistance_ ? None : AreaTowards(away);
    }

    int AreaTowards(Vector2 direction)
    {
        // X before Y makes 0 point up and angles grow clockwise: right is 90, left is -90.
        var angle = MathF.Atan2(direction.X, direction.Y) * (Round / MathF.Tau);
        // Half a sector is added so that the first is centred on the top, and a full round so that
        // nothing is negative. With 8 areas, left gives -90 + 22.5 + 360 = 292.5, and 292.5 / 45
        // is sector 6. With 7 areas, 358 / 51 gives 7, which the last remainder folds back to 0.
        return (int)((angle + preAngle_ / 2 + Round) % Round / preAngle_) % areaCount_;
    }
}
