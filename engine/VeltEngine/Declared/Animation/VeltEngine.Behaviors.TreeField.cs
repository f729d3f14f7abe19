/*
 * Carries one named value for a tree or task; in a default struct the strings are null.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Behaviors;

public struct TreeField { public string Name, Kind, Variable; public object? Value; }
