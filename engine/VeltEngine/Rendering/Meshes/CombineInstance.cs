/*
 * One part for Mesh.Combine, which heeds Transform only when asked to.
 */
namespace VeltEngine;

public struct CombineInstance { public Mesh Mesh; public int SubMesh; public Matrix4x4 Transform; }
