/*
 * Clones the parts of a flow and gives them back to the pools. Each clone method takes an idle
 * object with Alloc and then passes it the source through SetResObject; a null source gives null.
 * The free methods are typed names for Free, which ignores null and objects that are idle already.
 */
using System.Diagnostics.CodeAnalysis;

namespace Weftwright.Logic;

// Clones share the records of their template.
partial class EPFlowCacheMgr
{
    [return: NotNullIfNotNull(nameof(src))]
    public EPFlowNode? CloneFlowNode(EPFlowNode? src)
    {
        if (src == null)
            return null;
        // Alloc goes by the run-time class of src, so a node of a derived class gets a clone of
        // that same class.
        var node = Alloc(src);
        node.SetResObject(src);
        return node;
    }

    [return: NotNullIfNotNull(nameof(src))]
    public EPFlowAction? CloneFlowAction(EPFlowAction? src)
    {
        if (src == null)
            return null;
        var action = Alloc(src);
        action.SetResObject(src);
        return action;
    }

    [return: NotNullIfNotNull(nameof(src))]
    public EPFlowEvaluator? CloneFlowEvaluator(EPFlowEvaluator? src)
    {
        if (src == null)
            return null;
        var evaluator = Alloc(src);
        evaluator.SetResObject(src);
        return evaluator;
    }

    /// <summary>
    /// The cast holds because the clone has the very class of src.
    /// </summary>
    [return: NotNullIfNotNull(nameof(src))]
    public EPFlowEvaluatorTarget? CloneEPFlowEvaluatorTarget(EPFlowEvaluatorTarget? src) => (EPFlowEvaluatorTarget?)CloneFlowEvaluator(src);

    [return: NotNullIfNotNull(nameof(src))]
    public FlowVariable? CloneVariable(FlowVariable? src)
    {
        if (src == null)
            return null;
        var variable = Alloc(src);
        variable.SetResObject(src);
        return variable;
    }

    /// <summary>
    /// The node keeps its old contents while idle; Forget runs when the pool hands it out again.
    /// </summary>
    public void FreeFlowNode(EPFlowNode? node) => Free(node);

    public void FreeAction(EPFlowAction? action) => Free(action);

    public void FreeEvaluator(EPFlowEvaluator? evaluator) => Free(evaluator);

    public void FreeEPFlowEvaluatorTarget(EPFlowEvaluatorTarget? evaluator) => Free(evaluator);

    public void FreeVariable(FlowVariable? variable) => Free(variable);
}
