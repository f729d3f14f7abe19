/*
 * Collects step types through chained calls, then registers them and the flow type as container
 * singletons. Filling the flow waits for the container's built callback, since the instances must
 * be resolved from it. The callback then adds the steps in declared order, which is the order the
 * flow runs them in.
 */
using DAraz;
using VeltEngine.Container;

namespace Orvex.WorkFlowFramework;

/// <summary>Lists the steps of a flow in their order, each by its class. The container makes one object of every class.</summary>
public struct WorkFlowBuilder<TContextData>
{
    /// <summary>
    /// Created on the first add; copies of the struct made after that share this one list.
    /// </summary>
    List<Type>? _nodeTypes;

    public WorkFlowBuilder<TContextData> UseAction<TAction>() where TAction : IActionNode => Use(typeof(TAction));

    public WorkFlowBuilder<TContextData> UseMiddleware<TMiddleware>() where TMiddleware : IMiddleware => Use(typeof(TMiddleware));

    public WorkFlowBuilder<TContextData> UseWorkFlow<TWorkFlow>() where TWorkFlow : WorkFlow<TContextData> => Use(typeof(TWorkFlow));

    WorkFlowBuilder<TContextData> Use(Type node)
    {
        (_nodeTypes ??= []).Add(node);
        return this;
    }

    public readonly void BuildWorkFlow<TWorkFlow>(IContainerBuilder builder) where TWorkFlow : IWorkFlow<TContextData>
    {
        var nodes = _nodeTypes ?? [];
        // A type listed twice, or registered earlier by other code, keeps its first registration.
        foreach (var type in nodes.Append(typeof(TWorkFlow)))
            if (!builder.IsRegistered(type))
                builder.Register(type, Lifetime.Singleton);
        builder.OnBuilt(container => Fill(container, typeof(TWorkFlow), nodes));
    }

    static void Fill(IObjectResolver container, Type flowType, List<Type> nodes)
    {
        if (!container.TryResolve(flowType, out var made) || made is not IWorkFlow<TContextData> flow)
        {
            ZDebug.LogError("WorkFlow {0} not created", flowType);
            return;
        }
        // Declared twice, it keeps the steps of the first time.
        if (flow.Nodes.Count > 0)
            return;
        foreach (var type in nodes)
        {
            container.TryResolve(type, out var resolved);
            var node = resolved is WorkFlow<TContextData> inner ? new WorkFlowActionNode<TContextData>(inner) : resolved as IWorkFlowNode;
            if (node == null)
                ZDebug.LogError("Middleware {0} not created", type);
            // A null node is added too; the flow passes over it as a step that succeeded.
            flow.AddNode(node);
        }
    }
}
