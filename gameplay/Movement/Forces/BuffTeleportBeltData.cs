namespace Orvex.ZGame;

/// <summary>A belt that carries the player along.</summary>
/// <param name="DirY">where to, in degrees</param>
/// <param name="Strength">metres per second</param>
/// <param name="IsImpactHover">also through the air</param>
public readonly record struct BuffTeleportBeltData(int BuffUuid, float DirY, float Strength, bool IsImpactHover, bool IsUseWeightFactor = true);
