/*
 * Adds the layout, whose id InputDeviceService reports as KeyboardLayoutId.
 */
namespace Orvex.ZInput;

public interface IKeyboardDevice : IInputDevice
{
    IKeyboardLayoutProvider KeyboardLayoutProvider { get; }
    int LayoutId { get; }
}
