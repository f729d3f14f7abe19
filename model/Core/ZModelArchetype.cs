using Zproto;

namespace Orvex.ZGame;

/// <summary>What all models of one class have in common.</summary>
public abstract partial class ZModelArchetype : LegacyComponentArchetype<ZModelComp>
{
    /// <summary>By <see cref="EModelLodCheckType"/>.</summary>
    public List<int>[] LodCompIndexList { get; } = [[], []];

    /// <summary>For each component, see <see cref="ZModelComp.OnlyFor"/>.</summary>
    readonly List<EEntityType?> kinds = [];

    public void RegComponent<T>() where T : ZModelComp, new()
    {
        var index = Register<T>();
        kinds.Add(ZModelCompPrototype<T>.Prototype.OnlyFor);
        if (ZModelCompPrototype<T>.Prototype.LodType is var lod and not EModelLodCheckType.ENone)
            LodCompIndexList[(int)lod].Add(index);
    }

    /// <summary>Begins a life of the components that bodies of this kind of entity have. The others are not even looked at.</summary>
    public void Create(ReadOnlySpan<ZModelComp> components, EEntityType kind)
    {
        for (var i = 0; i < components.Length; i++)
            if ((kinds[i] ?? kind) == kind && components[i].IsValid)
                components[i].Create();
    }

    /// <summary>Ends it, that of the last component first.</summary>
    public void Destroy(ReadOnlySpan<ZModelComp> components, EEntityType kind)
    {
        for (var i = components.Length - 1; i >= 0; i--)
            if ((kinds[i] ?? kind) == kind)
                components[i].Destroy();
    }

    public ZModelComp[] AllocateComponents(ZModel model)
    {
        var components = CreateComponents();
        foreach (var component in components)
        {
            component.Model = model;
            component.Listen(model.EventDispatcher.Parts);
        }
        return components;
    }
}
