/*
 * Releases assets, either one given object or those unused, the latter asynchronously.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class Assets { public static AsyncOperation UnloadUnused() => throw null!; public static void Unload(VeltObject asset) => throw null!; }
