using DAraz.Pool.Collections;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public partial struct AttrInteractionActorComponent : IDisposable
{
    public void Dispose() => ZDictionary<long, bool>.Return(ref AttrInteractionActorDict);
}
