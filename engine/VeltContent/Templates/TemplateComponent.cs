/*
 * Keeps a component's fields as JSON, each beside the scope that resolves its references.
 */
using System.Text.Json;
using VeltContent.Graphs;

namespace VeltContent.Templates;

sealed class TemplateComponent(string label, Type type)
{
    public string Label => label;
    public Type Type => type;
    public Dictionary<string, (JsonElement Value, IReferences Scope)> Fields { get; } = [];
}
