/*
 * Builds the graph of nodes and components for a template or a scene and serializes it as one
 * asset. Build lets a TemplateReader fill the scope with root nodes, runs the three binding steps
 * on each root, and then Write numbers the nodes and adds them with their parts to the
 * GraphBuilder that reader and scope share. Read stops after the reading and returns the bare
 * node, without binding or writing.
 */
using System.Text.Json;
using MemoryPack;
using VeltContent.Bundles;
using VeltContent.Effects;
using VeltContent.Graphs;
using VeltContent.Templates;
using VeltEngine;

namespace VeltContent.Sources;

/// <summary>A template, which is one object, or a scene, which has a list of them as "objects".</summary>
sealed class TemplateSource(string file, string address, AssetKind kind) : ContentSource(file, address)
{
    public AssetKind Kind => kind;

    // Every scene has its own bundle.
    public override string Folder => kind == AssetKind.Scene ? Address : base.Folder;

    public override IEnumerable<(string, AssetKind)> Assets => [(Address, kind)];

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        var graph = new GraphBuilder();
        var scope = new TemplateScope(build, graph, File);
        var reader = new TemplateReader(build, graph);
        var json = ContentJson.Parse(File);
        GraphData data;
        try
        {
            if (kind == AssetKind.Scene)
                foreach (var root in json.GetProperty("objects").EnumerateArray())
                    reader.Read(root, null, scope);
            else
                reader.Read(json, null, scope);
            // Binding starts when all roots of a scene have been read, and must end before Write,
            // which numbers the components that the nodes have by then.
            foreach (var root in scope.Roots)
            {
                SkinBinding.Bind(root, build);
                BinderEntries.Bind(root);
                EffectParts.Bind(root);
            }
            data = Write(scope, graph);
        }
        catch (Exception e) when (e is FormatException or InvalidOperationException or KeyNotFoundException)
        {
            throw Error(e.Message);
        }
        // This stands outside the try because C# allows no yield return in a try block that has a
        // catch; hence data is declared before it.
        yield return new(Address, kind, MemoryPackSerializer.Serialize(data), data.Assets);
    }

    /// <summary>The template's object, for those who want to know what is in it.</summary>
    public TemplateNode Read(SourceView build)
    {
        var graph = new GraphBuilder();
        try
        {
            return new TemplateReader(build, graph).Read(ContentJson.Parse(build.Use(File)), null, new TemplateScope(build, graph, File));
        }
        catch (Exception e) when (e is FormatException or InvalidOperationException or KeyNotFoundException)
        {
            throw Error(e.Message);
        }
    }

    static GraphData Write(TemplateScope scope, GraphBuilder graph)
    {
        var nodes = scope.Roots.SelectMany(root => root.All).ToArray();
        // Counts the parts so far. A node's place takes one number and its components follow: with
        // two components on the first node, its place is 0 and its FirstComponent 1, and the
        // second node has its place at 3 and FirstComponent 4.
        var parts = 0;
        for (var i = 0; i < nodes.Length; i++)
        {
            (nodes[i].Index, nodes[i].FirstComponent) = (i, parts + 1);
            parts = nodes[i].FirstComponent + nodes[i].Components.Count;
        }
        // A second pass, since a node's entry needs the index of its parent. Parts are added in
        // the order in which they were numbered, the place first; another order would make
        // FirstComponent point at the wrong part.
        foreach (var node in nodes)
        {
            graph.Nodes.Add(new(node.Name, node.Parent?.Index ?? -1, node.Layer, node.Tag, node.Active, node.HasRect));
            Add(node, node.HasRect ? typeof(RectTransform) : typeof(Transform), node.Place);
            foreach (var component in node.Components)
                Add(node, component.Type, component.Fields);
        }
        return graph.Finish();

        void Add(TemplateNode node, Type type, Dictionary<string, (JsonElement, IReferences)> fields)
        {
            try
            {
                graph.AddPart(type, node.Index, fields);
            }
            catch (FormatException e)
            {
                // Puts the node's path and the part's type before the message, which Build then
                // passes on as an error of the file.
                throw new FormatException($"{node.Path}, {type.Name}: {e.Message}");
            }
        }
    }
}
