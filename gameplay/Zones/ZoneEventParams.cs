namespace Orvex.ZGame;

/// <summary>Tells scripts who has crossed the border of a zone.</summary>
/// <param name="IsGroup">it is about the group of the zone</param>
public sealed record ZoneEventParams(bool IsGroup, int GroupId, int ZoneEntId, EventEntityParams EventEntityParams);
