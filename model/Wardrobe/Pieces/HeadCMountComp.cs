using VeltEngine;

namespace Orvex.ZGame;

/// <inheritdoc/>
public sealed class HeadCMountComp : HeadCMountCompBase
{
    /// <summary>What is worn there; null for nothing.</summary>
    public Scenode? GetGo(EAttrModelType mountType) => (PieceOf(mountType)?.Body as ZModelScenode)?.UGo;
}
