using System.Runtime.InteropServices;

namespace ZPhysx;

[StructLayout(LayoutKind.Sequential, Size = 36)]
public struct ColliderCommon
{
    /// <summary>In the frame of the actor.</summary>
    public Pose Pose;

    public ushort QueryGroup, SimulationGroup;
    public bool IsTrigger;
}
