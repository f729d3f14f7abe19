/*
 * Shared component that groups layer, mask, motion vector and shadow settings into one value.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public struct RenderFilter : ISharedComponent { public int Layer; public uint RenderingLayerMask; public MotionVectorMode Motion; public ShadowCasting Shadows; public bool ReceiveShadows, StaticCaster; }
