/*
 * Mesh topology choices; Triangles is zero, so an unset field means triangles.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum Topology { Triangles, Lines }
