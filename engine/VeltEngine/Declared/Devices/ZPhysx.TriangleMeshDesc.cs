/*
 * Names its mesh by id; Scale defaults to zero, so set it.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace ZPhysx;

public struct TriangleMeshDesc { public ColliderCommon CommonDesc; public int MeshId; public Vector3 Scale; }
