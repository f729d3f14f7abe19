/*
 * Collects the shadow, rim, outline and fresnel settings of the effect in one comparable value.
 * The short constructor sets the first three fields and leaves the rest at their start values; the
 * long one runs it first and then fills in the shadow colours and the fresnel fields. Equality
 * covers all fields, so a new one has to be added there as well.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A dark look of all materials of a model.</summary>
public struct ModelDarkShadowData : IEquatable<ModelDarkShadowData>
{
    /// <summary>The look after the effect.</summary>
    public static readonly ModelDarkShadowData Default = new(default, default, false);

    public Vector4 DarkShadow;
    public Vector4 RimColor;
    public bool IsOpenOutline;
    public Color ShadowColorRed;
    public Color ShadowColorGreen;
    public Color ShadowColorBlue;
    public Color ShadowColorBlack;
    public bool FresnelEnabled;
    /// <summary>
    /// White is set only by way of a constructor: default(ModelDarkShadowData) skips initializers,
    /// has a zeroed colour here and so does not equal Default.
    /// </summary>
    public Color FresnelColor = Color.White;
    public Vector4 FresnelParams;

    public ModelDarkShadowData(Vector4 darkShadow, Vector4 rimColor, bool flag) => (DarkShadow, RimColor, IsOpenOutline) = (darkShadow, rimColor, flag);

    public ModelDarkShadowData(
        Vector4 darkShadow, Vector4 rimColor, Color shadowColorRed, Color shadowColorGreen, Color shadowColorBlue, Color shadowColorBlack,
        bool fresnelEnabled, Color fresnelColor, Vector4 fresnelParams, bool flag) : this(darkShadow, rimColor, flag)
    {
        (ShadowColorRed, ShadowColorGreen, ShadowColorBlue, ShadowColorBlack) = (shadowColorRed, shadowColorGreen, shadowColorBlue, shadowColorBlack);
        (FresnelEnabled, FresnelColor, FresnelParams) = (fresnelEnabled, fresnelColor, fresnelParams);
    }

    public readonly bool Equals(ModelDarkShadowData other) =>
        DarkShadow == other.DarkShadow && RimColor == other.RimColor && IsOpenOutline == other.IsOpenOutline
        && ShadowColorRed == other.ShadowColorRed && ShadowColorGreen == other.ShadowColorGreen
        && ShadowColorBlue == other.ShadowColorBlue && ShadowColorBlack == other.ShadowColorBlack
        && FresnelEnabled == other.FresnelEnabled && FresnelColor == other.FresnelColor && FresnelParams == other.FresnelParams;

    public override readonly bool Equals(object? obj) => obj is ModelDarkShadowData other && Equals(other);

    /// <summary>
    /// Two flags give at most four distinct hashes; Equals tells the rest apart.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(IsOpenOutline, FresnelEnabled);
}
