namespace Orvex.ZGame;

/// <param name="cacheParam">the slot of a skill</param>
public readonly record struct CachedInputKey(ECachedInputKeyType keyType, int cacheParam);
