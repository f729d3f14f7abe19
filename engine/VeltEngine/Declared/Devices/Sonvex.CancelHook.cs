/*
 * Defines the cancel hook, which must set all before it returns.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public unsafe delegate int CancelHook(nint stream, AsyncIOTransferInfo* transfer, out bool all);
