/*
 * Stores half extents: a box 2 units wide carries 1.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace ZPhysx;

public struct BoxDesc { public ColliderCommon CommonDesc; public Vector3 HalfSize; }
