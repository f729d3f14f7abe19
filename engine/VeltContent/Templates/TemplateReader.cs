/*
 * Builds a tree of TemplateNode from JSON. Read makes the node or has Include read it from another
 * template file, then Apply carries out the members in the order they are written, calling Read
 * again for children. Because of this, members of the including object override what the template
 * set, and "model" must stand before children that hang on its bones. Fields are stored
 * unresolved, each with the scope of the file that wrote it.
 */
using System.Text.Json;
using VeltContent.Graphs;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Templates;

/// <summary>Reads the text form of templates, scenes and screens.</summary>
sealed class TemplateReader(SourceView build, GraphBuilder graph)
{
    static readonly JsonElement DefaultRect = JsonSerializer.SerializeToElement(new object[] { "center", 100, 100 });

    /// <summary>
    /// Addresses of the templates being read at this moment, to notice one that includes itself at
    /// any depth.
    /// </summary>
    readonly Stack<string> including = new();

    /// <param name="parent">The object it will hang below.</param>
    public TemplateNode Read(JsonElement json, TemplateNode? parent, TemplateScope scope, string? name = null)
    {
        TemplateNode node;
        if (json.TryGetProperty("template", out var template))
            node = Include(template.GetString()!, parent, scope, name ?? Text(json, "name"));
        else
        {
            node = new(name ?? Text(json, "name") ?? throw new FormatException("an object needs a name"), parent, scope) { Layer = parent?.Layer ?? 0 };
            if (parent == null)
                scope.Roots.Add(node);
        }

        foreach (var member in json.EnumerateObject())
            try
            {
                Apply(node, member, scope);
            }
            catch (FormatException e) when (!e.Message.StartsWith(node.Path, StringComparison.Ordinal))
            {
                // The path is added once: a message from a child already starts with the child's
                // path, which starts with this one.
                throw new FormatException($"{node.Path}: {e.Message}");
            }
        // Comes after all members, since only then are the components known; a rect that was given
        // is kept.
        if (!node.HasRect && node.Components.Exists(component => component.Type.IsDefined(typeof(NeedsRectAttribute), true)))
            SetRect(node, DefaultRect, scope);
        return node;
    }

    void Apply(TemplateNode node, JsonProperty member, TemplateScope scope)
    {
        var value = member.Value;
        switch (member.Name)
        {
            case "name" or "template" or "bone":
                break;
            case "layer":
                node.Layer = LayerMask.NameToLayer(value.GetString()!) is var layer and >= 0 ? layer : throw new FormatException($"there is no layer {value}");
                break;
            case "tag":
                node.Tag = value.GetString()!;
                break;
            case "active":
                node.Active = value.GetBoolean();
                break;
            case "rect":
                SetRect(node, value, scope);
                break;
            case "position":
                node.Place["localPosition_"] = (value, scope);
                break;
            case "angles":
                node.Place["localRotation_"] = (value, scope);
                break;
            case "scale":
                node.Place["localScale_"] = (value, scope);
                break;
            case "model":
                AddBones(node, build.Model(value.GetString()!), scope);
                break;
            case "components":
                foreach (var component in value.EnumerateObject())
                    SetComponent(node, component, scope);
                break;
            case "children":
                foreach (var child in value.EnumerateArray())
                {
                    var parent = Text(child, "bone") is { } bone ? BoneOf(node, bone) : node;
                    // The child joins the list only when it is complete, so until then searches
                    // from above do not find it.
                    parent.Children.Add(Read(child, parent, scope));
                }
                break;
            case "set":
                foreach (var change in value.EnumerateObject())
                    SetField(node, change, scope);
                break;
            default:
                throw new FormatException($"an object has no \"{member.Name}\"");
        }
    }

    static TemplateNode BoneOf(TemplateNode node, string name) =>
        node.All.FirstOrDefault(bone => bone.Name == name) ?? throw new FormatException($"the model has no bone {name}");

    TemplateNode Include(string address, TemplateNode? parent, TemplateScope outer, string? name)
    {
        if (including.Contains(address))
            throw new FormatException($"the template {address} includes itself");
        including.Push(address);
        var (file, json) = build.TemplateText(address);
        // "#name" inside the template is looked up from its own root, under the name its file
        // gives, even if the includer renames it.
        var scope = new TemplateScope(build, graph, file, Text(json, "name"));
        var node = Read(json, parent, scope, name);
        // Read enters only objects without a parent in the scope it is given. One with a parent is
        // therefore added to the template's scope here; one without is already there and still has
        // to become a root of the outer scope.
        if (parent != null)
            scope.Roots.Add(node);
        else
            outer.Roots.Add(node);
        including.Pop();
        return node;
    }

    static void AddBones(TemplateNode node, ModelSource model, TemplateScope scope)
    {
        var made = new Dictionary<string, TemplateNode>();
        foreach (var bone in model.Bones)
        {
            // A parent bone must come before its children in Bones, or this lookup throws.
            var parent = bone.Parent == null ? node : made[bone.Parent];
            var child = made[bone.Name] = new(bone.Name, parent, scope) { Layer = node.Layer };
            parent.Children.Add(child);
            child.Place["localPosition_"] = (Row(bone.Position.X, bone.Position.Y, bone.Position.Z), scope);
            child.Place["localRotation_"] = (Row(bone.Rotation.X, bone.Rotation.Y, bone.Rotation.Z, bone.Rotation.W), scope);
            child.Place["localScale_"] = (Row(bone.Scale.X, bone.Scale.Y, bone.Scale.Z), scope);
        }

        static JsonElement Row(params float[] numbers) => JsonSerializer.SerializeToElement(numbers);
    }

    static void SetRect(TemplateNode node, JsonElement value, TemplateScope scope)
    {
        node.HasRect = true;
        // Only the fields named by the form change; a rect given as an object leaves the others as
        // a template set them.
        foreach (var (field, element) in RectForms.Parse(value))
            node.Place[field] = (element, scope);
    }

    void SetComponent(TemplateNode node, JsonProperty component, TemplateScope scope)
    {
        // A component with the same label is kept and gets only the given fields replaced, so an
        // includer can adjust what a template has.
        var known = node.Find(component.Name);
        if (known == null)
        {
            // "ZImage 2" gives the class ZImage, while the label keeps the number.
            var space = component.Name.LastIndexOf(' ');
            var name = space < 0 ? component.Name : component.Name[..space];
            node.Components.Add(known = new(component.Name, build.ClassOf(name, typeof(Component))));
        }
        foreach (var field in component.Value.EnumerateObject())
            known.Fields[field.Name] = (field.Value, scope);
    }

    /// <summary>"label/ZImage.color_" sets a field of an object below; without a path one of the object itself.</summary>
    static void SetField(TemplateNode node, JsonProperty change, TemplateScope scope)
    {
        // In "label/ZImage.color_" the last dot is at 12 and the last slash before it at 5, so the
        // object is "label", the component "ZImage" and the field "color_". Without a dot no
        // component is found and it throws.
        var dot = change.Name.LastIndexOf('.');
        var slash = change.Name.LastIndexOf('/', Math.Max(dot, 0));
        var target = slash < 0 ? node : node.All.FirstOrDefault(n => n.Path == $"{node.Path}/{change.Name[..slash]}");
        var component = dot < 0 ? null : target?.Find(change.Name[(slash + 1)..dot]);
        if (component == null)
            throw new FormatException($"\"{change.Name}\" is no field of the template; write it as path/Component.field");
        // The scope is the setter's: a "#name" in the value means an object of the file that has
        // the "set".
        component.Fields[change.Name[(dot + 1)..]] = (change.Value, scope);
    }

    static string? Text(JsonElement json, string member) => json.TryGetProperty(member, out var value) ? value.GetString() : null;
}
