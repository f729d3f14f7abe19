namespace VexorServer.Keeping;

/// <summary>A home as it was left.</summary>
/// <param name="Residents">the owner first</param>
/// <param name="Garden">all that stands there, and how it is lit and painted, as clients are told</param>
public sealed record KeptHome(KeptResident[] Residents, byte[] Garden, byte[] Rooms, byte[]? Loom = null);
