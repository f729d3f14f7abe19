namespace ZResource;

/// <summary>Where the catalog finds an address.</summary>
/// <param name="InternalId">The address as text, known for scenes only.</param>
/// <param name="Hash">Under what the resource is registered: its address hash, or that of a sprite in it.</param>
/// <param name="RealAssetHash">Under what its bundle knows it.</param>
/// <param name="DepHash">The bundle that holds it.</param>
public readonly record struct ResourceLocation(string? InternalId, uint Hash, uint RealAssetHash, uint DepHash);
