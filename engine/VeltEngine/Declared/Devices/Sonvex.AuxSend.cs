/*
 * Pairs a bus with a send level for SoundEngine.SetAuxSends.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public struct AuxSend { public uint Bus; public float Level; }
