/*
 * Describes one animated material value in several possible forms. The caller picks the reader by
 * m_PropertyType; a missing curve reads as 0 and a missing gradient as white, while vector and
 * texture do not change.
 */
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>A value of a material over time.</summary>
[Serializable]
public struct EffectProperty
{
    public PropertyName m_Name;
    public PropertyType m_PropertyType;
    public KeyframeCurve? m_Curve;
    public ColorGradient? m_Gradient;
    public Texture2D? m_Texture;
    public Vector4 m_Vector;

    public readonly float OperatorFloat(float time) => m_Curve?.Evaluate(time) ?? 0;
    public readonly Color OperatorColor(float time) => m_Gradient?.Evaluate(time) ?? Color.White;
    public readonly Vector4 OperatorVector(float time) => m_Vector;
    public readonly Texture2D? OperatorTexture() => m_Texture;
}
