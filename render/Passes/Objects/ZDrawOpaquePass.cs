namespace Halvor.Rendering;

/// <summary>Solid things of the scene.</summary>
public sealed class ZDrawOpaquePass : ZDrawObjectsPassSingleton<ZDrawOpaquePass>;
