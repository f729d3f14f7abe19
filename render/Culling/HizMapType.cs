namespace Halvor.Rendering;

public enum HizMapType
{
    FarDepth,
    NearDepth,
    /// <summary>Of what can be seen, from the sun.</summary>
    ShadowMask,
}
