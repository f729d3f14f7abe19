/*
 * Adds a radius, zero by default, to the shared settings.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace ZPhysx;

public struct SphereDesc { public ColliderCommon CommonDesc; public float Radius; }
