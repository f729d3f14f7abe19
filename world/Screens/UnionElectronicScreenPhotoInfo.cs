namespace Orvex;

/// <param name="StovrUrl">where the picture is stored</param>
public readonly record struct UnionElectronicScreenPhotoInfo(uint Id, string StovrUrl);
