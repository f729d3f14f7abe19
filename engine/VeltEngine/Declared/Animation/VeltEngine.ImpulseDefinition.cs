/*
 * Plain settings object for an impulse: gains, distances, integer mode selectors and an untyped
 * signal.
 */
#pragma warning disable
namespace VeltEngine;

public sealed class ImpulseDefinition { public float AmplitudeGain, FrequencyGain, DissipationDistance, PropagationSpeed, Radius; public int Channel, DirectionMode, DissipationMode, RepeatMode; public bool Randomize; public object? RawSignal; }
