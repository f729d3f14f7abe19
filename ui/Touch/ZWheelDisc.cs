/*
 * Watches the mouse in each frame and tells listeners which sector of a wheel it points at. Update
 * asks Find for the state and sector, reports a change of either or of the button, and reports the
 * choice when the button comes up.
 */
namespace Orvex.ZUi;

/// <summary>A wheel of equal sectors, counted from the top to the right, with an empty middle. Scripts hear which one is pointed at and chosen.</summary>
public sealed class ZWheelDisc : VeltBehaviour, IWidget
{
    const int Round = 360;

    WheelDiscState curState_;
    int curArea_;
    bool isLastPressed_;

    public float EmptyRadius = 100;
    public int Capacity = 8;

    /// <summary>Whether a sector is pressed, and its number.</summary>
    public Action<bool, int>? OnWheelDiscChanged, OnWheelDiscSelected;

    public string DefaultName => "ZWheelDisc";
    public string ShortName => "ZWheelDisc";

    public void Init() { }

    public void UnInit() { }

    public void ClearAll() { }

    protected override void Update()
    {
        var isPressed = Input.GetMouseButton(0);
        var (state, area) = Find(Input.MousePosition);
        // All three are compared together, so a mouse that rests within one sector causes no
        // calls.
        if ((state, area, isPressed) != (curState_, curArea_, isLastPressed_))
        {
            (curState_, curArea_, isLastPressed_) = (state, area, isPressed);
            OnWheelDiscChanged?.Invoke(state == WheelDiscState.Trigger && isPressed, area);
        }
        // Runs after the state is updated, so the choice is the sector under the pointer at the
        // release.
        if (Input.GetMouseButtonUp(0))
            OnWheelDiscSelected?.Invoke(curState_ == WheelDiscState.Trigger, curArea_);
    }

    (WheelDiscState State, int Area) Find(Vector2 pointer)
    {
        if (Capacity < 1 || !ZTransformUtility.ScreenPointToLocalPointInRectangle((RectTransform)Transform, pointer, out var local, null))
            return (WheelDiscState.Empty, 0);
        var offset = local - (Vector2)Transform.LocalPosition;
        // The angle from the top, 0 to 180 on either side. Clamping keeps a rounding error from
        // giving Acos a value outside its domain, and the length test avoids dividing by zero.
        var angle = offset.Length > 0 ? MathF.Acos(Math.Clamp(offset.Y / offset.Length, -1, 1)) * Mathf.Rad2Deg : 0;
        var sector = (int)MathF.Ceiling(angle / (Round / Capacity));
        // The left half counts backwards: with 8 sectors of 45 degrees, 100 degrees is sector 3 on
        // the right and 8 - 3 + 1 = 6 on the left.
        return (offset.Length <= EmptyRadius ? WheelDiscState.Empty : WheelDiscState.Trigger, local.X >= 0 ? sector : Capacity - sector + 1);
    }
}
