/*
 * Packs a colour into four bytes. Floats are clamped to 0 to 1 and rounded, so 0.5 becomes 128.
 */
namespace VeltEngine;

public record struct Color32(byte R, byte G, byte B, byte A)
{
    public static implicit operator Color(Color32 c) => new(c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);
    public static implicit operator Color32(Color c) => new(ToByte(c.R), ToByte(c.G), ToByte(c.B), ToByte(c.A));

    static byte ToByte(float v) => (byte)MathF.Round(Mathf.Clamp01(v) * 255);
}
