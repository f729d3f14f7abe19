/*
 * One ground layer of TerrainData: textures that may be null, tiling, surface values and remap
 * ranges.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class TerrainLayer : DataAsset { public Texture2D? Diffuse, NormalMap, MaskMap; public Vector2 TileSize, TileOffset; public Color Specular; public float Metallic, Smoothness, NormalScale; public Vector4 DiffuseMin, DiffuseMax, MaskMin, MaskMax; }
