using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>A corner in the world, as the device reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
struct EffectVertex
{
    public Vector3 Position;
    public Color32 Color;
    public Vector2 Uv;
}
