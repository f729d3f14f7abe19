using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Whose attributes a store holds: an entity, a model, a visual layer, the world.</summary>
public interface IAttrHost
{
    bool IsDestroying { get; }

    /// <summary>Runs the watchers of what changed since the last call.</summary>
    void CheckAttrChanged();

    /// <summary>The owner as one with components; null if it has none.</summary>
    ZPureEntity? AsPureEntity();

    /// <summary>A full set of the server's attributes is about to replace the old one.</summary>
    void OnAttrReset();

    /// <summary>A record of the server changed this attribute.</summary>
    void OnAttrChanged(uint attrIndex);
}
