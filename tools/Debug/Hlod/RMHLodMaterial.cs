/*
 * Describes a material by paths and whole numbers, so that two of them can be compared exactly.
 * Callers use the float and Color properties, which convert through GetIntValue and GetOriValue on
 * each access; only the whole numbers are stored. IsEqual compares these stored fields, so no
 * tolerance is needed.
 */
using VeltEngine;

namespace Halvor.HLOD;

/// <summary>The look of a part of a proxy. Numbers are whole, so that what was written and read again is the same.</summary>
[Serializable]
public sealed class RMHLodMaterial
{
    /// <summary>
    /// Units per 1.0, which also makes it the stored form of 1 in the defaults below. Changing it
    /// changes the meaning of all values already written.
    /// </summary>
    public const int MIN_EQUAL_NUM = 100_000;

    public string? shaderName, diffPath;
    public ColorInt baseColor;
    public string? nrmPath;
    public int bumpScale = MIN_EQUAL_NUM;
    public string? emiPath;
    public ColorInt emiColor;
    public int baseMapTilling = MIN_EQUAL_NUM;
    public string? topAlbedoMapPath;
    public ColorInt subBaseColor;
    public int blendTopSharpness, blendTopBias, blendTopRate, subMapTilling;
    public string? maskPath;

    /// <summary>
    /// Alpha is lost on the way in, as ColorInt has no place for it.
    /// </summary>
    public Color BaseColor { get => Vec3ToColor(baseColor); set => baseColor = ColorToVec3Int(value); }
    public Color EmiColor { get => Vec3ToColor(emiColor); set => emiColor = ColorToVec3Int(value); }
    public Color SubBaseColor { get => Vec3ToColor(subBaseColor); set => subBaseColor = ColorToVec3Int(value); }
    public float BumpScale { get => GetOriValue(bumpScale); set => bumpScale = GetIntValue(value); }
    public float BaseMapTilling { get => GetOriValue(baseMapTilling); set => baseMapTilling = GetIntValue(value); }
    public float BlendTopSharpness { get => GetOriValue(blendTopSharpness); set => blendTopSharpness = GetIntValue(value); }
    public float BlendTopBias { get => GetOriValue(blendTopBias); set => blendTopBias = GetIntValue(value); }
    public float BlendTopRate { get => GetOriValue(blendTopRate); set => blendTopRate = GetIntValue(value); }
    public float SubMapTilling { get => GetOriValue(subMapTilling); set => subMapTilling = GetIntValue(value); }
    public string? MaskPath { get => maskPath; set => maskPath = value; }

    // A material is projected from three sides or blended from above, never both.
    public float TriplanarContrast { get => BlendTopSharpness; set => BlendTopSharpness = value; }
    /// <summary>
    /// Shares its storage with BlendTopRate, as TriplanarContrast does with BlendTopSharpness;
    /// writing one overwrites the other.
    /// </summary>
    public float TriplanarScale { get => BlendTopRate; set => BlendTopRate = value; }

    /// <summary>
    /// Rounds to five decimals: 0.123456 becomes 12346 and is read back as 0.12346. Rounding
    /// instead of cutting off keeps a value from slipping down by one when it is converted again.
    /// </summary>
    public static int GetIntValue(float value) => (int)MathF.Round(value * MIN_EQUAL_NUM);
    public static float GetOriValue(int value) => (float)value / MIN_EQUAL_NUM;

    public static ColorInt ColorToVec3Int(Color color) => new() { R = GetIntValue(color.R), G = GetIntValue(color.G), B = GetIntValue(color.B) };
    public static Color Vec3ToColor(ColorInt color) => new(GetOriValue(color.R), GetOriValue(color.G), GetOriValue(color.B));

    /// <summary>
    /// Shows only some of the fields, so two materials can read the same here and still differ in
    /// IsEqual.
    /// </summary>
    public static string showMatProps(RMHLodMaterial mat) =>
        $"shaderName: {mat.shaderName}, diffPath: {mat.diffPath}, baseColor ({mat.baseColor.R}, {mat.baseColor.G},{mat.baseColor.B}),"
        + $" nrmPath: {mat.nrmPath}, bumpScale: {mat.bumpScale}, emiPath: {mat.emiPath}, "
        + $" emiColor: ({mat.emiColor.R}, {mat.emiColor.G},{mat.emiColor.B})";

    /// <summary>
    /// Covers each stored field; a new one has to be added here too, or materials that differ in it
    /// would count as equal.
    /// </summary>
    public bool IsEqual(RMHLodMaterial mat) =>
        ConfigTools.IsStringEqual(shaderName, mat.shaderName) && ConfigTools.IsStringEqual(diffPath, mat.diffPath) && baseColor == mat.baseColor
        && ConfigTools.IsStringEqual(nrmPath, mat.nrmPath) && bumpScale == mat.bumpScale && ConfigTools.IsStringEqual(emiPath, mat.emiPath) && emiColor == mat.emiColor
        && baseMapTilling == mat.baseMapTilling && ConfigTools.IsStringEqual(topAlbedoMapPath, mat.topAlbedoMapPath) && subBaseColor == mat.subBaseColor
        && blendTopSharpness == mat.blendTopSharpness && blendTopBias == mat.blendTopBias && blendTopRate == mat.blendTopRate && subMapTilling == mat.subMapTilling
        && ConfigTools.IsStringEqual(maskPath, mat.maskPath);

    /// <summary>A color without alpha.</summary>
    [Serializable]
    public record struct ColorInt
    {
        /// <summary>
        /// The equality of the record struct compares these three fields, which IsEqual relies on.
        /// </summary>
        public int R, G, B;
    }
}
