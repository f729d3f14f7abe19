/*
 * Looks up an element by id; the result may be null, an axis or a button.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class GamepadTemplate { public Element? GetElement(int id) => throw null!; }
