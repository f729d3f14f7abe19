/*
 * Adds axes, buttons and pointer position to the common controller. Axes and buttons are addressed
 * by element number, not by KeyCode.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class Mouse : Controller { public float GetAxis(int element) => throw null!; public bool GetButton(int element) => throw null!; public bool GetButtonDown(int element) => throw null!; public bool GetButtonUp(int element) => throw null!; public Vector2 ScreenPosition => throw null!; public Vector2 ScreenPositionDelta => throw null!; }
