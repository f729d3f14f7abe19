using VexorServer.World;
using Zproto;

namespace VexorServer.Interactions;

/// <summary>Somebody or something that the clients place in a scene themselves.</summary>
/// <param name="EntId">its number in the scene</param>
/// <param name="TableId">the row of its kind</param>
/// <param name="Source">who keeps its state</param>
/// <param name="Offers">which interactions it offers, by its state</param>
public sealed record PlacedHost(EEntityType Type, int EntId, int TableId, Place Place, EEntitySourceType Source, (int State, int Interaction)[] Offers)
{
    const long MadeByClient = 1 << 14;

    public long Uuid => (long)EntId << 16 | (Source == EEntitySourceType.EntitySourceClient ? MadeByClient : 0) | (long)Type << 6;

    /// <summary>How far from its place clients may lead it, in metres.</summary>
    public float Leash { get; init; }

    /// <summary>Where one sits on it, and from how far away one can. Each has room for one.</summary>
    public (Place Place, float Range)[] Seats { get; init; } = [];
}
