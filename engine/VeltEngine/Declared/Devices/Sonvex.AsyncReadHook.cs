/*
 * Defines the hook that starts a read on a stream from a transfer description.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public unsafe delegate int AsyncReadHook(nint stream, AsyncIOTransferInfo* transfer);
