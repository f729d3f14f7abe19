using Zproto;

namespace Orvex.ZGame;

/// <summary>Holds a value that no server sends.</summary>
public sealed class ClientAttr<T> : ZAttr<T?>
{
    public override bool ParseProto(Attr attrPb) => throw new NotSupportedException();
}
