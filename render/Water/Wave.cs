using System.Runtime.InteropServices;

namespace Halvor.Rendering;

/// <summary>One train of waves, as shaders read it. Omnidirectional ones run in rings about their origin.</summary>
[Serializable]
[StructLayout(LayoutKind.Sequential)]
public struct Wave(float amplitude, float direction, float wavelength, Vector2 origin, bool omnidirectional)
{
    public float amplitude = amplitude;
    /// <summary>In degrees.</summary>
    public float direction = direction;
    public float wavelength = wavelength;
    public Vector2 origin = origin;
    public float onmiDir = omnidirectional ? 1 : 0;
}
