namespace VeltEngine;

/// <summary>Triangles of a large mesh that lie together, so that those behind the eye need not be drawn.</summary>
/// <param name="First">index</param>
readonly record struct MeshCell(Bounds Bounds, int First, int Count);
