namespace VexorServer.Interactions;

/// <summary>What a player is doing with somebody or something.</summary>
sealed class Usage(PlacedHost host, int seat, InteractionRule rule)
{
    public PlacedHost Host => host;
    public int Seat => seat;
    public InteractionRule Rule => rule;
    public int Stage { get; set; }

    /// <summary>Scene time, ms.</summary>
    public long StageBegunAt { get; set; }

    /// <summary>What the client has done of the stage.</summary>
    public HashSet<Zproto.EInteractionAction> Done { get; } = [];
}
