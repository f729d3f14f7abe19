using DAraz.Interface;

namespace Orvex.ZGame;

/// <summary>What all models of one class have in common.</summary>
public abstract partial class ZModelArchetype : LegacyComponentArchetype<ZModelComp>
{
    // The places of components by what they take part in.
    public List<int> UpdatableComponentIndexList { get; } = [];
    public List<int> LateUpdatableComponentIndexList { get; } = [];
    public List<int> SceneLifeCycleComponentIndexList { get; } = [];
    public List<int> PreDestroyComponentIndexList { get; } = [];

    /// <summary>By <see cref="EModelLodCheckType"/>.</summary>
    public List<int>[] LodCompIndexList { get; } = [[], []];

    public void RegComponent<T>() where T : ZModelComp, new()
    {
        var index = Register<T>();
        Join<T, IUpdate>(UpdatableComponentIndexList, index);
        Join<T, ILateUpdate>(LateUpdatableComponentIndexList, index);
        Join<T, ISceneLifecycle>(SceneLifeCycleComponentIndexList, index);
        Join<T, IPreDestroy>(PreDestroyComponentIndexList, index);
        if (ZModelCompPrototype<T>.Prototype.LodType is var lod and not EModelLodCheckType.ENone)
            LodCompIndexList[(int)lod].Add(index);
    }

    public ZModelComp[] AllocateComponents(ZModel model)
    {
        var components = CreateComponents();
        foreach (var component in components)
            component.Model = model;
        return components;
    }

    static void Join<T, TRole>(List<int> places, int index)
    {
        if (typeof(T).IsAssignableTo(typeof(TRole)))
            places.Add(index);
    }
}
