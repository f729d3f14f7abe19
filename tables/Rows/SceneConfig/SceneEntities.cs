using DAraz.Pool.Collections;
using Zproto;

namespace Orvex;

/// <summary>The views of all entities placed in one scene; it owns them.</summary>
sealed class SceneEntities
{
    public ZDictionary<long, IEntityConfig> All = ZDictionary<long, IEntityConfig>.Rent(8, true);
    public readonly EntityLayers Client = new();

    /// <summary>Entities whose state the server keeps for a player or for the scene.</summary>
    public readonly EntityLayers ServerState = new();

    /// <summary>Where groups have their centre, and how many belong to them.</summary>
    public readonly Dictionary<int, (Vector3 Center, int Count)> Groups = [];

    public void Add(long uuid, IEntityConfig config)
    {
        All.Add(uuid, config);
        switch (config.SourceType)
        {
            case EEntitySourceType.EntitySourceClient:
                Client.Add(uuid, config);
                break;
            case EEntitySourceType.EntitySourceUser or EEntitySourceType.EntitySourceScene:
                ServerState.Add(uuid, config);
                break;
        }
        if (config.CheckViewByGroup && config.GroupId != 0)
        {
            var (center, count) = Groups.GetValueOrDefault(config.GroupId);
            Groups[config.GroupId] = (center + config.Position, count + 1);
        }
    }

    /// <summary>Turns the sums of positions into centres, once all entities are there.</summary>
    public void CalculateGroups()
    {
        foreach (var (group, (sum, count)) in Groups)
            Groups[group] = (sum / count, count);
    }

    public void Return()
    {
        Client.Return();
        ServerState.Return();
        ZDictionary.Return(ref All!);
    }
}
