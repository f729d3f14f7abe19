namespace Orvex.ZGame;

/// <summary>An entry of the table of a <see cref="PerfectHash"/>.</summary>
public record struct HashSeed(int X, int Y);
