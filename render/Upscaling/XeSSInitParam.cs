/*
 * Holds the settings for starting XeSS, which InitXeSS copies into unmanaged memory, so the fields
 * have to keep the library's order.
 */
using System.Runtime.InteropServices;

namespace Halvor.Rendering;

[StructLayout(LayoutKind.Sequential)]
public struct XeSSInitParam
{
    /// <summary>Of the large picture.</summary>
    public Vector2Int resolution;
    public InitQualitySetting qualitySetting;
    public XeSSInitFlags flags;
    public float jitterScaleX, jitterScaleY, motionVectorScaleX, motionVectorScaleY;
}
