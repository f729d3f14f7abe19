/*
 * Passed to Readback callbacks; check HasError before reading the data span.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class ReadbackRequest { public bool Done => throw null!; public bool HasError => throw null!; public ReadOnlySpan<T> GetData<T>() where T : unmanaged => throw null!; }
