/*
 * Contract for a timed signal that yields a vector and a rotation; both must be assigned before
 * return.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public interface ISignalSource { float SignalDuration { get; } void GetSignal(float t, out Vector3 p, out Quaternion r); }
