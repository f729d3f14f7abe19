using System.Text.Json;
using VeltContent.Graphs;
using VeltEngine;

namespace VeltContent.Templates;

/// <summary>Finds the bones of skinned meshes in a template by the names in the mesh's file, unless the template lists them.</summary>
sealed class SkinBinding(TemplateNode root) : IReferences
{
    /// <exception cref="FormatException">A bone is missing.</exception>
    public static void Bind(TemplateNode root, SourceView build)
    {
        foreach (var component in root.All.SelectMany(node => node.Components).Where(component => component.Type == typeof(SkinnedMeshRenderer)))
            if (!component.Fields.ContainsKey("bones_") && component.Fields.TryGetValue("sharedMesh_", out var mesh) && mesh.Value.ValueKind == JsonValueKind.String
                && build.BonesOf(mesh.Value.GetString()!) is { } bones)
                component.Fields["bones_"] = (JsonSerializer.SerializeToElement(bones), new SkinBinding(root));
    }

    public (GraphTarget Target, int Index) Find(string text, Type wanted) =>
        root.All.FirstOrDefault(node => node.Name == text) is { } bone ? (GraphTarget.Node, bone.Index) : throw new FormatException($"{root.Name} has no bone {text}");
}
