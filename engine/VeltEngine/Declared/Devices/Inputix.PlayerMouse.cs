/*
 * Describes a pointer driven by a player's actions, with one binding for each axis, the wheel and
 * three buttons. Create is given the player's number.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class PlayerMouse { public static PlayerMouse Create(int player) => throw null!; public bool Enabled { get; set; } public bool UseHardwarePosition { get; set; } public float PointerSpeed { get; set; } public Vector2 ScreenPosition { get; set; } public event Action<Vector2>? ScreenPositionChanged { add { } remove { } } public MouseElementBinding X, Y, Wheel, Left, Right, Middle; }
