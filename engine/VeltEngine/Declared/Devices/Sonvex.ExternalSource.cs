/*
 * Describes an external file and its codec for SoundEngine.Post, keyed by cookie.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public struct ExternalSource { public uint Cookie; public string File; public uint Codec; }
