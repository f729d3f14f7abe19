namespace VeltEngine.Camrig;

/// <summary>How a shake swells and dies away, in seconds.</summary>
[Serializable]
public struct ImpulseEnvelope
{
    public float AttackTime, SustainTime, DecayTime;
    /// <summary>A stronger one takes longer to die away.</summary>
    public bool ScaleWithImpact;

    public readonly float Duration => AttackTime + SustainTime + DecayTime;

    public readonly float At(float time) =>
        time < 0 || time >= Duration ? 0
        : time < AttackTime ? time / AttackTime
        : time < AttackTime + SustainTime ? 1
        : (Duration - time) / DecayTime;
}
