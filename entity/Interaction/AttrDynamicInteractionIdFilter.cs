/*
 * Gives MapAttrFilter the attribute and the dictionary to work on, which is created if the
 * component has none yet. No hook is overridden, so a change publishes nothing from here.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What else can be done with an entity for now.</summary>
[RegisterService]
public sealed class AttrDynamicInteractionIdFilter(IPureEntityQuery<AttrDynamicInteractionIdComponent> query)
    : MapAttrFilter<int, bool, AttrDynamicInteractionIdComponent>(query)
{
    public override EAttrType AttrType => EAttrType.AttrDynamicInteractionId;

    protected override ZDictionary<int, bool> MapOf(ref AttrDynamicInteractionIdComponent component) => component.GetOrCreateDict();
}
