/*
 * Holds the inputs of one XeSS execution, which ExecuteXeSS copies into unmanaged memory, so order
 * and types of the fields have to match the library's.
 */
using System.Runtime.InteropServices;

namespace Halvor.Rendering;

[StructLayout(LayoutKind.Sequential)]
public struct XeSSExecuteParam
{
    /// <summary>As the device names them.</summary>
    public nint colorInput, depth, motionVectors, exposureTexture, responsivePixelMask, output;
    public uint inputWidth, inputHeight;
    public float jitterOffsetX, jitterOffsetY, exposureScale;
    /// <summary>
    /// Takes four bytes in the copy, as the marshaller does with a bool that has no MarshalAs.
    /// </summary>
    public bool resetHistory;
}
