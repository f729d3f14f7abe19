/*
 * Offers static queries over keyboard, mouse, touch and motion input, fed by events given to Push.
 * Plain queries such as GetKey report a held state, while the Down and Up forms report the change
 * itself.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine;

public static class Input
{
    /// <summary>
    /// The in modifier passes the event by read-only reference, which avoids copying the struct at
    /// the call.
    /// </summary>
    public static void Push(in InputEvent e) => throw null!;
    public static IReadOnlyList<InputEvent> Events => throw null!;
    public static bool GetKey(KeyCode k) => throw null!;
    public static bool GetKeyDown(KeyCode k) => throw null!;
    public static bool GetKeyUp(KeyCode k) => throw null!;
    public static bool AnyKeyDown => throw null!;
    public static bool GetMouseButton(int b) => throw null!;
    public static bool GetMouseButtonDown(int b) => throw null!;
    public static bool GetMouseButtonUp(int b) => throw null!;
    public static Vector2 MousePosition => throw null!;
    public static Vector2 MouseDelta => throw null!;
    public static Vector2 ScrollDelta => throw null!;
    public static float GetAxisRaw(string name) => throw null!;
    public static bool TouchSupported => throw null!;
    public static int TouchCount => throw null!;
    /// <summary>
    /// The index counts touches, so keep it from 0 up to TouchCount minus 1.
    /// </summary>
    public static Touch GetTouch(int i) => throw null!;
    public static Vector3 Acceleration => throw null!;
    public static Gyroscope Gyro => throw null!;
    public static CompositionMode Composition { get; set; }
}
