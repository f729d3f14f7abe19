#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public sealed class ImpulseDefinition { public float AmplitudeGain, FrequencyGain, DissipationDistance, PropagationSpeed, Radius; public int Channel, DirectionMode, DissipationMode, RepeatMode; public bool Randomize; public Camrig.ISignalSource? RawSignal; }
