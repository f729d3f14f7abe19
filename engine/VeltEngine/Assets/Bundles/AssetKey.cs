namespace VeltEngine;

/// <summary>Names an asset across all bundles. Several kinds may share one name: a texture and its sprite do.</summary>
readonly record struct AssetKey(uint Bundle, uint Name, AssetKind Kind);
