/*
 * Keeps glyph vertex colours for callers to change, with their count.
 */
namespace VeltEngine.Sdft;

public struct MeshInfo { public int VertexCount; public Color32[] Colors; }
