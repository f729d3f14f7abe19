/*
 * Asynchronous load result whose Asset is nullable, so check it.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public sealed class AssetOperation : AsyncOperation { public VeltObject? Asset => throw null!; }
