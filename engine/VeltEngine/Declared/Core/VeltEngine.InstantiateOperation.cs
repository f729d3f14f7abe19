/*
 * Asynchronous instantiation whose Result is nullable and so needs a check.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public sealed class InstantiateOperation : AsyncOperation { public Scenode? Result => throw null!; public void Finish() => throw null!; }
