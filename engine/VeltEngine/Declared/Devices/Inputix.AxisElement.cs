/*
 * Exposes an axis as a float, with AsButton giving a ButtonElement for press-style checks.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Inputix;

public sealed class AxisElement : Element { public float Value => throw null!; public ButtonElement AsButton => throw null!; }
