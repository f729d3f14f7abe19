using System.Buffers.Binary;
using Halvor;
using Halvor.Table;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public class TableFileTests
{
    readonly TableFiles files = new();

    ZTable<int, TRow> Load<TRow>(string name, string text) where TRow : TableRow, ZTableRow<int>, new() => Load<TRow>(files.Add(name, text));

    static ZTable<int, TRow> Load<TRow>(TableFiles _) where TRow : TableRow, ZTableRow<int>, new()
    {
        var table = new ZTable<int, TRow>();
        table.Initialize();
        return table;
    }

    [Fact]
    public void Columns_read_what_the_text_says()
    {
        using var interactions = Load<InteractiveTableBase>("InteractiveTable", """
            [
                { "Id": 3, "TagID": 9 },
                {
                    "Id": -5, "ToServer": true, "TriggerRange": [1.5, 2], "TriggerOffsets": [1, 2, 3], "Condition": [[1, 2], [], [3]],
                    "ActionStage": [[["walk", "run"], ["stand"]], []], "PlayerActionStart": ["a", "", "ä"], "AdaptIKParam": [[0.5]], "KeepActionOnExit": true,
                },
            ]
            """);
        Assert.True(interactions.TryGetValue(-5, out var row));
        Assert.Equal((-5, true, new Vector3(1, 2, 3), true), (row.Key, row.ToServer, row.TriggerOffsets, row.KeepActionOnExit));
        Assert.Equal([1.5f, 2], row.TriggerRange);
        Assert.Equal(new Vector3(1.5f, 2, 0), row.TriggerRange.ToVector3());
        Assert.Equal("1,2 | | 3", string.Join(" | ", row.Condition.Cast<Int32Array>().Select(r => string.Join(',', r))).Replace("  ", " "));
        Assert.Equal("stand", row.ActionStage[0][1][0]);
        Assert.Equal((2, 0, 0), (row.ActionStage.Length, row.ActionStage[1].Length, row.ActionStage[7].Length));
        Assert.Equal(["a", "", "ä"], row.PlayerActionStart);
        Assert.Equal(0.5f, row.AdaptIKParam[0][0]);

        Assert.True(interactions.TryGetValue(3, out row));
        Assert.Equal((9, false, 0, 0, 0), (row.TagID, row.ToServer, row.TriggerRange.Length, row.Condition.Length, row.ActionStage.Length));
        Assert.Same(Int32Table.Empty, row.Condition);
        Assert.Equal((0, ""), (row.SubInteraction[0], row.PlayerActionEnd[3]));
    }

    [Fact]
    public void Records_read_maps_by_key_and_by_position()
    {
        files.Add("GlobalTable", """
            {
                "PropertyTagMap": { "5": 50, "7": 70 }, "ModelAppearDisappearBuff": { "1": 0.5 }, "ItemTextColor": { "2": "red" }, "GMTableGroup": { "4": 44 },
                "RoleLevelModelCamera": { "6": [1, 2] }, "PerosonalMainUIPosition": { "8": [3, 4], "9": [5, 6] }, "ModelAppearCfg": [12, 0.25], "WeekText": [1, 2],
            }
            """);
        var record = new Global();
        record.Initialize();

        Assert.True(record.PropertyTagMap.TryGetValue(7, out var number));
        Assert.Equal((70, 50, 0), (number, record.PropertyTagMap[0], record.PropertyTagMap[7]));
        Assert.False(record.PropertyTagMap.TryGetValue(6, out _));
        Assert.Equal([(5, 50), (7, 70)], record.PropertyTagMap);
        Assert.Equal([(1, 0.5f)], record.ModelAppearDisappearBuff);
        Assert.Equal([(2, "red")], record.ItemTextColor);
        Assert.Equal([(4, "en44")], record.GMTableGroup);
        Assert.Equal([1f, 2], record.RoleLevelModelCamera[0]);
        Assert.Equal([(8, new Vector2(3, 4)), (9, new Vector2(5, 6))], record.PerosonalMainUIPosition);
        Assert.Equal(new IntNumber(12, 0.25f), record.ModelAppearCfg);
        Assert.Equal(["en1", "en2"], record.WeekText);
    }

    [Fact]
    public void A_value_is_decoded_once()
    {
        using var table = Load<AssessTableBase>("AssessTable", """[{ "Id": 1, "TalentStageId": [4] }, { "Id": 2, "TalentStageId": [4] }]""");
        var (first, second) = (table[1], table[2]);
        Assert.Same(first.TalentStageId, first.TalentStageId);
        Assert.NotSame(first.TalentStageId, second.TalentStageId);
    }

    [Fact]
    public void Columns_that_a_shorter_row_lacks_are_zero()
    {
        files.Add("TransferTable", """[{ "Id": 1, "Name": 2, "TransferType": 3, "MapId": 4 }]""");
        // Four columns are left of each row; the block ends in a byte that belongs to none.
        var file = files["TransferTable.ctb"];
        var rows = 20 + sizeof(long);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        using var table = Load<TransferTableBase>(files.Add("TransferTable.ctb", [.. file[..(rows + 16)], .. file[(rows + 37)..]]));
        var row = table[1];
        Assert.Equal((4, 0, false, 0), (row.MapId, row.PivotId, row.IsOn, row.AwardId.Length));
    }

    /// <summary>Offsets are those of the row count, the pool count, the row block, the pool type and the pool size.</summary>
    [Theory]
    [InlineData(8, 1_000_000)]
    [InlineData(8, -1)]
    [InlineData(12, 9)]
    [InlineData(16, int.MaxValue)]
    [InlineData(16, -1)]
    [InlineData(20 + 8 + 12 + 4, 500)]
    [InlineData(20 + 8 + 12 + 4, -4)]
    public void A_size_that_leaves_the_file_is_refused_by_name(int offset, int value)
    {
        files.Add("ColorTagTable", """[{ "Id": 1, "ColorTag": "warn", "Color": "#ff0000" }]""");
        BinaryPrimitives.WriteInt32LittleEndian(files["ColorTagTable.ctb"].AsSpan(offset), value);
        using var table = new ZTable<int, ColorTagTableBase>();
        Assert.StartsWith("ColorTagTable.ctb: ", Assert.Throws<InvalidDataException>(() => table.Initialize()).Message);
        Assert.Empty(table);
    }

    [Fact]
    public void A_file_cut_anywhere_is_refused()
    {
        files.Add("ColorTagTable", """[{ "Id": 1, "ColorTag": "warn", "Color": "#ff0000" }]""");
        var file = files["ColorTagTable.ctb"];
        using var table = new ZTable<int, ColorTagTableBase>();
        for (var length = 1; length < file.Length; length++)
        {
            files.Add("ColorTagTable.ctb", file[..length]);
            Assert.Throws<InvalidDataException>(() => table.Initialize());
        }
    }

    [Theory]
    [InlineData(-1, 0)]          // refers to nothing
    [InlineData(1_000, 0)]
    [InlineData(3, 1)]           // lands inside an entry, whose text then reads as a length
    public void A_reference_to_nothing_reads_as_empty(int reference, int errors)
    {
        files.Add("ColorTagTable", """[{ "Id": 1, "Color": "#ff0000" }]""");
        BinaryPrimitives.WriteInt32LittleEndian(files["ColorTagTable.ctb"].AsSpan(20 + 8 + 8), reference);
        using var table = Load<ColorTagTableBase>(files);
        Assert.Equal(errors, LoggedErrors.During(() => Assert.Equal("", table[1].Color)).Length);
    }

    [Fact]
    public void A_row_of_a_cleared_table_refuses_to_read()
    {
        var table = Load<AssessTableBase>("AssessTable", """[{ "Id": 1, "TalentStageId": [4] }]""");
        var (row, list) = (table[1], table[1].TalentStageId);
        table.Clear();
        table.Clear();
        Assert.Throws<InvalidOperationException>(() => row.Id);
        Assert.Throws<InvalidOperationException>(() => list[0]);
    }
}
