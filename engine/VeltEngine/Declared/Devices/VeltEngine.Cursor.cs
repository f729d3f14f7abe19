/*
 * Holds the cursor's lock mode and visibility as static state shared by the program, and sets its
 * image and hotspot.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine;

public static class Cursor { public static CursorLock LockState { get; set; } public static bool Visible { get; set; } public static void SetCursor(Texture2D? t, Vector2 hotspot) => throw null!; }
