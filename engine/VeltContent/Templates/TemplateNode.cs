using System.Text.Json;
using VeltContent.Graphs;

namespace VeltContent.Templates;

/// <summary>An object of a template in the making.</summary>
sealed class TemplateNode(string name, TemplateNode? parent, TemplateScope scope)
{
    public string Name => name;
    public TemplateNode? Parent => parent;

    /// <summary>The file it stands in; included templates have their own.</summary>
    public TemplateScope Scope => scope;

    public List<TemplateNode> Children { get; } = [];
    public List<TemplateComponent> Components { get; } = [];
    public int Layer { get; set; }
    public string Tag { get; set; } = "";
    public bool Active { get; set; } = true;

    /// <summary>Fields of the transform.</summary>
    public Dictionary<string, (JsonElement Value, IReferences Scope)> Place { get; } = [];
    public bool HasRect { get; set; }

    /// <summary>Position among all objects, parents first.</summary>
    public int Index { get; set; }

    /// <summary>Position of its first component among those of all objects. The transform stands before it.</summary>
    public int FirstComponent { get; set; }

    public string Path => parent == null ? name : $"{parent.Path}/{name}";

    public IEnumerable<TemplateNode> All => Children.SelectMany(child => child.All).Prepend(this);

    /// <summary>Finds a component by its class name; "Name 2" is the second of the class.</summary>
    public TemplateComponent? Find(string label) => Components.Find(component => component.Label == label);
}
