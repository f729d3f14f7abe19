using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How far chains swing in certain clips, by the clip's name.</summary>
public sealed class DBJWeightTemplate : DataAsset
{
    public Dictionary<string, float> m_Datas = [];
}
