/*
 * Groups the placed plants of a land by chunk and writes one binary asset for each chunk that has
 * any. Assets and Build both go through Chunks, so their addresses agree. Build splits a chunk
 * into two by two blocks, and Write puts down each block's bounds, its kinds and a matrix for each
 * plant.
 */
using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Lands;

/// <summary>The small plants that somebody has placed, in a file for each chunk that has some: four blocks with their bounds, and what stands there by kind.</summary>
sealed class PlacedPlants(Landscape land, LandPlants kinds, string file) : ContentSource(file, land.PlantsAddress + "/placed")
{
    const int Side = 2, BlockSize = LandPlants.ChunkSize / Side;

    /// <summary>Metres that a plant may reach from where it stands.</summary>
    const float Reach = 1, Tallest = 3;

    public override IEnumerable<(string, AssetKind)> Assets => Chunks.Select(chunk => (AddressOf(chunk.Key), AssetKind.Text));

    IEnumerable<IGrouping<int, PlacedThing>> Chunks => land.Plants.GroupBy(plant =>
        (int)(plant.Position.X / LandPlants.ChunkSize) + (int)(plant.Position.Z / LandPlants.ChunkSize) * land.PlantColumns);

    /// <summary>
    /// The land's file counts too, as its depth mirrors z and its width sets the chunk numbers; the
    /// file of kinds gives the numbers written.
    /// </summary>
    public override string OriginIn(SourceView build) => $"{build.Store.HashOf(File)} {build.Store.HashOf(land.File)} {build.Store.HashOf(kinds.File)}";

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        foreach (var chunk in Chunks)
        {
            using var bytes = new MemoryStream();
            using var into = new BinaryWriter(bytes);
            // All four blocks are written, even empty ones. The remainder takes the chunk out of
            // the position: block column 5 and row 2 of the land give 5 % 2 + 2 % 2 * 2 = 1.
            for (var block = 0; block < Side * Side; block++)
                Write(into, [.. chunk.Where(plant => (int)(plant.Position.X / BlockSize) % Side + (int)(plant.Position.Z / BlockSize) % Side * Side == block)]);
            yield return new(AddressOf(chunk.Key), AssetKind.Text, bytes.ToArray());
        }
    }

    string AddressOf(int chunk) => $"{land.PlantsAddress}/{chunk}";

    void Write(BinaryWriter into, List<PlacedThing> plants)
    {
        Vector3 least = default, most = default;
        // Aggregate throws on an empty list, so an empty block keeps bounds of zero.
        if (plants.Count > 0)
        {
            least = plants.Select(plant => plant.Position).Aggregate(Vector3.Min) - new Vector3(Reach, Reach, Reach);
            most = plants.Select(plant => plant.Position).Aggregate(Vector3.Max) + new Vector3(Reach, Tallest, Reach);
        }
        Write(into, least);
        Write(into, most);
        var byKind = plants.GroupBy(plant => plant.Prop).ToList();
        into.Write((byte)byKind.Count);
        foreach (var kind in byKind)
        {
            // Numbers of kinds start at 1; anything less stops the build.
            into.Write(kinds.NumberOf(kind.Key) is > 0 and var number ? number : throw Error($"there is no plant {kind.Key}"));
            into.Write(kind.Count());
            into.Write(0);
            foreach (var plant in kind)
            {
                // Three scaled axes and the place, one after the other. Yaw 90 and scale 2 give
                // (0, 0, -2), (0, 2, 0) and (2, 0, 0).
                var (sine, cosine) = MathF.SinCos(plant.Yaw * MathF.PI / 180);
                Write(into, new Vector3(cosine, 0, -sine) * plant.Scale);
                Write(into, new Vector3(0, plant.Scale, 0));
                Write(into, new Vector3(sine, 0, cosine) * plant.Scale);
                Write(into, plant.Position);
            }
        }
    }

    static void Write(BinaryWriter into, Vector3 vector)
    {
        into.Write(vector.X);
        into.Write(vector.Y);
        into.Write(vector.Z);
    }
}
