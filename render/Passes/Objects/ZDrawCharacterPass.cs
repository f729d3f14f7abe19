namespace Halvor.Rendering;

/// <summary>Solid parts of characters.</summary>
public sealed class ZDrawCharacterPass : ZDrawObjectsPassSingleton<ZDrawCharacterPass>;
