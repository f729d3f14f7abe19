/*
 * Keeps colour and alpha keys in separate arrays, so their counts may differ; both start empty.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public sealed class ColorGradient { public GradientColorKey[] ColorKeys { get; set; } = []; public GradientAlphaKey[] AlphaKeys { get; set; } = []; public GradientMode Mode { get; set; } public Color Evaluate(float time) => throw null!; }
