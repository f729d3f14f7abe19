namespace Orvex.Utility;

/// <summary>Numbered nodes, joined both ways, that fall apart into connected groups.</summary>
public sealed class Graph
{
    public Dictionary<int, List<int>> adjacencyList_ { get; set; } = [];

    public void AddEdge(int source, int destination)
    {
        var from = NeighboursOf(source);
        var to = NeighboursOf(destination);
        from.Add(destination);
        to.Add(source);
    }

    /// <summary>Groups come in the order of their earliest node, nodes in the order in which a search in depth meets them.</summary>
    public List<List<int>> FindDisjointSubgraphs()
    {
        var visited = new HashSet<int>();
        var subgraphs = new List<List<int>>();
        foreach (var node in adjacencyList_.Keys)
        {
            if (visited.Contains(node))
                continue;
            var subgraph = new List<int>();
            DFS(node, visited, subgraph);
            subgraphs.Add(subgraph);
        }
        return subgraphs;
    }

    public void DFS(int node, HashSet<int> visited, List<int> subgraph)
    {
        // A stack of its own, since a group may be one long chain.
        var path = new Stack<(int Node, int Next)>();
        Enter(node);
        while (path.TryPop(out var place))
        {
            var neighbours = adjacencyList_[place.Node];
            if (place.Next == neighbours.Count)
                continue;
            path.Push((place.Node, place.Next + 1));
            if (!visited.Contains(neighbours[place.Next]))
                Enter(neighbours[place.Next]);
        }

        void Enter(int entered)
        {
            visited.Add(entered);
            subgraph.Add(entered);
            path.Push((entered, 0));
        }
    }

    List<int> NeighboursOf(int node)
    {
        if (!adjacencyList_.TryGetValue(node, out var neighbours))
            adjacencyList_.Add(node, neighbours = []);
        return neighbours;
    }
}
