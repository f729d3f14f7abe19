/*
 * Adds nothing to Renderer; the separate type tells it apart.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class MeshRenderer : Renderer { }
