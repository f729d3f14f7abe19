/*
 * Owns a pooled dictionary of interaction actors; Dispose hands it back.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public partial struct AttrInteractionActorComponent : IDisposable
{
    public void Dispose() => ZDictionary<long, bool>.Return(ref AttrInteractionActorDict);
}
