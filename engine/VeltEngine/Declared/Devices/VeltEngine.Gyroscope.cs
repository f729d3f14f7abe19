/*
 * Reads device attitude as a quaternion; Supported reports availability, and Enabled starts out
 * false.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine;

public sealed class Gyroscope { public bool Supported => throw null!; public bool Enabled { get; set; } public float UpdateInterval { get; set; } public Quaternion Attitude => throw null!; }
