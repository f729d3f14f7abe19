using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The bones that a mesh follows, in the order of its bind poses.</summary>
public sealed class ZModelBonesConfig : DataAsset
{
    public List<string> Bones = [];
}
