/*
 * Ray stored as origin and direction exactly as passed; the direction is not normalised.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct Ray(Vector3 origin, Vector3 direction) { public Vector3 Origin = origin, Direction = direction; public readonly Vector3 GetPoint(float distance) => throw null!; }
