/*
 * Holds the render type, added colour and gradient switch of hair materials as one comparable
 * value.
 */
using VeltEngine;

namespace Orvex.ZGame;

public struct ModelHairMatData(uint renderType, Vector3 addColor, float addColorExp, int openHairColorGradient) : IEquatable<ModelHairMatData>
{
    public uint RenderType = renderType;
    public Vector3 AddColor = addColor;
    public float AddColorExp = addColorExp;

    /// <summary>0 for one colour only.</summary>
    public int OpenHairColorGradient = openHairColorGradient;

    /// <summary>
    /// Adds no colour and no gradient: colour, exponent and switch are all 0.
    /// </summary>
    public ModelHairMatData(uint renderType) : this(renderType, default, 0, 0) { }

    public readonly bool Equals(ModelHairMatData other) =>
        RenderType == other.RenderType && AddColor == other.AddColor && Mathf.Approximately(AddColorExp, other.AddColorExp)
        && OpenHairColorGradient == other.OpenHairColorGradient;

    public override readonly bool Equals(object? obj) => obj is ModelHairMatData other && Equals(other);

    /// <summary>
    /// AddColorExp is compared with a tolerance, so it may not enter the hash, or equal values
    /// could get different ones.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(RenderType, OpenHairColorGradient);
}
