/*
 * Keeps its attributes in a ZAttrCollection that it serves as host. ParseProto hands incoming data
 * to that collection; OnAttrReset publishes an AttrResetEvent to the entity collection if there is
 * one, while OnAttrChanged and CheckAttrChanged do nothing.
 */
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Holds the attributes of the visual layer that the player is in.</summary>
[ZPureComponentStorageType(typeof(VisualLayerEnt__Storage))]
public sealed partial class VisualLayerEnt : ZPureEntity<VisualLayerEnt>, IAttrHost
{
    readonly ZAttrCollection attrs_ = new();

    public VisualLayerEnt() => attrs_.SetHost(this);

    public bool IsDestroying => false;

    public void ParseProto(AttrCollection? pbAttrCollection, bool resetServerAttr) => attrs_.ParseProto(pbAttrCollection, resetServerAttr);

    public void CheckAttrChanged() { }

    public ZPureEntity? AsPureEntity() => this;

    public void OnAttrReset() => Archetype.EntityCollection?.Publish(new AttrResetEvent { Entity = this });

    public void OnAttrChanged(uint attrIndex) { }
}
