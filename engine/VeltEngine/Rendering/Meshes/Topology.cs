/*
 * Says how a sub-mesh's indices are read; new sub-meshes start with Triangles.
 */
namespace VeltEngine;

public enum Topology { Triangles, Lines }
