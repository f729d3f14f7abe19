/*
 * Holds one binding group of an action together with its direction and axis, and sorts the keys
 * added to it into a keyboard and mouse list and a gamepad list by their device.
 */
namespace Orvex.ZInput;

/// <summary>All that does the same for an action.</summary>
public sealed class InputActionBindingKeyContext(int groupIndex, Vector2Axis axisType, InputDirection direction)
{
    public int GroupIndex = groupIndex;
    public InputDirection Direction = direction;
    public Vector2Axis AxisType = axisType;

    /// <summary>Of keyboard and mouse.</summary>
    public List<InputActionBindingSingleContext> KeyBoardElements = [];

    public List<InputActionBindingSingleContext> GamePadElements = [];

    /// <summary>
    /// A context of any other device goes into neither list.
    /// </summary>
    public void AddNewSingleContext(EInputDeviceType deviceType, InputActionBindingSingleContext context)
    {
        if (deviceType is EInputDeviceType.Keyboard or EInputDeviceType.Mouse)
            KeyBoardElements.Add(context);
        else if (deviceType == EInputDeviceType.Joystick)
            GamePadElements.Add(context);
    }
}
