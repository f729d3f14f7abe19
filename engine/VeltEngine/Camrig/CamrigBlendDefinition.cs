/*
 * Describes how one picture gives way to the next: a style, a time in seconds and an optional
 * curve.
 */
namespace VeltEngine.Camrig;

[Serializable]
public struct CamrigBlendDefinition
{
    public RigBlendStyle m_Style;
    public float m_Time;
    public KeyframeCurve? m_CustomCurve;

    public readonly bool IsCut => m_Style == RigBlendStyle.Cut || m_Time <= 0;

    /// <summary>The new picture's share after some seconds.</summary>
    public readonly float WeightAfter(float seconds)
    {
        // A time of 0 or less counts as a cut and returns here, so the division below never meets
        // it.
        if (IsCut || seconds >= m_Time)
            return 1;
        var x = seconds / m_Time;
        // Halfway, EaseInOut gives 0.5, EaseIn 0.75, EaseOut 0.25, HardIn 0.125 and HardOut 0.875.
        // Custom without a curve runs evenly.
        return m_Style switch
        {
            RigBlendStyle.EaseInOut => x * x * (3 - 2 * x),
            RigBlendStyle.EaseIn => 1 - (1 - x) * (1 - x),
            RigBlendStyle.EaseOut => x * x,
            RigBlendStyle.HardIn => x * x * x,
            RigBlendStyle.HardOut => 1 - (1 - x) * (1 - x) * (1 - x),
            RigBlendStyle.Custom when m_CustomCurve != null => Mathf.Clamp01(m_CustomCurve.Evaluate(x)),
            _ => x,
        };
    }
}
