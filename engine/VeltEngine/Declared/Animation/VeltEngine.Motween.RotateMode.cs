/*
 * Selects how a rotation tween travels; the default value is Shortest.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Motween;

public enum RotateMode { Shortest = 0, FullEuler = 1 }
