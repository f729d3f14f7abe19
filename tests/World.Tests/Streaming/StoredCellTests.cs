/*
 * Loads a dictionary stored as parallel lists of keys and values, then copies the asset and
 * compares the sizes of its cells.
 */
using Engine.Tests.Content;
using Orvex.ZGame;
using VeltEngine;

namespace World.Tests.Streaming;

public sealed class StoredCellTests
{
    [Fact]
    public void Cells_of_a_land_are_stored_as_two_lists()
    {
        using var content = new ContentFolder(("assets/land.asset.json", """
            { "class": "TerrainInfo", "validCells": { "_keys": [9, 4, 7], "_values": [{ "terrainIndex": [1, 2] }, { "terrainIndex": [3] }] } }
            """)).Open();
        var land = content.Load<TerrainInfo>("land")!;
        Assert.Empty(content.Log);
        // Key 7 has no value beside it and is dropped without a log entry; the order of the file
        // stays.
        Assert.Equal([(9, 2), (4, 1)], Counts(land));

        // A copy has what was added since, and cells of its own.
        land.validCells.Add(7, new() { terrainIndex = [5, 6, 7] });
        var copy = VeltObject.Instantiate(land);
        // Changed after the copy, so a shared cell would count 0 there instead of 2.
        land.validCells[9].terrainIndex = [];
        Assert.Equal([(9, 2), (4, 1), (7, 3)], Counts(copy));

        static IEnumerable<(int, int)> Counts(TerrainInfo land) => land.validCells.Select(cell => (cell.Key, cell.Value.terrainIndex.Length));
    }
}
