/*
 * Starts the description of a watcher: either method takes a lambda as an expression tree, has
 * WatcherExpressionVisitor turn it into a path, and hands that to the tail on which handlers are
 * set.
 */
using System.Linq.Expressions;

namespace DAraz.ZWatcher;

/// <summary>
/// Describes a watcher in one statement:
/// <code>Watcher.Watch&lt;CharSerialize&gt;().For(c => c.CharBase.CharState).OnChange(Show).AddTo(tree);</code>
/// </summary>
public readonly struct WatcherBuilder<T>
{
    public WatcherBuilderMemberTail<TResult> For<TResult>(Expression<Func<T, TResult>> expression) =>
        new(WatcherExpressionVisitor.GetPath(expression));

    public WatcherBuilderDictionaryTail<TKey, TValue> ForDictionary<TKey, TValue>(
        Expression<Func<T, IReadOnlyDictionary<TKey, TValue>>> expression) =>
        new(WatcherExpressionVisitor.GetPath(expression));
}
