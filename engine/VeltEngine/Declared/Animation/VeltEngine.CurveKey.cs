/*
 * Stores one curve key; Time comes last in field order, which matters to code that reads the raw
 * layout.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine;

public struct CurveKey { public float Value, InTangent, OutTangent, Time; }
