/*
 * Lists the kinds of proxy as fixed combinations of export type, level type and three flags. Being
 * a record struct, two values with the same parts are equal, and ToString joins all parts, so a
 * changed flag also changes the name.
 */
namespace Halvor.HLOD;

/// <summary>A kind of proxy that is built for a scene.</summary>
public readonly record struct RMHLODTypeInfo(RMExportType type, RMHLODType hlodType, bool isCustom, bool isOutside, bool buildInDimScene)
{
    public static readonly RMHLODTypeInfo CustomContour = new(RMExportType.CUSTOM_HLOD, RMHLODType.Contour, true, false, false);
    public static readonly RMHLODTypeInfo AutoContour = new(RMExportType.COMMON, RMHLODType.Contour, false, false, false);
    public static readonly RMHLODTypeInfo AutoOutsideContour = new(RMExportType.COMMON_OUTSIDE, RMHLODType.Contour, false, true, false);
    public static readonly RMHLODTypeInfo AutoFarview = new(RMExportType.FARVIEW, RMHLODType.Farview, false, true, true);
    public static readonly RMHLODTypeInfo AutoFarviewInside = new(RMExportType.FARVIEW_INSIDE, RMHLODType.Farview, false, false, true);

    /// <summary>
    /// Must stay below the fields it lists: static initializers run in textual order, and further
    /// up it would copy default values.
    /// </summary>
    public static readonly IReadOnlyList<RMHLODTypeInfo> AllTypes = [CustomContour, AutoContour, AutoOutsideContour, AutoFarview, AutoFarviewInside];

    /// <summary>The name of the kind in files.</summary>
    public override string ToString() => $"{type}_{hlodType}_{isCustom}_{isOutside}_{buildInDimScene}";
}
