/*
 * Pairs a colour with its time, separately from the alpha keys.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public struct GradientColorKey { public Color Color; public float Time; }
