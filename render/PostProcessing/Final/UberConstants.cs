namespace Halvor.Rendering;

/// <summary>What earlier passes leave for the final one, and the switches that tell it so.</summary>
static class UberConstants
{
    public const string bloomTex = "_BloomTex", lensFlareTex = "_LensFlareTex", vignetteTex = "_VignetteTex", bloomUberKeywords = "_ENABLE_BLOOM", lensFlareUberKeywords = "_ENABLE_LENSFLARE",
        vignetteUberKeywords = "_ENABLE_VIGNETTE";
}
