using Orvex.ZAnim;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>
/// How a kind of body moves: what it plays in each state of its layers. The first entry of a state is its own, others take its
/// place where a model asks for them.
/// </summary>
public sealed class ZAnimTemplate : DataAsset
{
    public Dictionary<EAnimBase, ZAnimTplTrans[]> BaseDict = [];
    public Dictionary<EAnimUpper, ZAnimTplTrans[]> UpperDict = [];
    public Dictionary<EAnimAddi, ZAnimTplTrans[]> AdditiveDict = [];
}
