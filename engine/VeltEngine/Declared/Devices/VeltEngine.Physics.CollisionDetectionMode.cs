/*
 * Fixes each value explicitly, so reordering names changes no number; the default is Discrete.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine.Physics;

public enum CollisionDetectionMode { Discrete = 0, Continuous = 1, ContinuousDynamic = 2, ContinuousSpeculative = 3 }
