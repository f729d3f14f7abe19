namespace Orvex.ZGame;

/// <summary>What all entities of one class have in common.</summary>
public abstract partial class ZEntityArchetype : LegacyComponentArchetype<ZComponent>
{
    public void RegComponent<T>() where T : ZComponent, new() => Register<T>();

    public ZComponent[] AllocateComponents(ZEntity entity)
    {
        var components = CreateComponents();
        foreach (var component in components)
            component.SetHost(entity);
        return components;
    }
}
