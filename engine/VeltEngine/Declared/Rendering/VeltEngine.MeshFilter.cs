/*
 * Holds the shared mesh of an object; it may be null.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class MeshFilter : Component { public Mesh? SharedMesh { get; set; } }
