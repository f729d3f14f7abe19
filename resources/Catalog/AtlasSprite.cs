namespace ZResource;

/// <summary>A sprite that lies in an atlas.</summary>
public readonly record struct AtlasSprite(uint Atlas, FixedString64 Name);
