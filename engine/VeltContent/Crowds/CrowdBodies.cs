/*
 * Derives the sources of crowds from the ordinary ones. A template that counts as a body gives a
 * rig source and a data source with its description; data files that name a class of moves give
 * states, and models or clip files with clips give crowd clips. Files are first searched as plain
 * text, which spares parsing most of them in full.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using VeltContent.Sources;
using VeltContent.Templates;
using VeltEngine;

namespace VeltContent.Crowds;

/// <summary>Finds what crowds are made from: the templates of bodies, what moves them, and the clips of their bones.</summary>
static class CrowdBodies
{
    const string Collect = "ZTransCollect", Furniture = "ZHomeItemMono";

    /// <summary>The classes of what bodies and faces play.</summary>
    static readonly string[] moves = ["\"ZAnimTemplate\"", "\"ZAnimHeadTemplate\""];

    /// <summary>
    /// Crowd files go by the last part of an address only, so of "a/wolf" and "b/wolf" just the
    /// first becomes a body. Template addresses must be unique, or ToDictionary throws.
    /// </summary>
    public static IEnumerable<ContentSource> Of(IReadOnlyCollection<ContentSource> sources)
    {
        var templates = sources.OfType<TemplateSource>().Where(source => source.Kind == AssetKind.Template).ToDictionary(source => source.Address);
        var names = new HashSet<string>();
        foreach (var template in templates.Values.Where(IsBody))
        {
            var name = Path.GetFileName(template.Address);
            if (!names.Add(name))
                continue;
            yield return new CrowdRigSource(template, name);
            yield return new DataSource(template.File, "transcollect/" + name, build => Describe(template.Read(build), build));
        }
        foreach (var source in sources)
            if (source is DataSource && File.ReadAllText(source.File) is var text && Array.Exists(moves, text.Contains))
                yield return new CrowdStatesSource(source);
            else if (source is ModelSource or ClipSource && source.Clips.Any())
                yield return new CrowdClipSource(source);

        // A template is a body if it has the collecting component itself and is no furniture, or
        // if the template it is based on is a body. The second test also applies to those that
        // fail the first, and a base that is not among the sources counts as none.
        bool IsBody(TemplateSource template)
        {
            var text = File.ReadAllText(template.File);
            return text.Contains($"\"{Collect}\"") && !text.Contains(Furniture) || text.Contains("\"template\"") && ContentJson.Parse(template.File).TryGetProperty("template", out var other)
                && templates.TryGetValue(other.GetString()!, out var included) && IsBody(included);
        }
    }

    /// <summary>What a template says of its body, as the program's class for it has it.</summary>
    static JsonElement Describe(TemplateNode root, SourceView build)
    {
        // Fields that the template does not set are left out, not filled with defaults.
        var body = new JsonObject { ["class"] = "ZModelTransCollectAsset" };
        var collect = root.Find(Collect)!.Fields;
        foreach (var field in new[] { "ReferenceHeight", "ShareMeshName", "EditorShareMeshName", "isOptimizable", "MultMountNameDict", "VehicleMountTransList" })
            if (collect.TryGetValue(field, out var value))
                body[field] = JsonNode.Parse(value.Value.GetRawText());
        // Only the object's name is kept: "#body/head/hud" becomes "hud".
        if (collect.TryGetValue("HudReference", out var hud))
            body["HudReference"] = hud.Value.GetString()!.TrimStart('#').Split('/')[^1];
        // Comes later, so its fields replace those of the same name set above.
        if (root.Find("HudHeightFitter") is { } fitter)
            foreach (var (field, value) in fitter.Fields)
                body[field] = JsonNode.Parse(value.Value.GetRawText());
        var renderer = root.Find("SkinnedMeshRenderer") ?? root.Find("MeshRenderer");
        if (renderer?.Fields.TryGetValue("sharedMaterials_", out var materials) == true)
            body["ShareMaterials"] = JsonNode.Parse(materials.Value.GetRawText());
        // A separate MeshFilter goes before the renderer's own mesh. Only a mesh given as an
        // address has bones to look up; one without bones gets an empty list.
        if ((root.Find("MeshFilter") ?? renderer)?.Fields.TryGetValue("sharedMesh_", out var mesh) == true && mesh.Value.ValueKind == JsonValueKind.String)
        {
            body["Mesh"] = mesh.Value.GetString();
            body["Bones"] = JsonSerializer.SerializeToNode(build.BonesOf(mesh.Value.GetString()!) ?? []);
        }
        return JsonSerializer.SerializeToElement(body);
    }
}
