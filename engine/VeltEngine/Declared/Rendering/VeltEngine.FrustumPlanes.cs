/*
 * Both overloads return nothing; the planes land in the caller's array.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public static class FrustumPlanes { public static void Of(Camera c, Plane[] six) => throw null!; public static void Of(Matrix4x4 viewProjection, Plane[] six) => throw null!; }
