/*
 * Turns the settings of the plants into a grid of ground samples, a thin mesh for each plant, and
 * JSON that describes the kinds. Build writes the grid first, joining the land's heights with two
 * pictures, and then thins each plant's model. Kinds refers to these assets by address. Kinds and
 * NumberOf both count the plants in the order of the settings, so moving a plant there changes its
 * number.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using System.Text.Json;
using MemoryPack;
using StbImageSharp;
using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Lands;

/// <summary>The small plants of a land: their kinds, and what the client must know of the ground to let them grow.</summary>
sealed class LandPlants(Landscape land, string file) : ContentSource(file, land.PlantsAddress + "/ground")
{
    public const string FileName = "plants.json";
    public const int ChunkSize = 80;
    /// <summary>
    /// The head is five values of 4 bytes. A sample is 2 bytes of height, 4 of densities and 3 of
    /// colour; the last byte stays 0.
    /// </summary>
    const int HeadSize = 20, SampleSize = 10;

    readonly JsonElement settings = ContentJson.Parse(file);

    int Spacing => settings.GetProperty("map").GetProperty("metresPerSample").GetInt32();

    IEnumerable<(string Name, string Model)> Plants => settings.GetProperty("plants").EnumerateObject().Select(plant => (plant.Name, land.AddressOf(plant.Value.GetProperty("model").GetString()!)));

    string ThinAddress(string plant) => $"{land.PlantsAddress}/{plant}_thin";

    /// <summary>
    /// The same addresses and kinds, in the same order, as Build yields.
    /// </summary>
    public override IEnumerable<(string, AssetKind)> Assets => Plants.Select(plant => (ThinAddress(plant.Name), AssetKind.Mesh)).Prepend((Address, AssetKind.Text));

    public override string OriginIn(SourceView build)
    {
        // These go into the grid and the thin meshes, and the heights come in through GroundIn.
        // The order is fixed, so the same contents give the same text.
        var files = Plants.Select(plant => build.Model(plant.Model).File).Concat([File, land.PathOf(Densities), land.PathOf(land.Settings.Tint.File)]);
        return $"{land.GroundIn(build.Store)} {string.Join(' ', files.Select(build.Store.HashOf))}";
    }

    string Densities => settings.GetProperty("map").GetProperty("file").GetString()!;

    /// <summary>Heights, densities and the ground's colours in one grid from the south-west.</summary>
    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        // Both edges have a sample, hence one more than there are steps: 400 metres at a spacing
        // of 2 would give 201.
        int columns = land.Width / Spacing + 1, rows = land.Depth / Spacing + 1;
        ImageResult densities = Read(Densities), tints = Read(land.Settings.Tint.File);
        var bytes = new byte[HeadSize + columns * rows * SampleSize];
        // Metres for one unit of a 16-bit height. It goes into the head beside the lowest height,
        // so that a reader can take lowest + number * step.
        var step = (land.Settings.Heights.Highest - land.Settings.Heights.Lowest) / ushort.MaxValue;
        MemoryMarshal.Write(bytes, columns);
        MemoryMarshal.Write(bytes.AsSpan(4), rows);
        MemoryMarshal.Write(bytes.AsSpan(8), (float)Spacing);
        MemoryMarshal.Write(bytes.AsSpan(12), land.Settings.Heights.Lowest);
        MemoryMarshal.Write(bytes.AsSpan(16), step);
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
            {
                var sample = bytes.AsSpan(HeadSize + (row * columns + column) * SampleSize, SampleSize);
                // The cast drops the fraction, so a height between two steps goes down to the
                // lower.
                BinaryPrimitives.WriteUInt16LittleEndian(sample, (ushort)((land.Heights[column * Spacing, row * Spacing] - land.Settings.Heights.Lowest) / step));
                // A picture need not be as large as the grid. In one of 9 rows, with 5 rows of
                // samples, row 1 reads picture row 8 - 1 * 8 / 4 = 6, and row 0 reads the last, as
                // pictures begin in the north. At divides by one less than the rows and columns,
                // so there have to be two of each.
                At(densities, column, row)[..4].CopyTo(sample[2..]);
                At(tints, column, row)[..3].CopyTo(sample[6..]);
            }
        yield return new(Address, AssetKind.Text, bytes);
        foreach (var (name, model) in Plants)
            yield return new(ThinAddress(name), AssetKind.Mesh, MemoryPackSerializer.Serialize(ThinPlant.Of(build.Model(model).Only)));

        // File alone would mean the source's own file here, hence the full name. Asking for four
        // channels gives 4 bytes a pixel whatever the picture holds, and At counts on that.
        ImageResult Read(string picture) =>
            ImageResult.FromMemory(System.IO.File.ReadAllBytes(land.PathOf(picture)), ColorComponents.RedGreenBlueAlpha);

        // The outer samples of every picture lie on the land's edges.
        Span<byte> At(ImageResult image, int column, int row) =>
            image.Data.AsSpan(((image.Height - 1 - row * (image.Height - 1) / (rows - 1)) * image.Width + column * (image.Width - 1) / (columns - 1)) * 4);
    }

    /// <summary>0 for a plant that there isn't.</summary>
    public int NumberOf(string plant) => Plants.Select(kind => kind.Name).ToList().IndexOf(plant) + 1;

    public JsonElement Kinds(SourceView build)
    {
        build.Use(land.File);
        // A plant's Channel is the place of its channel's name in this list, from 0, or -1 if the
        // name is not there.
        var channels = settings.GetProperty("map").GetProperty("channels").EnumerateArray().Select(name => name.GetString()).ToList();
        float[] size = [land.Width, land.Settings.Heights.Highest - land.Settings.Heights.Lowest, land.Depth];
        // Chunks are rounded up, so the last row may reach beyond the land: a depth of 1000 gives
        // 1079 / 80 = 13. ItemUID starts at 1 to agree with NumberOf, which keeps 0 for no plant.
        // Only groups and detail may be missing from a plant, and then count as 0 and false;
        // GetProperty throws for the rest.
        return JsonSerializer.SerializeToElement(new Dictionary<string, object>
        {
            ["class"] = "ZVegetationData",
            ["ChunkWidth"] = land.PlantColumns,
            ["ChunkHeight"] = (land.Depth + ChunkSize - 1) / ChunkSize,
            ["ChunkBounds"] = new { center = new[] { size[0] / 2, land.Settings.Heights.Lowest + size[1] / 2, size[2] / 2 }, size },
            ["Ground"] = Address,
            ["ItemTypeList"] = settings.GetProperty("plants").EnumerateObject().Select((plant, i) => new
            {
                ItemUID = i + 1,
                Lod0DrawMesh = land.AddressOf(plant.Value.GetProperty("model").GetString()!),
                Lod2DrawMesh = ThinAddress(plant.Name),
                DrawMat = "lands/plant",
                Channel = channels.IndexOf(plant.Value.GetProperty("channel").GetString()),
                PerSquareMetre = plant.Value.GetProperty("perSquareMetre").GetSingle(),
                LeastValue = plant.Value.GetProperty("values")[0].GetSingle(),
                MostValue = plant.Value.GetProperty("values")[1].GetSingle(),
                LeastScale = plant.Value.GetProperty("scale")[0].GetSingle(),
                MostScale = plant.Value.GetProperty("scale")[1].GetSingle(),
                ThinFrom = plant.Value.GetProperty("thinFrom").GetSingle(),
                End = plant.Value.GetProperty("end").GetSingle(),
                Groups = plant.Value.TryGetProperty("groups", out var groups) ? groups.GetSingle() : 0,
                IsDetail = plant.Value.TryGetProperty("detail", out var detail) && detail.GetBoolean(),
                Colours = plant.Value.GetProperty("colours").EnumerateArray().Select(colour => colour.GetString()),
            }),
        });
    }
}
