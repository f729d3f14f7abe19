using System.Runtime.InteropServices;

namespace VeltEngine.UI;

/// <summary>One vertex as shaders get it. Colours are sRGB.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct UIVertex
{
    public Vector3 Position, Normal;
    public Vector4 Tangent;
    public Color32 Color;
    public Vector4 Uv0, Uv1, Uv2, Uv3;
}
