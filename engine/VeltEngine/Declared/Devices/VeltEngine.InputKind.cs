/*
 * Numbers input kinds from zero in declaration order within one byte, so inserting one in the
 * middle renumbers those after it.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine;

public enum InputKind : byte { KeyDown, KeyUp, Text, Composition, MouseMove, MouseDown, MouseUp, Wheel, FingerDown, FingerMove, FingerUp, FingerCancel, PadAdded, PadRemoved, PadButton, PadAxis, Motion, FocusLost }
