/*
 * Selects the mode for Input.Composition; Auto is zero and so the default.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine;

public enum CompositionMode { Auto = 0, On = 1, Off = 2 }
