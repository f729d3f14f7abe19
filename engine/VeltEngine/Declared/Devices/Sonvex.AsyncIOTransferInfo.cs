/*
 * Describes one asynchronous transfer; it is passed by pointer, so field order and widths fix its
 * memory layout.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public struct AsyncIOTransferInfo { public ulong uFilePosition; public uint uBufferSize, uRequestedSize; public nint pBuffer, pCallback, pCookie, pUserData; }
