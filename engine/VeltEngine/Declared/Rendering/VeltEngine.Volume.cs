/*
 * Behaviour that ties blending settings to volume profiles; both profile references may be null,
 * so check before use.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class Volume : Behaviour { public bool IsGlobal { get; set; } public float Weight { get; set; } public float Priority { get; set; } public float BlendDistance { get; set; } public VolumeProfile? SharedProfile { get; set; } public VolumeProfile? Profile { get; set; } }
