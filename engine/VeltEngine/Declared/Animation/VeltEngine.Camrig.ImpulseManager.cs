/*
 * Declares a shared instance for impulses: NewEvent supplies an event to fill in, and AddEvent
 * takes it.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Camrig;

public sealed class ImpulseManager { public static ImpulseManager Instance => throw null!; public float CurrentTime => throw null!; public ImpulseEvent NewEvent() => throw null!; public void AddEvent(ImpulseEvent e) => throw null!; }
