namespace Halvor.Rendering;

/// <summary>Parts of characters that one can see through.</summary>
public sealed class ZDrawTransparentCharacterPass : ZDrawObjectsPassSingleton<ZDrawTransparentCharacterPass>;
