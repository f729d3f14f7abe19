/*
 * Defines the hook that closes a stream handle obtained from an OpenHook.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public delegate int CloseHook(nint stream);
