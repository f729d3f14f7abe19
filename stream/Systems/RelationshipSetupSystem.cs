/*
 * Links a scene's entities by the uuids listed in StreamingQuarnConf, in one pass. OnUpdate maps
 * uuids to entities, fills the member buffers of the layers, lets LinkGroup give groups their
 * proxy and children, and empties the map. LayerUpdateSystem and EntityHlodSystem later walk these
 * buffers.
 */
using DAraz;
using VeltEngine.Entities;

namespace Orvex.Streaming.Quarn;

/// <summary>Once all entities of a scene exist, gives layers their members and groups their stand-in and children.</summary>
[InGroup(typeof(StreamingSystemGroup), First = true)]
public sealed class RelationshipSetupSystem : EntitySystem
{
    /// <summary>
    /// Sets a group's first wait; EntityHlodSystem renews it from its own constant of the same
    /// value.
    /// </summary>
    const int FramesBeforeSwitch = 2;

    readonly Dictionary<uint, Entity> objects = [];
    EntityQuery allChildBufferQuery_ = null!, hlodChildBufferQuery_ = null!, objectQuery_ = null!;

    protected override void OnCreate()
    {
        allChildBufferQuery_ = Keep(Store.Query().All<LayerBaseInfoComponent>());
        hlodChildBufferQuery_ = Keep(Store.Query().All<HlodInfoComponent>());
        objectQuery_ = Keep(Store.Query().All<InfoComponent>());
    }

    protected override void OnUpdate()
    {
        // Another scene needs the system enabled again, since it turns itself off with each pass.
        Enabled = false;
        foreach (var chunk in objectQuery_)
            foreach (var i in chunk)
            {
                var (uuid, entity) = (chunk.Column<InfoComponent>()[i].Uuid, chunk.Entities[i]);
                if (objects.TryGetValue(uuid, out var other))
                    ZDebug.LogError("[RelationshipSetupSystem] Child {0} is already in the map, c:{1} oldc:{2}", uuid, entity, other);
                // With a duplicate uuid the later entity wins, after the error is logged.
                objects[uuid] = entity;
            }
        foreach (var chunk in allChildBufferQuery_)
            foreach (var i in chunk)
                foreach (var layer in StreamingQuarnConf.Layers)
                    if (layer.Token == chunk.Column<LayerBaseInfoComponent>()[i].Token)
                        foreach (var uuid in layer.Members)
                            if (objects.TryGetValue(uuid, out var member))
                                chunk.Buffer<LinkedGroup>(i).Add(new() { Value = member });
        // Works on a list of entities instead of the chunks, because LinkGroup adds a component
        // while the loop runs.
        foreach (var hlod in hlodChildBufferQuery_.ToEntities(VeltEngine.Allocator.Frame))
            LinkGroup(hlod);
        objects.Clear();
    }

    void LinkGroup(Entity hlod)
    {
        Store.Add(hlod, new HlodSyncDelayComponent(FramesBeforeSwitch));
        var info = Store.Get<HlodInfoComponent>(hlod);
        if (!objects.TryGetValue(info.Uuid, out var proxy))
            return;
        Store.Set(hlod, new HlodProxyComponent(proxy));
        foreach (var group in StreamingQuarnConf.Hlods)
            if (group.Token == info.Token)
                foreach (var uuid in group.Children)
                    if (objects.TryGetValue(uuid, out var child))
                        Store.Buffer<HlodChildBufferComponent>(hlod).Add(new(child));
    }
}
