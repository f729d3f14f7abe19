/*
 * Pairs an alpha value with its time on a gradient.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public struct GradientAlphaKey { public float Alpha, Time; }
