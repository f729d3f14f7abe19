/*
 * Checks that a window of attributes bound to a server sends its data to a tool that connects. Two
 * tools come one after the other, and each must hear the entities first and the attributes second
 * without asking for them.
 */
using System.Text.Json;
using Orvex;
using Orvex.ContainerTool;
using Orvex.Development;
using VeltEngine;

namespace Play.Tests.Tools;

/// <summary>A window of attributes that shows elsewhere.</summary>
[Collection(nameof(RunningGame))]
public sealed class BoundWindowTests(RunningGame game) : IDisposable
{
    Scenode? node;
    RuntimeAttrDebugView? view;

    public void Dispose()
    {
        VeltObject.DestroyImmediate(view?.Scenode);
        VeltObject.DestroyImmediate(node);
    }

    [Fact]
    public void Each_tool_that_comes_gets_entities_and_attributes()
    {
        (node, view) = (new("server"), BaseDebugView.Open<RuntimeAttrDebugView>());
        var server = node.AddComponent<InspectDataServer>();
        server.IDT = InspectDataType.Attr;
        // Port 0 lets the system pick a free one, which the tools read from the server.
        server.StartServer(0);
        view.SetServer(server);
        for (var i = 0; i < 2; i++)
        {
            // Disposed at the end of each round, so the second tool is a true newcomer and cannot
            // live on what the first one got.
            using var tool = new Tool(server.Port);
            game.Until(() =>
            {
                tool.Listen();
                return tool.Heard.Count >= 2;
            });
            Assert.Equal("", JsonDocument.Parse(tool.Heard[0]).RootElement.GetProperty("entity_list").GetString());
            Assert.Equal(JsonValueKind.Array, JsonDocument.Parse(tool.Heard[1]).RootElement.ValueKind);
        }
    }
}
