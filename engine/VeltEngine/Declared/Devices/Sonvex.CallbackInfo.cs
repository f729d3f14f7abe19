/*
 * Carries a callback's playing id and its Scenode, which may be null.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public class CallbackInfo { public uint PlayingId; public Scenode? On; }
