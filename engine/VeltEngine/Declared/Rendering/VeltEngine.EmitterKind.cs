/*
 * Selects the emission shape in EmitterShape; Point is the zero value.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public enum EmitterKind { Point, Sphere, Cone, Box, SkinnedMesh }
