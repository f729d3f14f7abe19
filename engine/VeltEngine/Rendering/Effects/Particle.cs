using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>The fourth lanes hold the part of its life that is over, and how much of it passes in a second: one step moves and ages it.</summary>
struct Particle
{
    public Vector128<float> Place, Motion;
    public float Size, Angle, Spin;
    public uint Number;
}
