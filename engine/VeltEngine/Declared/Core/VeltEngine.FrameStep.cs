/*
 * Tree node of the frame loop; copies of the struct share one Steps array.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct FrameStep { public Type Type; public FrameStep[] Steps; public Action? Update; }
