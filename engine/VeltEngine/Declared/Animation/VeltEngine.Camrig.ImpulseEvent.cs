/*
 * Collects an impulse's envelope, signal, position and spread; Signal may be null, and the modes
 * are plain integers rather than enums.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class ImpulseEvent { public Envelope Envelope; public ISignalSource? Signal; public Vector3 Position; public float Radius, DissipationDistance, PropagationSpeed; public int DirectionMode, Channel, DissipationMode; }
