using VeltContent.Graphs;
using VeltEngine;

namespace VeltContent.Templates;

/// <summary>What "#name" and addresses mean in one template file.</summary>
/// <param name="rootName">What the file calls its object; who includes it may call it differently.</param>
sealed class TemplateScope(SourceView build, GraphBuilder graph, string file, string? rootName = null) : IReferences
{
    public string File => file;
    public List<TemplateNode> Roots { get; } = [];

    public (GraphTarget Target, int Index) Find(string text, Type wanted)
    {
        if (!text.StartsWith('#'))
            return (GraphTarget.Asset, graph.IndexOf(build.Need(text, wanted)));
        // A field that takes any component says which it wants.
        if (text.LastIndexOf('.') is var dot and > 0)
        {
            var owner = FindNode(text[1..dot]);
            return owner.Components.FindIndex(component => component.Label == text[(dot + 1)..]) is >= 0 and var index
                ? (GraphTarget.Part, owner.FirstComponent + index) : throw new FormatException($"{text[..dot]} has no {text[(dot + 1)..]}");
        }
        var node = FindNode(text[1..]);
        if (wanted.IsSubclassOf(typeof(Component)) && !wanted.IsAssignableFrom(typeof(Transform))
            && !(wanted == typeof(RectTransform) && node.HasRect) && !node.Components.Exists(component => component.Type.IsAssignableTo(wanted)))
            throw new FormatException($"{text} has no {wanted.Name}");
        return (GraphTarget.Node, node.Index);
    }

    /// <summary>By name, or by the end of the path where several have the name. The file's own objects come before those of included ones.</summary>
    public TemplateNode FindNode(string path)
    {
        var found = Roots.SelectMany(root => root.All.Where(node => $"/{rootName ?? root.Name}{node.Path[root.Path.Length..]}".EndsWith('/' + path, StringComparison.Ordinal))).ToArray();
        var own = found.Where(node => node.Scope == this || node.Parent?.Scope == this).ToArray();
        if (own.Length > 0)
            found = own;
        return found.Length switch
        {
            1 => found[0],
            0 => throw new FormatException($"there is no object #{path}"),
            _ => throw new FormatException($"#{path} can be {string.Join(" or ", found.Select(node => '#' + node.Path))}"),
        };
    }
}
