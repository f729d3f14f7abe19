/*
 * Builds an EPFlow from a JSON object in a fixed order: its class, its variables, its nodes, and
 * last the order in which the nodes are stored. Variables come before nodes because filling a node
 * looks them up. A reader serves one text, since nodes, variables and the count of actions build
 * up in its fields. Errors from Wrong begin with the place being read.
 */
using System.Text.Json;

namespace Weftwright.Logic;

/// <summary>Makes one flow of its text. What it names has to exist.</summary>
sealed partial class FlowReader(JsonSerializerOptions options)
{
    readonly Dictionary<string, EPFlowNode> nodes = [];
    readonly Dictionary<string, FlowVariable> variables = [];
    string place = "the flow";
    int actions;

    public EPFlow Read(JsonElement json)
    {
        var flow = (EPFlow)Make(typeof(IEPFlow), json);
        foreach (var member in json.EnumerateObject().Where(m => m.Name is not (Kind or "variables" or "nodes")))
            throw Wrong($"has no member '{member.Name}'");
        if (json.TryGetProperty("variables", out var declared))
            foreach (var variable in declared.EnumerateObject())
                Declare(variable.Name, variable.Value.ToString());
        ReadNodes(json.TryGetProperty("nodes", out var found) && found.ValueKind == JsonValueKind.Object ? found : throw Wrong("needs nodes"));
        flow.flowRes = new() { variables = [.. variables.Values], nodes = Ordered() };
        return flow;
    }

    void Declare(string name, string type)
    {
        var variable = FlowKinds.Find(typeof(IFlowVariable), type) is { } kind ? (FlowVariable)Activator.CreateInstance(kind)! : throw Wrong($"has no variables of the type '{type}'");
        // The id counts from 1 and the index from 0: the first variable has id 1 and index 0, the
        // second 2 and 1.
        variable.variableRes = new() { id = variables.Count + 1, name = name, index = variables.Count };
        variables.Add(name, variable);
    }

    // Exits may name nodes that come later.
    void ReadNodes(JsonElement json)
    {
        foreach (var node in json.EnumerateObject())
        {
            place = $"node '{node.Name}'";
            var made = (EPFlowNode)Make(typeof(IEPFlowNode), node.Value);
            // The id is set before any node is filled, since a skipTarget may need that of a later
            // node.
            made.nodeRes = new() { id = nodes.Count + 1, name = node.Name };
            if (!nodes.TryAdd(node.Name, made))
                throw Wrong("is there twice");
        }
        foreach (var node in json.EnumerateObject())
        {
            place = $"node '{node.Name}'";
            FillKind(nodes[node.Name], node.Value);
        }
        place = "the flow";
        if (nodes.Values.Count(node => node is EPFlowNodeStart) != 1)
            throw Wrong("needs one start");
    }

    /// <summary>
    /// Nodes are stored inside the exits that lead to them, except where these have been stored before: targets come first, so that long
    /// flows do not nest deeply. Listeners stay in their order, in which they hear events.
    /// </summary>
    List<IEPFlowNode> Ordered()
    {
        var ordered = new List<IEPFlowNode>();
        var known = new HashSet<EPFlowNode>();
        var open = new Stack<(EPFlowNode Node, bool IsDone)>();
        foreach (var root in nodes.Values)
        {
            open.Push((root, false));
            while (open.TryPop(out var next))
                if (next.IsDone)
                    ordered.Add(next.Node);
                else if (known.Add(next.Node))
                {
                    // The node goes back as done beneath its targets, so it is stored after them:
                    // start to a to end gives end, a, start. On a loop, known stops the second
                    // visit.
                    open.Push((next.Node, true));
                    foreach (var target in targets.GetValueOrDefault(next.Node) ?? [])
                        open.Push((target, false));
                }
        }
        return [.. ordered.Where(node => node is not EPFlowNodeListener), .. nodes.Values.Where(node => node is EPFlowNodeListener)];
    }

    /// <summary>
    /// Returned and not thrown, so that callers can throw it inside an expression. Set knows these
    /// errors again by the place at their beginning.
    /// </summary>
    JsonException Wrong(string what) => new($"{place} {what}");
}
