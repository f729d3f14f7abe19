namespace Orvex.ZGame;

/// <param name="MaxLife">in seconds; an endless one has 0 or less</param>
public readonly record struct ClientBuff(long Uuid, float MaxLife);
