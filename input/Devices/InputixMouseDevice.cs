/*
 * Answers for the one Inputix mouse: buttons, axes, wheel and position. Element reads first check
 * IsReading and then translate the id through Find, so a mouse that is switched off answers false
 * or 0 without logging an unknown id. The wheel counts as a button through GetButton alone;
 * GetButtonDown and GetButtonUp leave the answer to Inputix.
 */
using DAraz;
using Inputix;

namespace Orvex.ZInput;

/// <summary>Elements are those of <see cref="MouseElement"/>.</summary>
public sealed class InputixMouseDevice : IMouseDevice
{
    /// <summary>By our own numbers.</summary>
    static readonly int[] inputixElements = [3, 4, 5, 6, 7, 8, 9, 2, 10, 0, 1];

    public int DeviceId => 0;
    public string DeviceName => "Inputix Mouse";
    public EInputDeviceType DeviceType => EInputDeviceType.Mouse;
    public bool IsConnected => true;
    public bool IsEnable { get; private set; } = true;

    static Mouse Mouse => InputixDevices.Mouse;

    bool IsReading => IsEnable && InputixDevices.IsReady;

    public void SetEnable(bool enable) => IsEnable = enable;

    /// <summary>A turn of the wheel that counts for an axis is a press of one frame.</summary>
    public bool GetButton(int elementId) => IsReading && Find(elementId) is { } element
        && (Mouse.GetButton(element) || Mouse.GetButtonDown(element) || IsWheel(elementId) && MathF.Abs(Mouse.GetAxis(element)) > InputPollingService.AXIS_CHANGE_THRESHOLD);

    public bool GetButtonDown(int elementId) => IsReading && Find(elementId) is { } element && Mouse.GetButtonDown(element);
    public bool GetButtonUp(int elementId) => IsReading && Find(elementId) is { } element && Mouse.GetButtonUp(element);
    public float GetAxis(int elementId) => IsReading && Find(elementId) is { } element ? Mouse.GetAxis(element) : 0;
    public Vector2 GetMousePosition() => IsReading ? Mouse.ScreenPosition : default;
    public Vector2 GetMouseScreenPosDelta() => IsReading ? Mouse.ScreenPositionDelta : default;
    /// <summary>
    /// Goes through GetAxis, so a mouse that is not read gives (0, 0).
    /// </summary>
    public Vector2 GetScrollWheel() => new(GetAxis((int)MouseElement.ScrollWheelHorizontal), GetAxis((int)MouseElement.ScrollWheel));

    public bool HasAnyInput() => IsReading && Mouse.AnyButton();
    public bool IsLastActiveController() => IsReading && InputixDevices.LastActive is Mouse;

    static bool IsWheel(int elementId) => (MouseElement)elementId is MouseElement.ScrollWheel or MouseElement.ScrollWheelHorizontal;

    /// <summary>
    /// null for an id with no mapping, which the callers turn into false or 0.
    /// </summary>
    static int? Find(int elementId)
    {
        // As uint a negative id becomes a huge number, so one comparison shuts out both ends: 0
        // gives 3, 10 gives 1, while -1 and 11 go to the error.
        if ((uint)elementId < (uint)inputixElements.Length)
            return inputixElements[elementId];
        ZDebug.LogError("No Inputix mapping for MouseElement: {0}", elementId);
        return null;
    }
}
