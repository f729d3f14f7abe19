namespace Orvex.ZGame;

/// <typeparam name="T">the model class itself</typeparam>
public abstract partial class ZModel<T> : ZModel where T : ZModel<T>
{
    protected ZModel()
    {
        var archetype = ZModelArchetype;
        if (!archetype.IsInitialized)
        {
            InitZModelComps();
            archetype.IsInitialized = true;
        }
        PureComponents = archetype.CreateStorage(this);
        compList_ = archetype.AllocateComponents(this);
    }

    protected sealed override ZModelArchetype ZModelArchetype => ZModelArchetypeRegistry<T>.Archetype;

    public sealed override void PleaseInheritFromGenericVersion_ZModel_T() { }
}
