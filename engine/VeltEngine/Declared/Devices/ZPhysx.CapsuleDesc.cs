/*
 * Adds radius and height, both zero by default, to shared settings.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace ZPhysx;

public struct CapsuleDesc { public ColliderCommon CommonDesc; public float Radius, Height; }
