/*
 * Measures how flow graphs are played, triggered, read and talked through, each against a peer
 * from another library. Flows are written here as JSON text: Row makes the text of a straight
 * chain, and Build turns node text into an EPFlow. Run and Talk use the built flow as a template
 * and create, play and release an instance per pass, while Triggers keeps one playing flow for the
 * whole measure. Everything prepared before Result.Compare stays out of its two actions, and the
 * number after them says how many operations one call of either action performs.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using MemoryPack;
using Newtonsoft.Json;
using RulesEngine.Models;
using Stateless;
using Weftwright.Logic;

namespace Benchmarks;

/// <summary>Flow graphs: how fast they walk, react and are read.</summary>
static class Flows
{
    /// <summary>
    /// Run counts a node as its operation, 10,000 runs of 20 nodes making 200,000; Triggers counts
    /// an occasion and Read a node of the long flow.
    /// </summary>
    const int Runs = 10_000, Nodes = 20, Occasions = 100_000, LongFlow = 500;

    /// <summary>
    /// Shared by all builds, as System.Text.Json keeps what it learned about types with the options
    /// object. The second converter lets enum values be written by name.
    /// </summary>
    static readonly JsonSerializerOptions text = new() { Converters = { new FlowConverter(), new JsonStringEnumConverter() } };

    /// <summary>Flows whose nodes do one thing each, against a state machine that does one thing at each end of a change.</summary>
    [Measure("flow/run")]
    public static Result Run()
    {
        var template = Build(Row(Nodes, """{ "is": "SetEndIndex", "endIndex": 1 }"""));
        // Changed by the handlers of the peer, so that each change of state has something to do at
        // both ends.
        var (entered, left) = (0, 0);
        var peer = new StateMachine<int, int>(0);
        // The states form a ring, 19 leading back to 0, so the machine can be fired without end
        // and needs no reset between rounds.
        for (var i = 0; i < Nodes; i++)
            peer.Configure(i).Permit(0, (i + 1) % Nodes).OnEntry(() => entered++).OnExit(() => left++);
        return Result.Compare(() =>
        {
            for (var i = 0; i < Runs; i++)
            {
                var flow = EPFlowCacheMgr.Instance.CreateFlowByTemplate(template);
                // No Update follows: the check below demands that Play alone brings the flow to
                // its end.
                flow.Play(true);
                Assert.True(!flow.IsRunning);
                flow.Release();
            }
        }, () =>
        {
            // One change of state for each action node that our side walks.
            for (var i = 0; i < Runs * Nodes; i++)
                peer.Fire(0);
        }, Runs * Nodes);
    }

    /// <summary>Occasions with two conditions, which both hold, and two effects; the peer only tests the conditions.</summary>
    [Measure("flow/triggers")]
    public static Result Triggers()
    {
        // The duration has no end, so the trigger inside it stays there for every occasion. Plus
        // and Minus cancel each other, which keeps $i from drifting over 100,000 occasions.
        var flow = EPFlowCacheMgr.Instance.CreateFlowByTemplate(Build("""
            "start": { "is": "Start", "endTrans": "wait" }, "wait": { "is": "Duration", "infinity": true, "actions": [{ "is": "TriggerQteSlide", "infinity": true,
              "triggerConditions": [{ "is": "TriggerCount", "count": 1 }, { "is": "Compare", "operate": "Less", "rhs": 5 }],
              "triggerEffects": [{ "is": "IntOperator", "operation": "Plus", "target": "$i", "value": 1 }, { "is": "IntOperator", "operation": "Minus", "target": "$i", "value": 1 }] }] }
            """));
        // Played once, outside the timed actions; all occasions then reach this same instance.
        flow.Play(true);
        var rules = new RulesEngine.RulesEngine([new Workflow
        {
            WorkflowName = "occasion",
            Rules = [new() { RuleName = "both", Operator = "And", Rules = [new() { RuleName = "count", Expression = "input1.Count >= 1" }, new() { RuleName = "compare", Expression = "input1.Value < 5" }] }],
        }]);
        // Count 1 meets ">= 1" and Value 0 meets "< 5", so "And" has to look at both before it can
        // succeed.
        var occasion = new { Count = 1, Value = 0f };
        return Result.Compare(() =>
        {
            for (var i = 0; i < Occasions; i++)
                EPFlowFromLuaBridge.OnQteSlide(1);
        }, () =>
        {
            for (var i = 0; i < Occasions; i++)
                Assert.True(rules.ExecuteAllRulesAsync("occasion", occasion).AsTask().GetAwaiter().GetResult()[0].IsSuccess);
        }, Occasions, rounds: 3);
    }

    /// <summary>A long flow from its file, against the same flow as text.</summary>
    [Measure("flow/read")]
    public static Result Read()
    {
        var flow = Build(Row(LongFlow, """{ "is": "IntOperator", "operation": "Plus", "target": "$i", "value": 1 }"""));
        // Written as the interface because it is read as the interface: both ends must name the
        // same type for the data to tell which class it holds.
        var bytes = MemoryPackSerializer.Serialize<IEPFlow>((IEPFlow)flow);
        // Auto adds a type name where an object's class differs from the declared one, and kept
        // references let an object that is used twice come back as one. Reading needs the same
        // settings as writing.
        var settings = new JsonSerializerSettings { TypeNameHandling = TypeNameHandling.Auto, PreserveReferencesHandling = PreserveReferencesHandling.Objects, ContractResolver = new EPSerialize.StoredMembers() };
        var json = JsonConvert.SerializeObject(flow, settings);
        // Both sides must yield 502 nodes: the 500 of the row, its start and its end. The peer
        // names QJXEPFlow itself, since Auto writes no type name for the root here.
        return Result.Compare(
            () => Assert.True(((EPFlow)MemoryPackSerializer.Deserialize<IEPFlow>(bytes)!).flowRes!.nodes!.Count == LongFlow + 2),
            () => Assert.True(JsonConvert.DeserializeObject<QJXEPFlow>(json, settings)!.flowRes!.nodes!.Count == LongFlow + 2), LongFlow);
    }

    /// <summary>A long talk, line by line, with a choice now and then. The peer goes through as many states.</summary>
    [Measure("flow/talk")]
    public static Result Talk()
    {
        // A choice is five lines and one question, six steps; 200 choices make 1,200 steps and ten
        // talks 12,000 operations.
        const int choices = 200, lines = 5, steps = choices * (lines + 1), talks = 10;
        var said = string.Join(", ", Enumerable.Repeat("""{ "content": { "talkerId": 2, "content": "Well?" }, "speakerList": [{ "id": 2 }] }""", lines));
        // Dialogue "0" leads to "ask 0", where Yes leads on to "1" and No straight to the end,
        // "200". Yes at "ask 199" also arrives at "200", so that constant yes-saying goes through
        // every node.
        var template = Build($"\"start\": {{ \"is\": \"Start\", \"endTrans\": \"0\" }}, " + string.Concat(Enumerable.Range(0, choices).Select(i => $$"""
            "{{i}}": { "is": "Dialogue", "endTran": "ask {{i}}", "contents": [{{said}}] },
            "ask {{i}}": { "is": "DialogueOption", "options": [{ "content": "Yes", "endTran": "{{i + 1}}" }, { "content": "No", "endTran": "{{choices}}" }] },
            """)) + $"\"{choices}\": {{ \"is\": \"End\" }}");
        var peer = new StateMachine<int, bool>(0);
        // True goes round the ring and is the only trigger fired; false merely gives each state a
        // second way out. It leads to 0, except from 0 itself, because Permit refuses a state as
        // its own target.
        for (var i = 0; i < steps; i++)
            peer.Configure(i).Permit(true, (i + 1) % steps).Permit(false, i == 0 ? 1 : 0);
        return Result.Compare(() =>
        {
            for (var talk = 0; talk < talks; talk++)
            {
                var flow = EPFlowCacheMgr.Instance.CreateFlowByTemplate(template);
                flow.Play(true);
                for (var i = 0; i < choices; i++)
                {
                    // Four clicks for five lines; the last line is followed by the report that the
                    // talk was shown to its end.
                    for (var line = 1; line < lines; line++)
                        EPFlowFromLuaBridge.OnTalkDialogClick();
                    EPFlowFromLuaBridge.OnTalkDialogShowEnd();
                    flow.Update(0.01f);
                    // Option 0 is Yes, the only answer that goes on to the next dialogue.
                    EPFlowFromLuaBridge.OnOptionSelected(0);
                    flow.Update(0.01f);
                }
                Assert.True(!flow.IsRunning);
                flow.Release();
            }
        }, () =>
        {
            for (var i = 0; i < talks * steps; i++)
                peer.Fire(true);
        }, talks * steps);
    }

    /// <summary>
    /// Takes the inside of the "nodes" object, without its braces. Each flow gets an int variable
    /// i, which actions address as "$i". The serializer is named in full because Newtonsoft.Json
    /// has a JsonSerializer too.
    /// </summary>
    static EPFlow Build(string nodes) =>
        (EPFlow)System.Text.Json.JsonSerializer.Deserialize<IEPFlow>($$"""{ "is": "QJXEPFlow", "variables": { "i": "int" }, "nodes": { {{nodes}} } }""", text)!;

    /// <summary>
    /// The action must be a whole JSON object and is repeated in each node. A count of 2 gives
    /// start, 0, 1 and the end "2", thus always two nodes more than asked for.
    /// </summary>
    static string Row(int count, string action) =>
        $"\"start\": {{ \"is\": \"Start\", \"endTrans\": \"0\" }}, {string.Concat(Enumerable.Range(0, count).Select(i => $"\"{i}\": {{ \"is\": \"Action\", \"endTrans\": \"{i + 1}\", \"actions\": [{action}] }}, "))} \"{count}\": {{ \"is\": \"End\" }}";
}
