/*
 * Value type: to change ParticleSystem.Shape, assign a whole modified copy.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public record struct EmitterShape(EmitterKind Kind, float Radius, float Angle, Vector3 Size, SkinnedMeshRenderer? Skin);
