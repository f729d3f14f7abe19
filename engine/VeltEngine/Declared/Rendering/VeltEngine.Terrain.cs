/*
 * Scene component that displays a TerrainData asset, with its own material template and detail
 * distances; Data, NormalMap and Template may be null.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class Terrain : Behaviour { public TerrainData? Data { get; set; } public Texture? NormalMap { get; set; } public Material? Template { get; set; } public uint RenderingLayerMask { get; set; } public int GroupingId { get; set; } public bool DrawInstanced { get; set; } public float PixelError { get; set; } public float BaseMapDistance { get; set; } }
