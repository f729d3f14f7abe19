using System.Reflection;
using MemoryPack;

namespace Weftwright.Logic;

/// <summary>The kinds of nodes, actions and so on by the names that texts use: their classes without what all of a family begin with.</summary>
static class FlowKinds
{
    static readonly Dictionary<Type, string> prefixes = new()
    {
        [typeof(IEPFlow)] = "", [typeof(IEPFlowNode)] = "EPFlowNode", [typeof(IEPFlowAction)] = "EPFlowAction", [typeof(IEPFlowActionTrigger)] = "EPFlowAction",
        [typeof(IEPFlowEvaluator)] = "EPFlowEvaluator", [typeof(IEPFlowEvaluatorWithParam)] = "EPFlowEvaluator", [typeof(IEPFlowCondition)] = "EPFlowCondition",
        [typeof(IFlowVariable)] = "Variable",
    };

    public static bool IsFamily(Type type) => prefixes.ContainsKey(type);

    public static Type? Find(Type family, string name) =>
        All(family).FirstOrDefault(kind => kind.Name.Equals(prefixes[family] + name, family == typeof(IFlowVariable) ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal));

    /// <summary>Those that files can hold.</summary>
    public static IEnumerable<Type> All(Type family) => family.GetCustomAttributes<MemoryPackUnionAttribute>().Select(entry => entry.Type);

    public static string NameOf(Type family, Type kind) => kind.Name[prefixes[family].Length..];
}
