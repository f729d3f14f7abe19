/*
 * Joins scene handle and pool id, since actor calls need both.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace ZPhysx;

public struct RigidActorId(nint scene, ulong poolId) { public nint Scene = scene; public ulong PoolId = poolId; }
