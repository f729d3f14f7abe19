namespace VeltEngine.Camrig;

/// <summary>A value that input moves. Without the name of an input its owner writes it.</summary>
[Serializable]
public struct AxisState
{
    public float Value;
    public RigAxisSpeedMode m_SpeedMode;
    public float m_MaxSpeed, m_AccelTime, m_DecelTime;
    public string m_InputAxisName;
    public float m_InputAxisValue;
    public bool m_InvertInput;
    public float m_MinValue, m_MaxValue;
    public bool m_Wrap;
    public Recentering m_Recentering;
}
