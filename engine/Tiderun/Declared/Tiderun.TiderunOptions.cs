/*
 * Holds one optional error callback, null until somebody sets it.
 */
#pragma warning disable

namespace Tiderun;

public sealed class TiderunOptions { public Action<Exception>? OnError; }
