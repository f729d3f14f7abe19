namespace Halvor.Rendering;

/// <summary>Weapons, which wait for the body that holds them.</summary>
public sealed class ZWeaponPass : ZDrawObjectsPassSingleton<ZWeaponPass>;
