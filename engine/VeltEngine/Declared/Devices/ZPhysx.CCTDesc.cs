/*
 * Nests a capsule, so shared collider settings sit at Capsule.CommonDesc.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace ZPhysx;

public struct CCTDesc { public CapsuleDesc Capsule; public float MinMoveDistance, StepOffset, SkinWidth, SlopeLimit; }
