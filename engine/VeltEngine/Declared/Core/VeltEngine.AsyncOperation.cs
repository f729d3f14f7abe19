/*
 * Base handle for asynchronous work, watched by polling IsDone or through Completed, which passes
 * the operation itself.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public class AsyncOperation { public bool IsDone => throw null!; public float Progress => throw null!; public int Priority { get; set; } public event Action<AsyncOperation>? Completed { add { } remove { } } }
