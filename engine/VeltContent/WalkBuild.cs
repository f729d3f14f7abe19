using VeltContent.Lands;
using VeltContent.Store;

namespace VeltContent;

/// <summary>Makes the walk grid of each land, for a server that knows nothing else of its shape.</summary>
sealed class WalkBuild(string content, ContentStore store)
{
    public const string Suffix = ".walk";

    public void Run(string output)
    {
        var (lands, body) = (Path.Combine(content, "lands"), WalkBody.Read(content));
        foreach (var file in Directory.EnumerateFiles(lands, Landscape.FileName, SearchOption.AllDirectories))
        {
            var land = new Landscape(file, lands);
            var grid = store.Keep($"walk {body} {OriginOf(land)}", () =>
            {
                var bytes = new MemoryStream();
                WalkFloors.Make(land, body).Write(bytes);
                return bytes.ToArray();
            });
            WholeFile.Write(Path.Combine(output, land.Name + Suffix), grid);
        }
    }

    /// <summary>Ground, places of things, and their forms.</summary>
    string OriginOf(Landscape land) => string.Join(' ', land.Things.Select(thing => land.Prop(thing.Prop)).Where(prop => prop.HasCollider).Distinct()
        .Select(prop => store.HashOf(land.FileOf(prop))).Prepend(store.HashOf(land.PathOf(Landscape.PlacementsName))).Prepend(land.GroundIn(store)));
}
