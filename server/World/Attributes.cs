using Google.Protobuf;
using Zproto;

namespace VexorServer.World;

/// <summary>Writes single attributes as their types travel.</summary>
static class Attributes
{
    public static AttrCollection With(this AttrCollection attrs, EAttrType id, long value) => attrs.With(id, output => output.WriteInt64(value));

    public static AttrCollection With(this AttrCollection attrs, EAttrType id, string value) => attrs.With(id, output => output.WriteString(value));

    /// <summary>Travels in hundredths.</summary>
    public static AttrCollection With(this AttrCollection attrs, EAttrType id, float value) =>
        attrs.With(id, output => output.WriteInt64((long)MathF.Round(value * 100)));

    public static AttrCollection With(this AttrCollection attrs, EAttrType id, IMessage value) => attrs.With(id, value.WriteTo);

    static AttrCollection With(this AttrCollection attrs, EAttrType id, Action<CodedOutputStream> write)
    {
        using var data = new MemoryStream();
        using (var output = new CodedOutputStream(data, leaveOpen: true))
            write(output);
        attrs.Attrs.Add(new Attr { Id = (int)id, RawData = ByteString.CopyFrom(data.ToArray()) });
        return attrs;
    }
}
