/*
 * Defines a positioned read: each call states its own offset and count.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public delegate int ReadHook(nint stream, ulong offset, uint count, nint into);
