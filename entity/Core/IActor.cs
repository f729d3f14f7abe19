using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What systems of this layer ask of an entity besides its components: its identity, its body and its place among others.</summary>
public interface IActor
{
    ZPureComponentStorage PureComponents { get; }

    long Uuid { get; }

    EEntityType EntType { get; }

    long ConfigUuid { get; }

    int EntId { get; }

    int BaseId { get; }

    EEntitySourceType SourceType { get; }

    EActorState State { get; }

    bool IsModelLoaded { get; }

    /// <summary>Null while the model has nothing to draw.</summary>
    IModelMaterials? Materials { get; }

    /// <summary>The first of those who summoned this entity, one after the other; null if nobody did.</summary>
    IActor? TopSummoner { get; }

    /// <summary>A bullet or pet that stays at its summoner's side.</summary>
    bool IsFollow { get; }

    /// <summary>Those who ride on this entity and still exist; null if it carries nobody.</summary>
    IReadOnlyList<IActor>? Passengers { get; }

    T GetAttr<T>(EAttrType type, bool checkInherit = false);

    T GetAttr<T>(EAttrModelType type);

    void SetModelVisible(bool isVisible, EVisibleSource source);

    /// <summary>The same for what is drawn, with the entity's summons and effects.</summary>
    void SetModelRenderVisible(bool isVisible, EVisibleSource source);

    /// <summary>Puts the entity and its body to a place at once.</summary>
    void PlaceAt(Vector3 position);
}
