/*
 * Carries the collider as a raw ulong, without its scene handle.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace ZPhysx;

public struct RaycastHit { public Vector3 Point, Normal; public ulong ColliderId; public float Distance; }
