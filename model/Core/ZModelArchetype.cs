namespace Orvex.ZGame;

/// <summary>What all models of one class have in common.</summary>
public abstract partial class ZModelArchetype : LegacyComponentArchetype<ZModelComp>
{
    /// <summary>By <see cref="EModelLodCheckType"/>.</summary>
    public List<int>[] LodCompIndexList { get; } = [[], []];

    public void RegComponent<T>() where T : ZModelComp, new()
    {
        var index = Register<T>();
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
}
