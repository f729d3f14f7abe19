using System.Text;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Which entities a skill may choose: kinds of filters, each with its texts.</summary>
public sealed class EntityFilterData : DataAsset
{
    public Dictionary<EEntityFilterType, Dictionary<string, string>> Data = [];

    public override string ToString()
    {
        var text = new StringBuilder("{");
        var separator = "";
        foreach (var (type, values) in Data)
        {
            text.Append(separator).Append("[EEntityFilterType.").Append(type).Append("]={").AppendJoin(',', values.Values).Append('}');
            separator = ",";
        }
        return text.Append('}').ToString();
    }
}
