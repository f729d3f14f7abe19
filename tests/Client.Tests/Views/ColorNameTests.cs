using Data.Tests;
using Halvor;
using Halvor.Table;
using Orvex.ZUi;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class ColorNameTests : IDisposable
{
    readonly ITableSource source = TableEnvironment.Source;
    readonly Func<int, string>? texts = ZResource.MLStringPoolBridge.GetMlString;

    public ColorNameTests()
    {
        new TableFiles().Add("ColorTagTable", """[{ "Id": 1, "ColorTag": "warning", "Color": "#FF0000" }]""");
        ZAllTable.InitTable<int, ColorTagTableBase>();
    }

    public void Dispose()
    {
        (TableEnvironment.Source, ZResource.MLStringPoolBridge.GetMlString) = (source, texts);
        ZAllTable.InitTable<int, ColorTagTableBase>();
    }

    [Theory]
    [InlineData("<color=warning>a</color> <color=warning>b</color>", "<color=#FF0000>a</color> <color=#FF0000>b</color>")]
    [InlineData("<color=#00FF00>a</color> <color=unknown>b</color>", "<color=#00FF00>a</color> <color=unknown>b</color>")]
    [InlineData("<color=warning>a\nb</color>", "<color=warning>a\nb</color>")]
    [InlineData("", null)]
    public void Names_of_colours_become_their_values(string text, string? expected) => Assert.Equal(expected, RichTextParse.ParseColorText(text));
}
