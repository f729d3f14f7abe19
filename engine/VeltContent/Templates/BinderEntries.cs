/*
 * Moves the "bind" names of a template's components into the list field of the binder each belongs
 * to. Bind walks the tree once, groups the entries by binder, then stores each group as JSON with
 * one shared BinderEntries as its scope. Entries point to components by their position in targets,
 * written as text; Find turns that text back into a component index when the field is resolved.
 */
using System.Text.Json;
using VeltContent.Graphs;
using VeltEngine;

namespace VeltContent.Templates;

/// <summary>Enters each component that has a "bind" under this name in the next binder above, where scripts find it.</summary>
sealed class BinderEntries : IReferences
{
    const string Binder = "ZUIBinder", List = "UIBinderList", Switch = "ZUIComp", AnyType = "RectTransform";

    /// <summary>
    /// Only added to, since the texts in the entries are positions in it.
    /// </summary>
    readonly List<(TemplateNode Node, TemplateComponent Component)> targets = [];

    /// <exception cref="FormatException">Two parts of a binder have the same name.</exception>
    public static void Bind(TemplateNode root)
    {
        var references = new BinderEntries();
        var binders = new Dictionary<TemplateComponent, Dictionary<string, object>>();
        foreach (var node in root.All)
            foreach (var component in node.Components)
            {
                // Taken out even where no binder is found, so that "bind" does not stay among the
                // fields of the class.
                if (!component.Fields.Remove("bind", out var bind))
                    continue;
                // A part that stands alone has no binder; its names count where it is included.
                if (FindBinder(component.Type.Name == Binder ? node.Parent : node) is not { } binder)
                    continue;
                var name = bind.Value.GetString()!;
                if (!binders.TryGetValue(binder, out var entries))
                    binders.Add(binder, entries = []);
                if (!entries.TryAdd(name, references.Enter(name, node, component, KindOf(binder, component))))
                    throw new FormatException($"{node.Path}: another part is bound as {name}; an object with a {Binder} has names of its own");
            }
        foreach (var (binder, entries) in binders)
            if (!binder.Fields.TryAdd(List, (JsonSerializer.SerializeToElement(entries.Values), references)))
                throw new FormatException($"a {Binder} has either a {List} or parts with \"bind\"");
    }

    public (GraphTarget Target, int Index) Find(string text, Type wanted)
    {
        // The index is worked out only when asked for, so FirstComponent must be set by then: with
        // 7, the node's third component gets 9.
        var (node, component) = targets[int.Parse(text)];
        return (GraphTarget.Part, node.FirstComponent + node.Components.IndexOf(component));
    }

    Dictionary<string, object> Enter(string name, TemplateNode node, TemplateComponent component, string kind)
    {
        var entry = new Dictionary<string, object> { ["Name"] = name, ["Type"] = kind, ["Comp"] = Refer(node, component) };
        if (node.Find(Switch) is { } shown)
            (entry["BindUIComp"], entry["UIComp"]) = (true, Refer(node, shown));
        return entry;
    }

    string Refer(TemplateNode node, TemplateComponent component)
    {
        targets.Add((node, component));
        return $"{targets.Count - 1}";
    }

    /// <summary>
    /// The nearest binder, the node's own included. Bind starts at the parent for a binder's own
    /// name, so that it is not entered in itself.
    /// </summary>
    static TemplateComponent? FindBinder(TemplateNode? node)
    {
        for (; node != null; node = node.Parent)
            if (node.Components.Find(component => component.Type.Name == Binder) is { } binder)
                return binder;
        return null;
    }

    /// <summary>Not every class has a kind of its own.</summary>
    static string KindOf(TemplateComponent binder, TemplateComponent component)
    {
        // The names come from the enum type of the list element's Type field; a class without one
        // of the same name is entered as RectTransform.
        var kinds = StoredClass.Of(binder.Type).Find(List)!.Type.Element!.Type.GetField("Type")!.FieldType;
        return Enum.IsDefined(kinds, component.Type.Name) ? component.Type.Name : AnyType;
    }
}
