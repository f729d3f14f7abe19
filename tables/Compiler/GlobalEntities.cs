using System.Text.Json;
using System.Text.Json.Nodes;

namespace Halvor.Table.Compiler;

/// <summary>Makes the tables that tell where everything is in all scenes from those of each scene.</summary>
/// <param name="folder">holds a folder for each scene, with its number as the name</param>
public sealed class GlobalEntities(string folder)
{
    const string Suffix = "GlobalTable", Points = "ScenePointInfo", People = "NpcEntity";
    const int IdsPerScene = 10_000_000;

    /// <summary>Whoever runs to somebody stops before him: at a point with this number and his.</summary>
    const int PlaceBefore = 1_000_000;

    const double Before = 1.5;

    static readonly JsonDocumentOptions options = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    /// <returns>The text of a table; null for one of another kind.</returns>
    public string? Make(string name)
    {
        var kind = name.EndsWith(Suffix, StringComparison.Ordinal) ? name[..^Suffix.Length] : "";
        if (!TextTable.Schema.SceneTables.Contains(kind + "Table") || !Directory.Exists(folder))
            return null;
        var columns = TextTable.Schema.Tables.Single(table => table.Name == name).Columns.Select(column => column.Name).ToHashSet();
        var rows = new JsonArray();
        foreach (var scene in Directory.EnumerateDirectories(folder).Order(StringComparer.Ordinal))
        {
            var first = int.Parse(Path.GetFileName(scene)) * IdsPerScene;
            foreach (var row in Rows(scene, kind))
            {
                var uid = row["UId"]!.GetValue<int>();
                var copy = new JsonObject(row.Where(cell => columns.Contains(cell.Key)).Select(cell => KeyValuePair.Create(cell.Key, cell.Value?.DeepClone()))) { ["UId"] = first + uid };
                if (kind == People)
                    copy["PathFindingPoint"] = PlaceBefore + uid;
                rows.Add(copy);
            }
            if (kind == Points)
                foreach (var person in Rows(scene, People))
                    rows.Add(new JsonObject { ["UId"] = first + PlaceBefore + person["UId"]!.GetValue<int>(), ["Position"] = PlaceInFront(person) });
        }
        return rows.ToJsonString();
    }

    static IEnumerable<JsonObject> Rows(string scene, string kind)
    {
        var file = Path.Combine(scene, kind + "Table.json");
        return File.Exists(file) ? JsonNode.Parse(File.ReadAllText(file), documentOptions: options)!.AsArray().Select(row => row!.AsObject()) : [];
    }

    static JsonArray PlaceInFront(JsonObject person)
    {
        var (position, angle) = (person["Position"]!.AsArray(), (person["Rotation"]?.GetValue<double>() ?? 0) * Math.PI / 180);
        return [Math.Round(position[0]!.GetValue<double>() + Before * Math.Sin(angle), 2), position[1]!.GetValue<double>(), Math.Round(position[2]!.GetValue<double>() + Before * Math.Cos(angle), 2)];
    }
}
