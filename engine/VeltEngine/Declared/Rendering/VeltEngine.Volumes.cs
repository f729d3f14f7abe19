/*
 * Static entry point to the volume stack, updated for a viewer and layer mask.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public static class Volumes { public static VolumeStack Stack => throw null!; public static void Update(Transform viewer, int layerMask) => throw null!; }
