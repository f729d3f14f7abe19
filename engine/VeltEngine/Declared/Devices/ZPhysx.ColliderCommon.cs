/*
 * Sequential layout keeps the fields in declared order, and Size requests 36 bytes overall.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace ZPhysx;

[StructLayout(LayoutKind.Sequential, Size = 36)] public struct ColliderCommon { public Pose Pose; public ushort QueryGroup, SimulationGroup; public bool IsTrigger; }
