using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>The system's own cursor. While it is locked, it points at nothing.</summary>
public sealed class DefaultMousePointer : IPlayerMousePointer
{
    static bool IsFree => Cursor.LockState != CursorLock.Locked;

    /// <summary>Free, but kept inside of the window unless the player wants it otherwise.</summary>
    internal static void Free(bool isVisible)
    {
        Cursor.LockState = ZSettingUtility.GetSettingValueBool(EnumSettingID.RemoveMouseRestrictions, out _) ? CursorLock.None : CursorLock.Confined;
        Cursor.Visible = isVisible;
        Input.Composition = CompositionMode.Auto;
    }

    /// <summary>Nobody types while the cursor is away.</summary>
    internal static void Lock()
    {
        Cursor.LockState = CursorLock.Locked;
        Cursor.Visible = false;
        Input.Composition = CompositionMode.Off;
    }

    public void Init() { }

    public void UnInit() { }

    public void ShowMousePoint() => Free(isVisible: true);

    public void HideMousePoint() => Lock();

    public bool GetMouseButtonDown(int button) => IsFree && Input.GetMouseButtonDown(button);
    public bool GetMouseButtonUp(int button) => IsFree && Input.GetMouseButtonUp(button);
    public bool GetMouseButton(int button) => IsFree && Input.GetMouseButton(button);
    public Vector2 mousePosition => IsFree ? Input.MousePosition : default;
    public Vector2 mouseScrollDelta => IsFree ? Input.ScrollDelta : default;
    public void SetMouseSpeed(float speed) { }
}
