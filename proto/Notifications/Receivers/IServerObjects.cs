using Zproto;

namespace Zservice;

/// <summary>Objects whose state the server decides: for everybody, or for this player alone.</summary>
public interface IServerObjects
{
    void UpdateAllPersonEntityData(MapField<long, ServerStateObjectInteractionParam> objects);

    void UpdatePersonEntityData(ServerStateObjectInteractionParam entry);

    void UpdateAllServerStateEntityData(RepeatedField<ServerStateObjectInteractionParam> objects);

    void UpdateServerStateEntityData(ServerStateObjectInteractionParam entry);
}
