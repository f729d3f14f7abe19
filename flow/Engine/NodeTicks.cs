using System.Runtime.InteropServices;

namespace Weftwright.Logic;

/// <summary>In which tick each node of a flow last had its turn, by the number of the node. Those of the content builder are small.</summary>
sealed class NodeTicks
{
    const int Small = 1024;

    readonly Dictionary<int, int> others = [];
    int[] ticks = new int[32];

    public ref int this[int node]
    {
        get
        {
            if ((uint)node < (uint)ticks.Length)
                return ref ticks[node];
            if ((uint)node >= Small)
                return ref CollectionsMarshal.GetValueRefOrAddDefault(others, node, out _);
            Array.Resize(ref ticks, Math.Max(node + 1, ticks.Length * 2));
            return ref ticks[node];
        }
    }

    public void Clear()
    {
        Array.Clear(ticks);
        others.Clear();
    }
}
