/*
 * Exposes a button's current state, with separate flags for the moment of press and of release.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class ButtonElement : Element { public bool Value => throw null!; public bool JustPressed => throw null!; public bool JustReleased => throw null!; }
