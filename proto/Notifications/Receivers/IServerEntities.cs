using System.Diagnostics.CodeAnalysis;

namespace Zservice;

/// <summary>Entities as far as the server steers what they do.</summary>
public interface IServerEntities
{
    IServerPlayer? PlayerEnt { get; }

    /// <summary>What the player steers: the vehicle or the character itself.</summary>
    IServerActor? MainEnt { get; }

    bool TryGetEntity(long uuid, [NotNullWhen(true)] out IServerActor? entity);
}
