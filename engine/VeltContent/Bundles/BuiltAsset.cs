/*
 * Carries one made asset, not yet packed, with the keys it refers to.
 */
using VeltEngine;

namespace VeltContent.Bundles;

sealed record BuiltAsset(string Address, AssetKind Kind, byte[] Content, params AssetKey[] References);
