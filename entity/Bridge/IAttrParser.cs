using Zproto;

namespace Orvex.ZGame;

public interface IAttrParser
{
    Type AttrValueType { get; }
}

/// <summary>Decodes the value of a record.</summary>
public interface IAttrParser<out TAttrValue> : IAttrParser
{
    Type IAttrParser.AttrValueType => typeof(TAttrValue);

    TAttrValue Parse(Attr attr);
}
