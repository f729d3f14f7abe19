/*
 * Small value handle to a node in a PlayableGraph, giving its timing, weighted inputs and attached
 * behaviour. A default handle can exist, so test IsValid before using one.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public readonly struct Playable { public bool IsValid() => throw null!; public PlayableGraph Graph => throw null!; public double Time { get => throw null!; set { } } public double Duration { get => throw null!; set { } } public double Speed { get => throw null!; set { } } public int InputCount => throw null!; public Playable Input(int i) => throw null!; public float InputWeight(int i) => throw null!; public T? Behaviour<T>() where T : PlayableBehaviour => throw null!; }
