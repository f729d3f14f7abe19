/*
 * Turns an expression into the steps of a path: x => x.A[5].B gives member A, index 5, member B.
 * GetPath starts a fresh visitor with its own list, Visit lets only a few node kinds through, and
 * the member and call overrides append a step once what stands before them has been visited.
 */
using System.Linq.Expressions;
using static DAraz.ZWatcher.PathPart;

namespace DAraz.ZWatcher;

/// <summary>Reads a path out of an expression that leads to a member.</summary>
sealed class WatcherExpressionVisitor : ExpressionVisitor
{
    readonly List<PathPart> path = [];

    public static List<PathPart> GetPath(Expression expression)
    {
        var visitor = new WatcherExpressionVisitor();
        visitor.Visit(expression);
        return visitor.path;
    }

    /// <summary>
    /// Null must pass, since a static member or static call has no receiver to visit. Casts and
    /// operators throw instead of being dropped from the path.
    /// </summary>
    public override Expression? Visit(Expression? node) =>
        node?.NodeType is null or ExpressionType.Parameter or ExpressionType.Block or ExpressionType.Call
            or ExpressionType.Constant or ExpressionType.MemberAccess or ExpressionType.Lambda
            ? base.Visit(node)
            : throw new InvalidOperationException($"Invalid expression: {node.NodeType}");

    protected override Expression VisitMember(MemberExpression node)
    {
        // The inner expression goes first: for x.A.B this adds A before B. Adding first would
        // reverse the path.
        base.VisitMember(node);
        path.Add(new() { Type = PathPartType.Member, Member = node.Member.Name });
        return node;
    }

    protected override Expression VisitMethodCall(MethodCallExpression node)
    {
        base.VisitMethodCall(node);
        path.Add(node.Method.Name switch
        {
            "get_Item" => new() { Type = PathPartType.Index, Index = GetConstant(node.Arguments[0]) },
            nameof(DictionaryWatcherExtensions.AnyItem) => new() { Type = PathPartType.AnyItem },
            var other => throw new InvalidOperationException($"Invalid method: {other}"),
        });
        return node;
    }

    /// <summary>
    /// A captured variable is a member access, not a constant, so using one as an index throws.
    /// </summary>
    static object? GetConstant(Expression index) =>
        index is ConstantExpression constant
            ? constant.Value
            : throw new InvalidOperationException($"Indexer must be constant: {index.NodeType}");
}
