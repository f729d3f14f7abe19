/*
 * Carries everything that a material clip may ask of a body's materials: type, range, colours,
 * strengths, textures and times. The fields serve many kinds of change at once, with materialType
 * naming the kind. Release prepares an instance for another use, but puts back only some of the
 * fields.
 */
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

/// <summary>What a clip makes of the materials of a body.</summary>
public sealed class MaterialChangeEffectEx : ClipMessage
{
    public bool isAttack, reset, loading;
    public EShowMaterialType materialType;
    public int affectRangeFlag, changedMatId;
    public EModelBelongFlags modelBelongFlags = EModelBelongFlags.ESelf;
    public float during, lefttime;
    public Color colour, colour2;
    public float power, power2, power3, fresnelMode, fresnelWidth;
    public float perspectiveDistance = 0.95f, perspectiveFocal = 0.1f, perspectiveSize = 1.1f;
    /// <summary>
    /// Blue only in a new instance; Release leaves it white.
    /// </summary>
    public Color ghostColor = new(0, 0, 1, 1);
    public float ghostStrength = 1, ghostThreshold = 0.5f;
    public Vector4 darkShadow, rimColor = new(1, 1, 1, 1);
    public Color shadowColorRed, shadowColorGreen, shadowColorBlue, shadowColorBlack;
    public bool useFresnel;
    public Color fresnelColor = Color.White;
    public Vector4 fresnelParms = new(1, 0, 1, 1), planeUVOffset = new(1, 1, 0, 0);
    public Texture? changeTexture;

    /// <summary>
    /// The power, perspective and fresnel width values, planeUVOffset, ghostStrength,
    /// ghostThreshold and the range and owner flags keep what they last held, so a reused instance
    /// carries them on.
    /// </summary>
    public void Release()
    {
        (reset, useFresnel, during, lefttime, materialType, changeTexture) = (false, false, 0, 0, EShowMaterialType.EOutLine, null);
        colour = colour2 = ghostColor = fresnelColor = Color.White;
        (darkShadow, rimColor, fresnelParms) = (default, new(1, 1, 1, 1), new(1, 0, 1, 1));
        shadowColorRed = shadowColorGreen = shadowColorBlue = shadowColorBlack = default;
    }
}
