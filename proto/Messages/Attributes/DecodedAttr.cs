namespace Zproto;

/// <summary>An attribute that the servers send: decodes the record and takes the value if it is another one.</summary>
public abstract class DecodedAttr<T> : ZAttr<T>
{
    public sealed override bool ParseProto(Attr attrPb)
    {
        var value = Decode(attrPb);
        if (!IsDefault && IsSame(value, Value))
            return false;
        SetValue(value);
        return true;
    }

    protected abstract T Decode(Attr attrPb);

    protected virtual bool IsSame(T a, T b) => EqualityComparer<T>.Default.Equals(a, b);
}
