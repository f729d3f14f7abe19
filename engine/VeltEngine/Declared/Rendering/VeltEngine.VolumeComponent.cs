/*
 * Base asset for volume settings, exposing its parameters as a read-only list.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public abstract class VolumeComponent : DataAsset { public bool Active { get; set; } public IReadOnlyList<VolumeParameter> Parameters => throw null!; }
