namespace ZResource;

/// <summary>Where a bundle begins: package and offset in it.</summary>
public readonly record struct PkgEntry(uint Offset, ushort Index);
