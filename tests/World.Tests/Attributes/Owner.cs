using Orvex.ZGame;
using Orvex.ZGame.Pure;
using Zproto;

namespace World.Tests.Attributes;

/// <summary>Owns a store and notes what the store tells it.</summary>
sealed class Owner : IAttrHost
{
    public Owner() => Attrs.SetHost(this);

    public ZAttrCollection Attrs { get; } = new();

    public List<string> Told { get; } = [];

    public bool IsDestroying => false;

    public void CheckAttrChanged() { }

    public ZPureEntity? AsPureEntity() => null;

    public void OnAttrReset() => Told.Add("reset");

    public void OnAttrChanged(uint attrIndex) => Told.Add(((EAttrType)attrIndex).ToString());

    /// <summary>What a server sends for attributes with whole numbers below 128.</summary>
    public static AttrCollection Records(params ReadOnlySpan<(int Id, int Value)> values)
    {
        var records = AttrCollection.Rent();
        foreach (var (id, value) in values)
        {
            var record = Attr.Rent();
            (record.Id, record.RawData) = (id, ByteString.CopyFrom([(byte)value]));
            records.Attrs.Add(record);
        }
        return records;
    }
}
