/*
 * Receives n bytes at p for a client; the raw pointer carries no length itself.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine.Net;

public unsafe delegate void DataCallback(byte* p, uint n, nint client);
