/*
 * Receives a version from the library as four 16-bit numbers, in this order.
 */
using System.Runtime.InteropServices;

namespace Halvor.Rendering;

[StructLayout(LayoutKind.Sequential)]
public struct XeSSVersion
{
    public ushort major, minor, patch, reserved;
}
