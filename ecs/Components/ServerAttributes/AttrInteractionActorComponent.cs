using DAraz.Pool.Collections;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct AttrInteractionActorComponent : IDisposable
{
    public ZDictionary<long, bool>? AttrInteractionActorDict;

    public void Dispose() => ZDictionary<long, bool>.Return(ref AttrInteractionActorDict);
}
