/*
 * Connects file access hooks to the sound engine, with one entry point for blocking reads and one
 * for asynchronous reads. The native stream calls work on handles from ZAPI_NativeStream_Create.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public static unsafe class SoundIo
{
    public static int ZInstallPkgStreamManager(OpenHook open, CloseHook close, ReadHook read) => throw null!;
    public static int ZEnableAsyncStreamManager(OpenHook open, CloseHook close, AsyncReadHook read, CancelHook cancel) => throw null!;
    /// <summary>
    /// Reports a finished transfer back, using the callback pointer and the transfer it belongs to.
    /// </summary>
    public static void ZInvokeTransferCallback(nint callback, AsyncIOTransferInfo* transfer, int result) => throw null!;
    /// <summary>
    /// The length is explicit, and the path memory must stay pinned during the call.
    /// </summary>
    public static nint ZAPI_NativeStream_Create(char* path, int length) => throw null!;
    public static void ZAPI_NativeStream_Close(nint s) => throw null!;
    public static long ZAPI_NativeStream_Seek(nint s, long offset, int origin) => throw null!;
    public static int ZAPI_NativeStream_Read(nint s, nint into, int count) => throw null!;
    public static long ZAPI_NativeStream_Position(nint s) => throw null!;
}
