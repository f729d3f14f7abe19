namespace VeltEngine.Files;

/// <summary>Where one file lies in the packages.</summary>
public readonly record struct PackageEntry(uint Name, ushort Package, int Offset, int Length);
