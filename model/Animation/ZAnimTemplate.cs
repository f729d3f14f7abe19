using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How a kind of body moves: a clip for each state that it has one for.</summary>
public sealed class ZAnimTemplate : DataAsset
{
    public ZAnimTplTrans[] Base = [];
}
