namespace Orvex.ZGame;

/// <summary>A part of a model: its body, its renderers, a layer of its animation.</summary>
public abstract partial class ZModelComp : ILegacyComponent
{
    public ZModel Model { get; internal set; } = null!;

    /// <summary>From this level on the part is unloaded.</summary>
    public abstract EModelLod CullLod { get; }

    /// <summary>Whose level of detail the part follows.</summary>
    public abstract EModelLodCheckType LodType { get; }

    public virtual bool IsValid => true;
}
