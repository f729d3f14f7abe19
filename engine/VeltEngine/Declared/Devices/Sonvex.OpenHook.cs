/*
 * Defines the open hook, which must assign both stream and size before returning.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public unsafe delegate int OpenHook(nint name, int charSize, FileSystemFlags* flags, out nint stream, out uint size);
