/*
 * Keeps the numbers and colours that materials are set to at the start or on a reset. Plain
 * numbers are constants, while vectors and colours have to be static fields that are filled when
 * the class is initialized.
 */
using VeltEngine;

namespace Orvex.Utility;

/// <summary>What materials start with and go back to.</summary>
partial class ZShaderParam
{
    public const int CullOff = 0;
    public const int CullFront = 1;
    public const int CullBack = 2;

    public const int StencilFront = 1900;
    public const int StencilMidde = 1901;
    public const int StencilBack = 1902;

    public const int CreatureBrowOutlineHairCompFunc = 7;
    public const int CreatureBrowOutlineHairStencilRef = 14;
    public const int CreatureOutlineColorCompFunc = 6;

    public const int DEFAULT_QUEUE = 0;
    public const int DEFAULT_STENCIL = 10;
    public const int DEFAULT_STENCIL_COMP = 8;
    public const int DEFAULT_OUTLINE_WEIGHT = 1;

    public const float DEFAULT_DISSOLUTION = 0;
    public const float MAX_DISSOLUTION = 2;
    /// <summary>
    /// The default is the upper end here, whereas dissolution starts at its lower end, 0, and goes
    /// up to 2.
    /// </summary>
    public const float DEFAULT_CLIP = 1;
    public const float MIN_CLIP = 0;
    public const float DEFAULT_HALFCLIP = 0.5f;
    public const float DEFAULT_BEHIT = 0;
    public const float DEFAULT_RIM_WIDTH = 1;
    public const float DEFAULT_RaiseHeight = 0;

    public static readonly Vector4 DEFAULT_CLIP_DATA = new(0, 0.5f, 0.1f, 0);
    /// <summary>
    /// Converted from bytes to fractions of 1: red becomes 10 / 255, about 0.039.
    /// </summary>
    public static readonly Color DEFAULT_OUTLINE_COLOR = new Color32(10, 5, 6, 255);
}
