namespace Halvor.Rendering;

/// <summary>Light along the edges of characters.</summary>
public sealed class ZRimPass : ZDrawObjectsPassSingleton<ZRimPass>;
