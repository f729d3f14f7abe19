using System.Reflection;

namespace Orvex.ZGame.Pure;

/// <summary>What a component type declares about the announcement of its changes.</summary>
public static class ComponentOrderData<T>
{
    static readonly NotifyChangedAttribute? declared = typeof(T).GetCustomAttribute<NotifyChangedAttribute>();

    public static readonly bool IsNotified = declared != null;

    public static readonly int Order = declared?.Order ?? 0;
}
