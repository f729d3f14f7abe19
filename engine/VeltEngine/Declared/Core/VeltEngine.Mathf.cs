/*
 * Static float helpers for interpolation, angles, wrapping and smoothing, plus the two angle
 * conversion factors. Inputs are passed by value, except in the SmoothDamp pair, which also passes
 * a velocity through ref.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class Mathf
{
    /// <summary>
    /// Multiply degrees by Deg2Rad (about 0.01745) or radians by Rad2Deg (about 57.2958): 90 *
    /// Deg2Rad is about 1.5708.
    /// </summary>
    public const float Deg2Rad = MathF.PI / 180, Rad2Deg = 180 / MathF.PI;
    public static float Clamp01(float v) => throw null!;
    public static float Lerp(float a, float b, float t) => throw null!;
    public static float LerpUnclamped(float a, float b, float t) => throw null!;
    public static float InverseLerp(float a, float b, float v) => throw null!;
    public static float LerpAngle(float a, float b, float t) => throw null!;
    public static float DeltaAngle(float a, float b) => throw null!;
    public static float Repeat(float t, float length) => throw null!;
    public static float PingPong(float t, float length) => throw null!;
    public static float MoveTowards(float a, float b, float step) => throw null!;
    public static float MoveTowardsAngle(float a, float b, float step) => throw null!;
    public static float SmoothStep(float a, float b, float t) => throw null!;
    /// <summary>
    /// The caller owns velocity, so keep one variable for each smoothed value and pass the same one
    /// on the next call.
    /// </summary>
    public static float SmoothDamp(float from, float to, ref float velocity, float time, float maxSpeed = float.PositiveInfinity, float dt = -1) => throw null!;
    public static float SmoothDampAngle(float from, float to, ref float velocity, float time, float maxSpeed = float.PositiveInfinity, float dt = -1) => throw null!;
    public static float PerlinNoise(float x, float y) => throw null!;
    public static bool Approximately(float a, float b) => throw null!;
}
