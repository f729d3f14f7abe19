using DAraz.Pool.Collections;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// An archetype whose objects also have component objects: one of each class that the first of them registered, in that order.
/// </summary>
/// <typeparam name="TComponent">the base of all classes that can be registered</typeparam>
public abstract partial class LegacyComponentArchetype<TComponent> : ZPureArchetype where TComponent : class, ILegacyComponent
{
    public List<Func<TComponent>> ComponentCreators { get; } = [];

    /// <summary>By the number of the component class; null for classes that the objects of this archetype lack.</summary>
    public List<int?> ComponentIdToIndexList { get; } = [];

    public List<int> ComponentIndexToIdList { get; } = [];

    public ZAttrLayout Attributes { get; } = new();

    /// <summary>No class is registered any more.</summary>
    public bool IsInitialized { get; internal set; }

    /// <summary>Null too when the object has the component but does without it.</summary>
    public T? GetComponent<T>(ReadOnlySpan<TComponent> components) where T : class, TComponent
    {
        var id = ZClassTypeId<TComponent, T>.Id;
        return id < ComponentIdToIndexList.Count && ComponentIdToIndexList[id] is { } index && components[index] is { IsValid: true } component
            ? component as T : null;
    }

    /// <returns>the place of the component in every object</returns>
    protected int Register<T>() where T : TComponent, new()
    {
        if (IsInitialized)
            throw new InvalidOperationException("archetype is initialized");
        var id = ZClassTypeId<TComponent, T>.Id;
        ComponentIdToIndexList.ModifyCount(id + 1);
        if (ComponentIdToIndexList[id] != null)
            throw new ArgumentException("duplicate add component, type=" + typeof(T).Name);
        var index = ComponentCreators.Count;
        ComponentIdToIndexList[id] = index;
        ComponentIndexToIdList.Add(id);
        ComponentCreators.Add(Creator<T>.Create);
        Join<T>(index);
        return index;
    }

    protected TComponent[] CreateComponents()
    {
        var components = new TComponent[ComponentCreators.Count];
        for (var i = 0; i < components.Length; i++)
            components[i] = ComponentCreators[i]();
        return components;
    }

    static class Creator<T> where T : TComponent, new()
    {
        public static readonly Func<TComponent> Create = static () => new T();
    }
}
