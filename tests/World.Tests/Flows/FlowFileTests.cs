/*
 * Tests how flow files are built from text, read from bytes and refused when they are wrong.
 * FlowText turns the text into bytes and serves them by address, and the shared flow cache loads
 * them from there. Mistakes in the text come out as JsonException while building, whereas damaged
 * bytes are noticed only when the cache reads them.
 */
using System.Text.Json;
using Data.Tests;
using MemoryPack;
using Weftwright.Logic;

namespace World.Tests.Flows;

/// <summary>Flow files as they come: long, cut off, or written by somebody who made a mistake.</summary>
public sealed class FlowFileTests : IDisposable
{
    readonly RecordedScripts scripts = new();
    readonly FlowText files = new();

    public FlowFileTests() => EPFlowCacheMgr.Instance.Reset();

    public void Dispose() => scripts.Dispose();

    const string Whole = """
        { "is": "QJXEPFlow", "variables": { "i": "int" }, "nodes": { "start": { "is": "Start", "endTrans": "act" },
          "act": { "is": "Action", "endTrans": "end", "actions": [{ "is": "IntOperator", "target": "$i", "value": 3 }, { "is": "LuaFunction", "functionName": "F", "arguments": ["a"] }] },
          "choose": { "is": "Switch", "switchVar": "$i", "trans": ["act", "end"], "intUnites": [1, 2] }, "end": { "is": "End", "endPortIndex": 2 } } }
        """;

    /// <summary>
    /// Tries each length from nothing to one byte short, then the full length with another first
    /// byte. Every try must throw and log one error that names the address. The address stays the
    /// same throughout, so a failed load must not be remembered.
    /// </summary>
    [Fact]
    public void A_file_cut_off_anywhere_is_no_flow_and_is_read_again_later()
    {
        var whole = FlowText.Build(Whole);
        // The last is whole, but of a kind that nobody has.
        for (var length = 0; length <= whole.Length; length++)
        {
            files["bin/flow/cut"] = length < whole.Length ? whole[..length] : [1, .. whole[1..]];
            var errors = LoggedErrors.During(() => Assert.ThrowsAny<Exception>(() => EPFlowCacheMgr.Instance.CreateFlowAsync("bin/flow/cut", 1).GetAwaiter().GetResult()));
            Assert.Contains("bin/flow/cut", Assert.Single(errors));
        }
        files["bin/flow/cut"] = whole;
        // The failed loads have left nothing that CreateFlow could hand out. Only CreateFlowAsync,
        // which reads the mended bytes, brings the flow.
        Assert.Null(EPFlowCacheMgr.Instance.CreateFlow<EPFlow>("bin/flow/cut"));
        Assert.NotNull(EPFlowCacheMgr.Instance.CreateFlowAsync("bin/flow/cut", 1).GetAwaiter().GetResult());
    }

    [Theory]
    [InlineData("\"nodes\": {}", "the flow needs one start")]
    [InlineData("\"nodes\": { \"a\": { \"is\": \"Start\", \"endTrans\": \"b\" } }", "node 'a' names the unknown node 'b'")]
    [InlineData("\"nodes\": { \"a\": { \"is\": \"Begin\" } }", "node 'a' has the unknown kind 'Begin'")]
    [InlineData("\"nodes\": { \"a\": {} }", "node 'a' needs the member 'is'")]
    [InlineData("\"nodes\": { \"a\": { \"is\": \"Start\", \"next\": \"a\" } }", "node 'a' has no member 'next'")]
    [InlineData("\"nodes\": { \"a\": { \"is\": \"Start\" }, \"b\": { \"is\": \"Switch\", \"switchVar\": \"$x\" } }", "node 'b' names the unknown variable '$x'")]
    [InlineData("\"variables\": { \"x\": \"bool\" }, \"nodes\": { \"a\": { \"is\": \"Start\" }, \"b\": { \"is\": \"Switch\", \"switchVar\": \"$x\" } }", "node 'b' needs a VariableInt, which '$x' is not")]
    [InlineData("\"variables\": { \"x\": \"number\" }, \"nodes\": {}", "has no variables of the type 'number'")]
    [InlineData("\"nodes\": { \"a\": { \"is\": \"Start\" }, \"b\": { \"is\": \"Duration\", \"duration\": \"long\" } }", "node 'b' has a wrong value for 'duration'")]
    [InlineData("\"nodes\": { \"a\": { \"is\": \"Start\" }, \"b\": { \"is\": \"Action\", \"actions\": [{ \"is\": \"IntOperator\", \"operation\": \"Times\" }] } }", "node 'b' has a wrong value for 'operation'")]
    [InlineData("\"node\": {}", "the flow has no member 'node'")]
    [InlineData("\"variables\": {}", "the flow needs nodes")]
    public void Mistakes_are_named_with_their_node(string text, string message) =>
        Assert.Contains(message, Assert.Throws<JsonException>(() => FlowText.Build($$"""{ "is": "QJXEPFlow", {{text}} }""")).Message);

    [Fact]
    public void Both_have_a_member_and_the_own_one_is_meant()
    {
        var flow = files.Make("""
            { "is": "QJXEPFlow", "nodes": { "a": { "is": "Start", "skipTarget": "c" }, "b": { "is": "Action", "actions": [{ "is": "NpcBubble", "duration": 3, "enterTime": 1 }] }, "c": { "is": "End" } } }
            """);
        var bubble = (EPFlowActionNpcBubble)flow.flowRes!.nodes!.OfType<EPFlowNodeAction>().Single().actionRes!.actions![0];
        // Both records of the action have a duration. The 3 goes to the bubble's own and leaves
        // the general one at 0, while enterTime, which is looked for in the general record, still
        // arrives there.
        Assert.Equal((3, 0, 1), (bubble.res!.duration, bubble.actionRes!.duration, bubble.actionRes.enterTime));
        // The name "c" has become 3, the place of that node counted from 1.
        Assert.Equal(3, flow.flowRes.nodes!.OfType<EPFlowNodeStart>().Single().nodeRes!.skipTarget);
    }

    /// <summary>
    /// Node i leads to node i + 1, and number 2000 is the end with port 5. Reading that took one
    /// nested call or more per node would need a stack that grows with the length of the row.
    /// </summary>
    [Fact]
    public void Two_thousand_nodes_in_a_row_are_read_on_a_small_stack()
    {
        const int Count = 2000;
        var bytes = FlowText.Build($$"""
            { "is": "QJXEPFlow", "nodes": { "start": { "is": "Start", "endTrans": "0" }, {{string.Concat(Enumerable.Range(0, Count).Select(i => $"\"{i}\": {{ \"is\": \"Action\", \"endTrans\": \"{i + 1}\" }}, "))}}
              "{{Count}}": { "is": "End", "endPortIndex": 5 } } }
            """);
        EPFlow? read = null;
        // Only the reading runs on the thread with 1 MiB of stack. Join must come before the
        // result is used, and the flow is then made and played on the thread of the test.
        var thread = new Thread(() => read = (EPFlow)MemoryPackSerializer.Deserialize<IEPFlow>(bytes)!, 1 << 20);
        thread.Start();
        thread.Join();
        var flow = EPFlowCacheMgr.Instance.CreateFlowByTemplate(read!);
        // Action nodes without actions are done at once, so Play alone walks the whole row to the
        // end.
        flow.Play(true);
        Assert.Equal(5, flow.endPort);
    }
}
