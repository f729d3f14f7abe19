using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Short names of clips, with their addresses.</summary>
public sealed class ZAnimShortName : DataAsset
{
    public Dictionary<string, string> ShortNameDict = [];
}
