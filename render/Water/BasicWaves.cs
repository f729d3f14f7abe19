namespace Halvor.Rendering;

/// <summary>What trains of waves are made from by chance.</summary>
[Serializable]
public sealed class BasicWaves
{
    public int numWaves = 6;
    /// <summary>Of the middle one; the smallest are half as high and long, the greatest nearly one and a half times.</summary>
    public float amplitude = 1.5f, wavelength = 5;
    public float direction = 45;
}
