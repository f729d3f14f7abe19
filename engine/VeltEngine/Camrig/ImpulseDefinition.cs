using VeltEngine.Camrig;

namespace VeltEngine;

/// <summary>How a shake of the camera starts and spreads.</summary>
[Serializable]
public sealed class ImpulseDefinition
{
    public ImpulseSignal? RawSignal;
    public ImpulseEnvelope Envelope = new() { SustainTime = 0.2f, DecayTime = 0.7f };
    public float AmplitudeGain = 1, FrequencyGain = 1;
    /// <summary>Felt in full up to the radius, and fading out over the distance behind it.</summary>
    public float Radius, DissipationDistance;
    /// <summary>Metres a second.</summary>
    public float PropagationSpeed;
    public int Channel = 1, DirectionMode, DissipationMode, RepeatMode;
    public bool Randomize;
}
