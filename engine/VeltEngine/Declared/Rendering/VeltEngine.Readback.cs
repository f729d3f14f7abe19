/*
 * Brings GPU data back through callbacks; WaitAll is the blocking alternative to waiting for them.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public static class Readback { public static void Request(ComputeBuffer b, Action<ReadbackRequest> done) => throw null!; public static void Request(Texture t, int mip, Action<ReadbackRequest> done) => throw null!; public static void WaitAll() => throw null!; }
