using System.Runtime.InteropServices;

namespace Orvex.Hud;

/// <summary>Where one element is drawn, and how, as the graphics device reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
struct HudParentInfo
{
    public Vector3 Position;
    public float Alpha;
    public Vector2 Move;
    public float Scale, HDRExposure;
}
