/*
 * Terrain asset; both arrays start empty, so loops need no null check.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class TerrainData : DataAsset { public Vector3 Size; public int HeightResolution; public Texture2D[] SplatMaps = []; public TerrainLayer[] Layers = []; }
