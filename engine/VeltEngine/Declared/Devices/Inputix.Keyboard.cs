/*
 * Adds key queries by KeyCode to the common controller, separating a held key from its down and up
 * edges.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class Keyboard : Controller { public bool GetKey(KeyCode k) => throw null!; public bool GetKeyDown(KeyCode k) => throw null!; public bool GetKeyUp(KeyCode k) => throw null!; }
