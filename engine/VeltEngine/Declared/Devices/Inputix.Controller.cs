/*
 * Holds the identity and connection state shared by Keyboard, Mouse and Joystick; Identifier gives
 * the same device as a comparable value.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public abstract class Controller { public int Id => throw null!; public ControllerKind Kind => throw null!; public string Name => throw null!; public string HardwareName => throw null!; public bool IsConnected => throw null!; public ControllerIdentifier Identifier => throw null!; public bool AnyButton() => throw null!; }
