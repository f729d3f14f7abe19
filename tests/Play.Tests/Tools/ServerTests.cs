/*
 * Checks the server that sends inspection data to outside tools, from the cutting of frames to the
 * data of a character. Tests start a server on a shared node, connect one or two tools to its port
 * and step the game until the expected texts have come. Listener stands in where only the
 * transport matters, InspectDataServer where the content does. Tools hear nothing by themselves:
 * Hears must be called for them to read.
 */
using System.Text.Json;
using Orvex.ContainerTool;
using VeltEngine;
using Zproto;

namespace Play.Tests.Tools;

[Collection(nameof(RunningGame))]
public sealed class ServerTests(RunningGame game) : IDisposable
{
    /// <summary>Only once the scene is there: it would go with the one before.</summary>
    Scenode? node;

    public void Dispose() => VeltObject.DestroyImmediate(node);

    [Fact]
    public void Texts_come_whole_and_in_order_however_they_are_cut()
    {
        var server = Start<Listener>();
        using var tool = new Tool(server.Port);
        byte[] all = [.. FrameReader.Write("one"), .. FrameReader.Write(""), .. FrameReader.Write("Größe")];
        // Pieces of five bytes do not follow the borders of the frames, so the server must keep
        // what is incomplete and may find the end of one text and the start of the next in one
        // piece.
        foreach (var part in all.Chunk(5))
        {
            tool.Send(part);
            game.Until(() => server.ConnectionCount() == 1);
        }
        game.Until(() => server.Heard.Count == 3);
        Assert.Equal(["one", "", "Größe"], server.Heard);
    }

    [Theory]
    [InlineData(3)]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    public void Who_announces_nonsense_is_sent_away_and_others_stay(int length)
    {
        var server = Start<Listener>();
        using Tool bad = new(server.Port), good = new(server.Port);
        game.Until(() => server.ConnectionCount() == 2);
        // Sends a length and nothing after it, so the server has to judge by the number alone.
        bad.Send(BitConverter.GetBytes(length));
        game.Until(() => server.ConnectionCount() == 1);
        server.SendAllMessage("", "still here");
        game.Until(() => Hears(good, 1));
        Assert.Equal("still here", Assert.Single(good.Heard));
    }

    [Fact]
    public void A_tool_that_does_not_read_holds_nobody_up_and_finds_the_newest_text()
    {
        var server = Start<Listener>();
        using Tool lazy = new(server.Port), busy = new(server.Port);
        game.Until(() => server.ConnectionCount() == 2);
        // About a million characters, sent a hundred times, is far more than a connection holds
        // for a tool that does not read.
        var text = new string('x', 1 << 20);
        for (var i = 0; i < 100; i++)
            server.SendAllMessage("data", text + i);
        game.Until(() => Hears(busy, 1) && busy.Heard[^1].EndsWith("x99"));
        // The first time this tool reads. It must still end with the newest text, though the count
        // below shows that some in between were left out.
        game.Until(() => Hears(lazy, 1) && lazy.Heard[^1].EndsWith("x99"));
        Assert.True(lazy.Heard.Count < 100);

        server.StopServer();
        Assert.Equal((0, false), (server.ConnectionCount(), server.ServerStarted()));
    }

    [Fact]
    public void Tools_get_the_data_of_the_character_with_each_change()
    {
        using var stage = new Stage(withServer: true).Player();
        var server = Start<InspectDataServer>();
        using Tool first = new(server.Port), second = new(server.Port);
        stage.Until(() => server.ConnectionCount() == 2);
        // Called by hand to give both tools a first text. The change further down must be sent
        // without such a call.
        server.OnContainerDataChanged();
        stage.Until(() => Hears(first, 1) && Hears(second, 1));
        // Texts may already have come more than once, so the next one is counted from here.
        var (before, place) = (first.Heard.Count, 7_001);
        stage.Account!.Data.Pivot.Pivots[place] = new() { Id = place };
        stage.Until(() => Hears(first, before + 1) && first.Heard[^1].Contains($"\"{place}\""));
        var pivots = JsonDocument.Parse(first.Heard[^1]).RootElement.GetProperty("Pivot(子容器)").GetProperty("Pivots(字典)");
        Assert.True(pivots.TryGetProperty(place.ToString(), out _));
    }

    [Fact]
    public void Data_are_taken_apart_into_messages_lists_and_maps()
    {
        var data = Item.Rent();
        data.GeneSequence[10] = 1;
        data.GeneSequence[2] = 3;
        data.ExtendAttr[3] = new() { Id = 4 };
        var json = JsonDocument.Parse(new ContainerItemData("root", null, data).DeserilaizeDataToJson()).RootElement;
        // Keys of a map become member names and its values become strings, so 10 and 2 are looked
        // up as text.
        Assert.Equal(("1", "3"), (json.GetProperty("GeneSequence(字典)").GetProperty("10").GetString(), json.GetProperty("GeneSequence(字典)").GetProperty("2").GetString()));
        // The item was rented, so it goes back only after its text has been made.
        data.Recycle();
    }

    /// <summary>
    /// Reads what has arrived before counting, which makes it fit as a condition to be polled.
    /// </summary>
    static bool Hears(Tool tool, int count)
    {
        tool.Listen();
        return tool.Heard.Count >= count;
    }

    /// <summary>
    /// The first call makes the node and later ones reuse it, so Dispose has one thing to destroy.
    /// Port 0 lets the system choose a free port.
    /// </summary>
    T Start<T>() where T : NetServer
    {
        var server = (node ??= new("inspection")).AddComponent<T>();
        server.StartServer(0);
        return server;
    }

    sealed class Listener : NetServer
    {
        public List<string> Heard { get; } = [];

        protected override void OnMessageArrive(string message) => Heard.Add(message);
    }
}
