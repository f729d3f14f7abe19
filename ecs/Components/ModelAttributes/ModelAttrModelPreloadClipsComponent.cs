/*
 * Owns a pooled list of clip names to preload; Dispose returns it.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public partial struct ModelAttrModelPreloadClipsComponent : IDisposable
{
    public void Dispose() => ZList<string>.Return(ref Value);
}
