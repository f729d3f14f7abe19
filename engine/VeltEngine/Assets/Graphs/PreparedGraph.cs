/*
 * Builds the nodes, components and plain objects of a stored graph in two phases. The constructor
 * decodes the record and names the assets it needs; Create makes the empty objects and links the
 * nodes; Fill lets a GraphReader set their fields. Between these two calls the objects wait in
 * nodes and parts, which Fill empties at its end, so each Create needs its own Fill before the
 * next.
 */
using MemoryPack;

namespace VeltEngine;

/// <summary>A template, a scene or a data asset. The roots of a scene come below an object that only holds them.</summary>
sealed class PreparedGraph : PreparedAsset
{
    readonly GraphData graph;
    readonly AssetKind kind;
    readonly string address;
    Scenode[] nodes = [];
    object?[] parts = [];

    public PreparedGraph(ReadOnlySpan<byte> content, AssetKind kind, string address)
    {
        (this.kind, this.address) = (kind, address);
        graph = MemoryPackSerializer.Deserialize<GraphData>(content)!;
        // Stored references give positions in this array, so the objects passed to Fill must come
        // in the same order.
        References = graph.Assets;
    }

    public override VeltObject Create()
    {
        var holder = kind == AssetKind.Scene ? new Scenode(address, withRect: false, 1) : null;
        nodes = new Scenode[graph.Nodes.Length];
        for (var i = 0; i < nodes.Length; i++)
        {
            var stored = graph.Nodes[i];
            nodes[i] = new(stored.Name, stored.HasRect, 4) { Layer = stored.Layer, Tag = stored.Tag, ActiveSelf = stored.Active };
            // A parent must be stored before its children: a later one would still be null here,
            // and the node would stay unlinked. Roots have a negative parent and go below the
            // holder, if there is one.
            if ((stored.Parent < 0 ? holder : nodes[stored.Parent]) is { } parent)
                nodes[i].Transform.Link(parent.Transform);
        }
        parts = Array.ConvertAll(graph.Parts, Construct);
        return holder ?? nodes.FirstOrDefault() ?? (VeltObject?)parts[0] ?? throw new InvalidDataException($"{address} holds nothing that can be made.");
    }

    /// <summary>
    /// A null for an unknown class keeps its place in parts, so the indices of the other parts
    /// still hold.
    /// </summary>
    object? Construct(GraphPart part)
    {
        var name = graph.Classes[part.Class].Name;
        if (StoredTypes.Find(name) is not { } type)
        {
            EngineConsole.LogError($"{address}: there is no class {name}; its object is left out.");
            return null;
        }
        if (part.Node < 0)
            return Activator.CreateInstance(type, nonPublic: true);
        var node = nodes[part.Node];
        // A node already has its transform, so the stored part stands for that one and no second
        // is made.
        if (type.IsAssignableTo(typeof(Transform)))
            return node.Transform;
        var component = ComponentClass.Of(type).Create();
        node.Attach(component);
        return component;
    }

    public override void Fill(VeltObject created, VeltObject?[] references)
    {
        var reader = new GraphReader(graph, nodes, parts, references, address);
        for (var i = 0; i < parts.Length; i++)
            if (parts[i] is { } part)
                reader.Set(part, graph.Parts[i].Class, graph.Parts[i].Values);
        // Parents first: a rectangle's place follows from theirs.
        foreach (var node in nodes)
            (node.Transform as RectTransform)?.Refresh(areaMoved: true);
        // Waits until all parts have their fields, so a callback can follow references within the
        // graph. Other assets of the same load may still be unfilled, as AssetLoad fills the
        // wanted one first.
        foreach (var part in parts)
            (part as IStoredCallbacks)?.AfterLoad();
        (nodes, parts) = ([], []);
    }
}
