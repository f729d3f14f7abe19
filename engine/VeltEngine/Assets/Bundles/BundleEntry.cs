namespace VeltEngine;

/// <param name="Offset">From the beginning of the bundle.</param>
/// <param name="Check">Checksum of the packed bytes.</param>
/// <param name="Address">The asset's full address, for its name and for messages.</param>
readonly record struct BundleEntry(uint Name, AssetKind Kind, BundleCodec Codec, uint Offset, uint PackedLength, uint Length, uint Check, string Address);
