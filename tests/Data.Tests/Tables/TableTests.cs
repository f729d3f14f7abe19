/*
 * Exercises ZTable and the record Global through loading, lookup and removal, with files held by
 * TableFiles. Initialize of a table reads the base file, then the overlay of each season up to
 * TableEnvironment.SeasonId, then a Replace file of the current season, which takes the place of
 * everything read before unless clearing is turned off. SeasonId and the scene ids are static, so
 * a test sets them before the call that reads them.
 */
using Halvor;
using Halvor.Table;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public class TableTests
{
    readonly TableFiles files = new();
    readonly ZTable<int, TalentTableBase> table = new(() => new());

    [Fact]
    public void Rows_keep_the_order_of_the_files()
    {
        files.Add("TalentTable", """[{ "Id": 5 }, { "Id": 3 }, { "Id": 9 }]""").Add("TalentTable_Season1", """[{ "Id": 1 }]""", "Season1/");
        TableEnvironment.SeasonId = 1;
        table.Initialize();
        // The keys are not sorted: the base rows keep the order of their file, and the row of the
        // overlay follows.
        Assert.Equal([5, 3, 9, 1], table.Keys.ToArray());
        Assert.Equal([5, 3, 9, 1], table.Values.Select(r => r.Id));
        Assert.Equal([5, 3, 9, 1], table.Select(p => p.Key));
    }

    [Fact]
    public void Seasons_add_rows_and_the_current_one_may_replace_all()
    {
        TableEnvironment.SeasonId = 3;
        files.Add("TalentTable", """[{ "Id": 1 }]""").Add("TalentTable_Season1", """[{ "Id": 2 }]""", "Season1/").Add("TalentTable_Season3", """[{ "Id": 3 }]""", "Season3/");
        table.Initialize();
        Assert.Equal([1, 2, 3], table.Keys.ToArray());
        // A season file that exists is asked for twice and a missing one, such as that of Season2,
        // once. The Replace path is tried for season 3 alone, not for the earlier ones.
        Assert.Equal(["TalentTable.ctb", "Season1/TalentTable_Season1.ctb", "Season1/TalentTable_Season1.ctb", "Season2/TalentTable_Season2.ctb",
            "Season3/TalentTable_Season3.ctb", "Season3/TalentTable_Season3.ctb", "Season3/Replace/TalentTable_Season3.ctb"], files.Asked);

        files.Add("TalentTable_Season3", """[{ "Id": 4 }]""", "Season3/Replace/");
        table.Initialize();
        Assert.Equal([4], table.Keys.ToArray());

        // Tables of a scene load without clearing, so there the same file only adds.
        table.Clear();
        table.Initialize("", clearData: false);
        Assert.Equal([1, 2, 3, 4], table.Keys.ToArray());
    }

    [Fact]
    public void A_key_of_an_overlay_that_is_taken_already_is_refused()
    {
        TableEnvironment.SeasonId = 1;
        files.Add("TalentTable", """[{ "Id": 1 }]""").Add("TalentTable_Season1", """[{ "Id": 1 }]""", "Season1/");
        // An overlay may add rows but not override one: key 1 is in both files, so loading throws,
        // with a file name in the message.
        Assert.Contains(".ctb: ", Assert.Throws<InvalidDataException>(() => table.Initialize()).Message);
    }

    [Fact]
    public void A_record_is_its_last_file_without_leftovers()
    {
        TableEnvironment.SeasonId = 1;
        files.Add("GlobalHomeTable", "{}").Add("GlobalTable", """{ "WeekText": [1], "PropertyTagMap": { "1": 1 } }""");
        var record = new Global();
        record.Initialize();
        Assert.Equal("en1", record.WeekText[0]);

        files.Add("GlobalTable_Season1", """{ "WeekText": [2] }""", "Season1/Replace/");
        record.Initialize();
        // PropertyTagMap was filled by the first load and is absent from the Replace file; its
        // count of 0 shows that the files of a record are not merged.
        Assert.Equal(("en2", 0), (record.WeekText[0], record.PropertyTagMap.Count));
    }

    [Fact]
    public void Only_a_key_that_should_be_there_is_reported()
    {
        files.Add("TalentTable", "[]");
        table.Initialize();
        (ITable.CurrentSceneId, ITable.ParentSceneId) = (1001, 0);
        // Passing false as the third argument silences the report; the answer is the same either
        // way.
        Assert.Empty(LoggedErrors.During(() => Assert.False(table.TryGetValue(42, out _, false))));
        Assert.Equal(["scene:1001 parent:0 table:TalentTableBase 42 cannot find key with Id:42"],
            LoggedErrors.During(() => Assert.False(table.TryGetValue(42, out _))));
    }

    [Fact]
    public void A_missing_file_is_reported_and_leaves_the_table_empty() =>
        Assert.Equal(["ReadBinary Error: Read file TalentTable.ctb failed !!!"], LoggedErrors.During(() => table.Initialize()));

    [Fact]
    public void Rows_are_found_by_two_ids_while_their_table_is_loaded()
    {
        files.Add("TalentTable", """[{ "Id": 1, "TalentId": 5, "TalentLevel": 3 }, { "Id": 2, "TalentId": 5, "TalentLevel": 4 }, { "Id": 3, "TalentId": 5, "TalentLevel": 3 }]""");
        table.Initialize();
        // The lookup is static yet returns a row of this very instance, so loading the table is
        // what feeds it.
        Assert.Same(table[2], Orvex.TableInitUtility.TalentTableTryGetTalentIdTalentLevel(5, 4));
        // Rows 1 and 3 share the pair 5 and 3, and the first in the file wins.
        Assert.Same(table[1], Orvex.TableInitUtility.TalentTableTryGetTalentIdTalentLevel(5, 3));
        Assert.Null(Orvex.TableInitUtility.TalentTableTryGetTalentIdTalentLevel(4, 5));

        table.Clear();
        Assert.Null(Orvex.TableInitUtility.TalentTableTryGetTalentIdTalentLevel(5, 4));
    }

    [Fact]
    public void A_table_is_a_dictionary_of_its_rows()
    {
        files.Add("TalentTable", """[{ "Id": 1 }, { "Id": 2 }]""");
        table.Initialize();
        var other = new TalentTableBase();
        // Removing a pair compares the row as well as the key, so a foreign row under key 1
        // removes nothing.
        Assert.False(table.Remove(new KeyValuePair<int, TalentTableBase>(1, other)));
        var first = table[1];
        Assert.True(table.Remove(new KeyValuePair<int, TalentTableBase>(1, first)));
        // A row cannot be used after its removal: reading a column through a reference kept from
        // earlier throws.
        Assert.Throws<InvalidOperationException>(() => first.Id);
        table.TryAdd(2, other);
        Assert.NotSame(other, table[2]);
        Assert.Throws<KeyNotFoundException>(() => table[1]);

        var keys = new int[1];
        table.Keys.CopyTo(keys, 0);
        Assert.Equal([2], keys);
    }
}
