using DAraz.Interface;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>What all entities of one class have in common.</summary>
public abstract partial class ZEntityArchetype : LegacyComponentArchetype<ZComponent>
{
    // Entities come and go all the time, and most of their components have nothing to do then: those are not even looked at.
    readonly List<int> checked_ = [], preCreated_ = [], created_ = [], destroyed_ = [];

    public void RegComponent<T>() where T : ZComponent, new()
    {
        var index = Register<T>();
        foreach (var (list, method) in new[]
        {
            (checked_, nameof(ZComponent.CheckValid)), (preCreated_, nameof(ZComponent.OnPreCreate)),
            (created_, nameof(ZComponent.OnCreate)), (destroyed_, nameof(ZComponent.OnDestroy)),
        })
            if (typeof(T).GetMethod(method)!.DeclaringType != typeof(ZComponent))
                list.Add(index);
    }

    public ZComponent[] AllocateComponents(ZEntity entity)
    {
        var components = CreateComponents();
        for (var i = 0; i < components.Length; i++)
            components[i].Join(entity, i);
        return components;
    }

    /// <summary>Begins a life.</summary>
    public void Create(ReadOnlySpan<ZComponent> components)
    {
        foreach (var i in checked_)
            components[i].ResetValid();
        foreach (var i in preCreated_)
            if (components[i].IsValid)
                components[i].OnPreCreate();
        foreach (var i in created_)
            if (components[i].IsValid)
                components[i].OnCreate();
    }

    /// <param name="off">those that are switched off, and need not be looked at: states that the entity isn't in, for the most part</param>
    public void Update(ReadOnlySpan<ZComponent> components, in PlaceSet off, float deltaTime)
    {
        foreach (var i in UpdatableComponentIndexList)
            if (!off.Has(i) && components[i].Enabled)
                ((IUpdate)components[i]).Update(deltaTime);
    }

    /// <summary>Ends a life, that of the last component first.</summary>
    public void Destroy(ReadOnlySpan<ZComponent> components)
    {
        for (var i = destroyed_.Count - 1; i >= 0; i--)
            if (components[destroyed_[i]] is { IsValid: true } component)
                component.OnDestroy();
    }
}
