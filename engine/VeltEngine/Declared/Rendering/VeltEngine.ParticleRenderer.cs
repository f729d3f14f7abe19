/*
 * Draws particles; Mesh and TrailMaterial are optional and may be null.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class ParticleRenderer : Renderer { public ParticleAlignment Alignment { get; set; } public Mesh? Mesh { get; set; } public Material? TrailMaterial { get; set; } }
