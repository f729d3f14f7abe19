namespace VexorServer.Keeping;

/// <param name="Ahead">seconds by which the world's time is ahead of ours</param>
public sealed record KeptClock(long Ahead);
