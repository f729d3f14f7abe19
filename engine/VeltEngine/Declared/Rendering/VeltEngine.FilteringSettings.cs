/*
 * A default value has zero masks and queue range 0 to 0.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public struct FilteringSettings { public RenderQueueRange Queue; public int LayerMask; public uint RenderingLayerMask; public bool ExcludeMotionVectorObjects; }
