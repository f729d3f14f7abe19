/*
 * Links managed objects to platform class names; Provide accepts any object, so types go
 * unchecked.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine.Platform;

public static class PlatformBridge { public static void Provide(string className, object standIn) => throw null!; public static PlatformObject Activity => throw null!; }
