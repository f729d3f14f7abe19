/*
 * Assembles a flow template in memory, so that a test needs no flow file. Helpers take the node
 * that comes next as an argument, so a graph is written from its end backwards, or
 * Start.res.endTrans is set once the rest exists. Make hands the collected nodes and variables to
 * EPFlowCacheMgr, and Play also starts the flow that comes back.
 */
using Weftwright.Logic;

namespace World.Tests.Flows;

/// <summary>Builds the nodes of a flow, each with a number of its own.</summary>
sealed class Graph
{
    readonly List<IEPFlowNode> nodes = [];

    public List<IFlowVariable> Variables { get; } = [];

    public Graph(IEPFlowNode? first = null) => Start = Add(new EPFlowNodeStart { res = new() { endTrans = To(first) } });

    public EPFlowNodeStart Start { get; }

    public static EPFlowTransition To(IEPFlowNode? node) => new() { nextNode = node };

    public T Add<T>(T node, string name = "") where T : EPFlowNode
    {
        // Ids follow the order of adding and begin at 1, which the constructor gives to Start;
        // variables are counted from 0 instead.
        node.nodeRes = new() { id = nodes.Count + 1, name = name };
        nodes.Add(node);
        return node;
    }

    public EPFlowNodeEnd End(int port, bool isFail = false) => Add(new EPFlowNodeEnd { res = new() { endPortIndex = port, isFail = isFail } });

    public EPFlowNodeAction Actions(IEPFlowNode? next, params IEPFlowAction[] actions) => Add(new EPFlowNodeAction { actionRes = new() { actions = [.. actions], endTrans = To(next) } });

    /// <summary>
    /// A negative duration stands for a node without end: -1 sets infinity, while 0 does not.
    /// </summary>
    public EPFlowNodeDuration Track(IEPFlowNode? next, float duration, params IEPFlowAction[] actions) =>
        Add(new EPFlowNodeDuration { durationRes = new() { duration = duration, infinity = duration < 0, actions = [.. actions], endTransition = To(next) } });

    /// <summary>
    /// The name is compared only if one is given, since an empty name leaves checkName off.
    /// </summary>
    public EPFlowNodeListener Listener(EPFlowEventType to, IEPFlowNode? next, bool breaks, string name = "", bool checkId = false) => Add(new EPFlowNodeListener
    {
        evaluatorRes = new() { trueTransition = To(next) },
        listenerRes = new() { watchEvent = to, breakRunningNode = breaks, checkName = name.Length > 0, checkId = checkId },
    }, name);

    public T Variable<T>(T variable) where T : FlowVariable
    {
        variable.variableRes = new() { index = Variables.Count };
        Variables.Add(variable);
        return variable;
    }

    /// <summary>A flow as its file would give it, ready to be played.</summary>
    public EPFlow Make() => Make<EPFlow>();

    /// <inheritdoc cref="Make()"/>
    public T Make<T>() where T : EPFlow, new() => EPFlowCacheMgr.Instance.CreateFlowByTemplate(new T { flowRes = new() { nodes = nodes, variables = Variables } });

    public EPFlow Play() => Play<EPFlow>();

    public T Play<T>() where T : EPFlow, new()
    {
        var flow = Make<T>();
        flow.Play(true);
        return flow;
    }
}
