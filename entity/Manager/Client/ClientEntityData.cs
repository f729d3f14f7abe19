using Zproto;

namespace Orvex.ZGame;

/// <summary>An entity of the client that waits to be made: one placed in the scene, or one that somebody summoned.</summary>
readonly record struct ClientEntityData(long Uuid, EEntityType EntType)
{
    /// <summary>0 for a summoned one.</summary>
    public int EntId { get; init; }

    /// <summary>Who keeps its state: this client, or the server for one player or for all.</summary>
    public EEntitySourceType SourceType { get; init; } = EEntitySourceType.EntitySourceClient;

    /// <summary>The template of a summoned one.</summary>
    public int ConfigId { get; init; }

    /// <summary>Null leaves it to the configuration.</summary>
    public Vector3? Pos { get; init; }

    public Quaternion Rot { get; init; }

    /// <summary>It is seen to come into being.</summary>
    public bool IsBorn { get; init; }

    /// <summary>0 for one that nobody summoned.</summary>
    public long SummonerUuid { get; init; }

    public bool RemoveWithSummoner { get; init; }
    public bool CheckInView { get; init; }

    /// <summary>Null for all but furniture.</summary>
    public HomeEntityData? Home { get; init; }
}
