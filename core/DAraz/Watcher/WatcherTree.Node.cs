/*
 * Forms the nodes of the tree, which branch by member name, by map key, or into one shared node
 * for every entry. GetOrAddChild grows the tree while watchers are added; GetMemberNode and
 * GetIndexedNode only look and never create. A path of member A and index 5 ends at
 * Root.MemberChildren["A"].IndexedChildren[5]. The event methods then loop over the node's own
 * watchers and do not descend to children.
 */
using static DAraz.ZWatcher.PathPart;

namespace DAraz.ZWatcher;

public sealed partial class WatcherTree
{
    /// <summary>Hands events to the watchers whose path ends here, in the order in which they were added.</summary>
    public sealed class Node
    {
        internal Node(PathPart? pathPart) => PathPart = pathPart;

        /// <summary>The step from the parent. The root has none, nor has the node of every entry of a map.</summary>
        public PathPart? PathPart { get; }

        public Dictionary<string, Node>? MemberChildren { get; private set; }

        public Dictionary<long, Node>? IndexedChildren { get; private set; }

        public Node? AnyItemChildren { get; private set; }

        public List<Watcher> Watchers { get; } = [];

        /// <summary>
        /// Null means either that no member child was ever added or that this one is missing.
        /// </summary>
        public Node? GetMemberNode(string member) => MemberChildren?.GetValueOrDefault(member);

        public Node? GetIndexedNode(long index) => IndexedChildren?.GetValueOrDefault(index);

        /// <summary>
        /// Child tables are made on first use. An index must be a boxed long: unboxing a boxed int
        /// throws InvalidCastException. An unknown step type stays at this node.
        /// </summary>
        internal Node GetOrAddChild(PathPart part) => part.Type switch
        {
            PathPartType.Member => GetOrAdd(MemberChildren ??= [], part.Member!, part),
            PathPartType.Index => GetOrAdd(IndexedChildren ??= [], (long)part.Index!, part),
            PathPartType.AnyItem => AnyItemChildren ??= new(null),
            _ => this,
        };

        static Node GetOrAdd<TKey>(Dictionary<TKey, Node> children, TKey key, PathPart part) where TKey : notnull
        {
            // Reusing the child lets watchers with equal paths share one node.
            if (!children.TryGetValue(key, out var child))
                children.Add(key, child = new(part));
            return child;
        }

        /// <summary>The first complete data arrived.</summary>
        public void OnInit<T>(T value)
        {
            // The type argument keeps the static type for the watcher's check. A watcher that
            // throws keeps the later ones from being called, and adding a watcher to this node
            // during the loop makes the enumeration throw.
            foreach (var watcher in Watchers)
                watcher.OnInit<T>(value);
        }

        public void OnChange<T>(T value)
        {
            foreach (var watcher in Watchers)
                watcher.OnChange<T>(value);
        }

        public void OnAdd<TKey, TValue>(TKey key, TValue value)
        {
            foreach (var watcher in Watchers)
                watcher.OnAdd<TKey, TValue>(key, value);
        }

        public void OnUpdate<TKey, TValue>(TKey key, TValue value)
        {
            foreach (var watcher in Watchers)
                watcher.OnUpdate<TKey, TValue>(key, value);
        }

        public void OnRemove<TKey>(TKey key)
        {
            foreach (var watcher in Watchers)
                watcher.OnRemove<TKey>(key);
        }
    }
}
