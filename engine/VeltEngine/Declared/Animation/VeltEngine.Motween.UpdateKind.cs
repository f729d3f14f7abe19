/*
 * Chooses normal or manual stepping for a tween; Normal is the default.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Motween;

public enum UpdateKind { Normal = 0, Manual = 1 }
