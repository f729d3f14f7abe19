using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

public struct AttrPersonalStateObjectComponent : IDisposable
{
    ZDictionary<long, ServerStateObjectInteractionParam>? attrPersonalStateObjectDict_;

    /// <summary>The dictionary owns its values.</summary>
    public ZDictionary<long, ServerStateObjectInteractionParam> GetOrCreateDict() =>
        attrPersonalStateObjectDict_ ??= ZDictionary<long, ServerStateObjectInteractionParam>.Rent(recyclePooledObj: true);

    public void Dispose() => ZDictionary<long, ServerStateObjectInteractionParam>.Return(ref attrPersonalStateObjectDict_);
}
