using Zproto;

namespace VexorServer.Fights;

/// <summary>What lies on somebody for a while.</summary>
sealed class Buff(BuffRule rule, BuffInfo info)
{
    public BuffRule Rule => rule;

    /// <summary>As clients are told.</summary>
    public BuffInfo Info => info;

    public Fighter? From { get; init; }

    /// <summary>Scene time, ms.</summary>
    public long NextTick { get; set; }

    public long EndsAt => rule.Seconds > 0 ? info.CreateTime + info.Duration : long.MaxValue;
}
