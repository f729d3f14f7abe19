/*
 * Fills the village with the props listed in the landscape's placement file. Furnish picks a level
 * of detail for each place by its distance from the eye, and passes it to the Put method that
 * builds the node. The materials are not listed beside the props, so they are read from the JSON
 * inside each model file. The eye's position decides what is put up and how finely, so Look has to
 * come before Furnish.
 */
using System.Buffers.Binary;
using System.Text.Json;
using VeltEngine;

namespace Landscapes;

sealed partial class Village
{
    /// <summary>Puts everything up that stands near the eye.</summary>
    public void Furnish(float reach = 300)
    {
        var around = Eye.Transform.Position;
        // Each thing takes a frame to load.
        Eye.Enabled = false;
        using var things = JsonDocument.Parse(File.ReadAllBytes(content.PathOf("lands/world/placements.json")));
        using var kinds = JsonDocument.Parse(File.ReadAllBytes(content.PathOf("lands/world/props.json")));
        foreach (var kind in things.RootElement.GetProperty("props").EnumerateObject())
        {
            // Some come from other lands.
            if (!kinds.RootElement.GetProperty("props").TryGetProperty(kind.Name, out var known))
                continue;
            // Upper distances of the levels, nearest first.
            var levels = Array.ConvertAll([.. known.GetProperty("levelEnds").EnumerateArray()], end => end.GetSingle());
            var parts = PartsOf($"lands/world/props/{kind.Name}");
            foreach (var place in kind.Value.EnumerateArray())
            {
                // The file counts its third number to the south, the scene to the north. Hence
                // Depth minus the value here, and 180 minus the yaw below.
                var (at, far) = (new Vector3(place[0].GetSingle(), place[1].GetSingle(), Depth - place[2].GetSingle()), 0f);
                // Takes the first level whose end lies beyond the distance: with ends 20 and 60, a
                // thing at 35 gets level 1. Past the last end FindIndex gives -1, the pattern
                // fails and the thing is left out, even within reach.
                if ((far = Vector3.Distance(at, around)) > reach || Array.FindIndex(levels, end => far < end) is not (>= 0 and var level))
                    continue;
                Put($"lands/world/props/{kind.Name}/{kind.Name}_lod{level}", parts[level], at, 180 - place[3].GetSingle(), far < 60 ? ShadowCasting.On : ShadowCasting.Off, place[4].GetSingle());
            }
        }
        Eye.Enabled = true;
    }

    /// <summary>One thing as it looks from near by.</summary>
    public Scenode Put(string model, Vector3 at, float yaw) => Put($"{model}/{Path.GetFileName(model)}_lod0", PartsOf(model)[0], at, yaw);

    /// <summary>The materials of each level, as the model's file names them.</summary>
    string[][] PartsOf(string model)
    {
        var file = File.ReadAllBytes(content.PathOf($"{model}.glb"));
        // A binary glTF file has a 12-byte header, then the length of the JSON chunk at byte 12,
        // its type at 16 and its text from 20 on.
        using var json = JsonDocument.Parse(file.AsMemory(20, BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(12))));
        var materials = json.RootElement.GetProperty("materials");
        // Sorted by name, so that the position in the result is the number of the level. The inner
        // arrays keep the order of the primitives, which the renderer's materials must match.
        return [.. json.RootElement.GetProperty("meshes").EnumerateArray().Where(mesh => mesh.GetProperty("name").GetString()!.Contains("_lod")).OrderBy(mesh => mesh.GetProperty("name").GetString())
            .Select(mesh => mesh.GetProperty("primitives").EnumerateArray().Select(part => $"lands/{materials[part.GetProperty("material").GetInt32()].GetProperty("name").GetString()}").ToArray())];
    }
}
