using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame.AttrComponent;

/// <summary>The state objects of a scene by their id.</summary>
public struct AttrServerStateObjectComponent : IDisposable
{
    ZDictionary<long, ServerStateObjectInteractionParam>? attrServerStateObjectDict_;

    /// <summary>The dictionary owns its values.</summary>
    public ZDictionary<long, ServerStateObjectInteractionParam> GetOrCreateDict() =>
        attrServerStateObjectDict_ ??= ZDictionary<long, ServerStateObjectInteractionParam>.Rent(recyclePooledObj: true);

    public void Dispose() => ZDictionary<long, ServerStateObjectInteractionParam>.Return(ref attrServerStateObjectDict_);
}
