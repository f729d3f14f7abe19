using VexorServer.Keeping;

namespace VexorServer.World;

/// <summary>The time of the world alone: ahead of ours, by less than one of its days. It goes on evenly, whatever ours is set to.</summary>
sealed class WorldClock(TimeProvider ours, TimeSpan ahead) : TimeProvider
{
    readonly DateTimeOffset begin = ours.GetUtcNow() + ahead;
    readonly long begun = ours.GetTimestamp();

    public override long TimestampFrequency => ours.TimestampFrequency;

    /// <summary>A new world begins at the hour that the options ask for. One that is kept goes on as it was.</summary>
    public static TimeProvider Of(ServerOptions options)
    {
        if (options.FirstHour is not { } hour)
            return new WorldClock(options.Clock, TimeSpan.Zero);
        var record = new KeptRecord<KeptClock>(options.Kept, "world", "clock");
        var kept = record.Read(Check) ?? new(FireworkTables.SecondsUntil(hour, options.Clock.GetUtcNow().ToUnixTimeMilliseconds()));
        record.Write(kept);
        return new WorldClock(options.Clock, TimeSpan.FromSeconds(kept.Ahead));
    }

    static void Check(KeptClock clock)
    {
        if (clock.Ahead is < 0 or > 24 * 60 * 60)
            throw new InvalidDataException($"The world can't be ahead by {clock.Ahead} s.");
    }

    public override long GetTimestamp() => ours.GetTimestamp();

    public override DateTimeOffset GetUtcNow() => begin + ours.GetElapsedTime(begun);
}
