/*
 * Checks that ParseColorText replaces colour names by the values of the colour table and leaves
 * values, unknown names and tags around a line break as they are. The constructor loads a table
 * with one row, which Dispose must undo for the other tests of the collection.
 */
using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex.ZUi;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class ColorNameTests : IDisposable
{
    readonly (ITableSource, ITableScripts?, int) tables = (TableEnvironment.Source, TableEnvironment.Scripts, TableEnvironment.SeasonId);
    readonly Func<int, string>? texts = ZResource.MLStringPoolBridge.GetMlString;

    public ColorNameTests()
    {
        new TableFiles().Add("ColorTagTable", """[{ "Id": 1, "ColorTag": "warning", "Color": "#FF0000" }]""");
        ZAllTable.InitTable<int, ColorTagTableBase>();
    }

    public void Dispose()
    {
        ZResource.MLStringPoolBridge.GetMlString = texts;
        (TableEnvironment.Source, TableEnvironment.Scripts, TableEnvironment.SeasonId) = tables;
        // Has to follow the restored source: loading reads from whatever source is set, and the
        // test's row would otherwise stay.
        ZAllTable.InitTable<int, ColorTagTableBase>();
    }

    [Theory]
    [InlineData("<color=warning>a</color> <color=warning>b</color>", "<color=#FF0000>a</color> <color=#FF0000>b</color>")]
    [InlineData("<color=#00FF00>a</color> <color=unknown>b</color>", "<color=#00FF00>a</color> <color=unknown>b</color>")]
    [InlineData("<color=warning>a\nb</color>", "<color=warning>a\nb</color>")]
    [InlineData("", null)]
    public void Names_of_colours_become_their_values(string text, string? expected) => Assert.Equal(expected, RichTextParse.ParseColorText(text));
}
