/*
 * Answers static physics queries; QueriesHitTriggers is fixed at false and has no setter.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine.Physics;

public static class PhysicsSettings { public static bool GetIgnoreLayerCollision(int a, int b) => throw null!; public static bool QueriesHitTriggers => false; }
