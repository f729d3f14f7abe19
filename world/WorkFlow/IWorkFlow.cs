/*
 * Lets code look through a flow's nodes without a type parameter for the context.
 */
using System.Collections;

namespace Orvex.WorkFlowFramework;

public interface IWorkFlow
{
    IList Nodes { get; }
    Type ContextType { get; }
    bool IsMiddleware(int nodeIndex);
}
