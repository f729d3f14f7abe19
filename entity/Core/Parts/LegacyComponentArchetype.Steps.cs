/*
 * Passes updates, scene changes and the coming destruction of an object on to its components. Join
 * sorts each component's place into a list for every step that its type takes part in, so a pass
 * visits only those concerned instead of testing all. The lists hold places, not components, so
 * one archetype can serve any span laid out in the same order. Components are called in the order
 * in which they joined.
 */
using DAraz.Interface;

namespace Orvex.ZGame;

// What an object goes through reaches those of its components that play a part in it and are enabled.
partial class LegacyComponentArchetype<TComponent>
{
    // The places of components by what they take part in.
    public List<int> UpdatableComponentIndexList { get; } = [];
    public List<int> LateUpdatableComponentIndexList { get; } = [];
    public List<int> SceneLifeCycleComponentIndexList { get; } = [];
    public List<int> PreDestroyComponentIndexList { get; } = [];

    /// <summary>
    /// Enabled is read right before each call, so a component that an earlier one switches off is
    /// skipped in the same pass. No component may join during a pass, as changing a list ends its
    /// enumeration with an exception.
    /// </summary>
    public void Update(ReadOnlySpan<TComponent> components, float deltaTime)
    {
        foreach (var i in UpdatableComponentIndexList)
            if (components[i].Enabled)
                ((IUpdate)components[i]).Update(deltaTime);
    }

    public void LateUpdate(ReadOnlySpan<TComponent> components, float deltaTime)
    {
        foreach (var i in LateUpdatableComponentIndexList)
            if (components[i].Enabled)
                ((ILateUpdate)components[i]).LateUpdate(deltaTime);
    }

    /// <summary>
    /// A component that is disabled at this moment is not told, so it cannot rely on this step to
    /// let go of what it holds.
    /// </summary>
    public void OnPreDestroy(ReadOnlySpan<TComponent> components)
    {
        foreach (var i in PreDestroyComponentIndexList)
            if (components[i].Enabled)
                ((IPreDestroy)components[i]).PreDestroy();
    }

    /// <summary>
    /// All scene steps share one list, but each checks Enabled anew. A component enabled between
    /// two steps gets the later one without the earlier.
    /// </summary>
    public void OnLeaveScene(ReadOnlySpan<TComponent> components)
    {
        foreach (var i in SceneLifeCycleComponentIndexList)
            if (components[i].Enabled)
                ((ISceneLifecycle)components[i]).OnLeaveScene();
    }

    public void OnClientEnterScene(ReadOnlySpan<TComponent> components, int sceneId)
    {
        foreach (var i in SceneLifeCycleComponentIndexList)
            if (components[i].Enabled)
                ((ISceneLifecycle)components[i]).OnClientEnterScene(sceneId);
    }

    public void OnEnterScene(ReadOnlySpan<TComponent> components, int sceneId)
    {
        foreach (var i in SceneLifeCycleComponentIndexList)
            if (components[i].Enabled)
                ((ISceneLifecycle)components[i]).OnEnterScene(sceneId);
    }

    public void OnAfterEnterScene(ReadOnlySpan<TComponent> components, int sceneId)
    {
        foreach (var i in SceneLifeCycleComponentIndexList)
            if (components[i].Enabled)
                ((ISceneLifecycle)components[i]).OnAfterEnterScene(sceneId);
    }

    public void OnEndSwitchScene(ReadOnlySpan<TComponent> components)
    {
        foreach (var i in SceneLifeCycleComponentIndexList)
            if (components[i].Enabled)
                ((ISceneLifecycle)components[i]).OnEndSwitchScene();
    }

    /// <summary>
    /// The index must be the component's place in the spans passed later, because the casts above
    /// rely on it. What counts is the type T, not that of the object: an interface that only a
    /// derived class adds is not seen. A type with both IUpdate and ISceneLifecycle at place 4 puts
    /// 4 into two lists.
    /// </summary>
    void Join<T>(int index)
    {
        if (typeof(T).IsAssignableTo(typeof(IUpdate)))
            UpdatableComponentIndexList.Add(index);
        if (typeof(T).IsAssignableTo(typeof(ILateUpdate)))
            LateUpdatableComponentIndexList.Add(index);
        if (typeof(T).IsAssignableTo(typeof(ISceneLifecycle)))
            SceneLifeCycleComponentIndexList.Add(index);
        if (typeof(T).IsAssignableTo(typeof(IPreDestroy)))
            PreDestroyComponentIndexList.Add(index);
    }
}
