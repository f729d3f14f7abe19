/*
 * Checks how synced attributes are created by id, parsed from raw bytes, watched and cached. Most
 * parsing tests wrap hex text in a rented Attr through Record and hand it to ParseProto, whose
 * result tells whether the value counts as changed. The watcher test writes what it hears into one
 * shared list, so that the order among watchers can be compared too.
 */
using Zproto;

namespace Wire.Tests;

public class AttributeTests
{
    /// <summary>
    /// A null holder means that CreateAttr returns null for the id instead of throwing, even for
    /// one outside the known range such as -1.
    /// </summary>
    [Theory]
    [InlineData(-1, null)]
    [InlineData(0, null)]
    [InlineData(237, null)]          // its changes come entry by entry
    [InlineData(1, typeof(StringAttr))]
    [InlineData(11310, typeof(LongAttr))]
    [InlineData(11311, null)]
    [InlineData(11325, typeof(LongAttr))]
    [InlineData(11330, typeof(IntAttr))]
    [InlineData(60071, typeof(BoolAttr))]
    [InlineData(156, typeof(StructMessageAttr<InteractionInfo>))]
    [InlineData(484, typeof(MessageAttr<Item>))]
    [InlineData(60050, typeof(RepeatedAttr<ShieldInfo>))]
    public void An_id_has_its_holder(int id, Type? holder) => Assert.Equal(holder, AttrCreator.CreateAttr((EAttrType)id)?.GetType());

    /// <summary>
    /// An id added to the enum without a holder raises this count, and the test fails.
    /// </summary>
    [Fact]
    public void Every_known_id_but_six_has_a_holder() =>
        Assert.Equal(6, Enum.GetValues<EAttrType>().Count(id => AttrCreator.CreateAttr(id) == null));

    /// <summary>
    /// The bytes are a bare protobuf value without a field tag. A float travels as a whole number
    /// of hundredths: 9601 is the varint 150 and gives 1.5, and the varint -1 gives -0.01. Empty
    /// bytes give the type's default.
    /// </summary>
    [Theory]
    [InlineData(typeof(IntAttr), "", 0, true)]                                // the first value always counts
    [InlineData(typeof(IntAttr), "FFFFFFFFFFFFFFFFFF01", -1, true)]
    [InlineData(typeof(BoolAttr), "02", true, true)]
    [InlineData(typeof(FloatAttr), "9601", 1.5f, true)]
    [InlineData(typeof(FloatAttr), "FFFFFFFFFFFFFFFFFF01", -0.01f, true)]
    [InlineData(typeof(StringAttr), "03616263", "abc", true)]
    [InlineData(typeof(StringAttr), "", "", true)]
    public void A_value_is_taken_once(Type type, string bytes, object value, bool first)
    {
        var attr = (IAttr)Activator.CreateInstance(type)!;
        // Tuple members are evaluated from left to right, so the first parse must report a change
        // and the second, with equal bytes, none.
        Assert.Equal((first, false), (attr.ParseProto(Record(bytes)), attr.ParseProto(Record(bytes))));
        Assert.Equal(value, type.GetProperty("Value")!.GetValue(attr));
        // Holds even for a parsed 0 or empty text: IsDefault tells whether a value was taken, not
        // what it is.
        Assert.False(attr.IsDefault);
    }

    [Fact]
    public void Vectors_differ_by_their_distance()
    {
        var attr = new Vector3Attr();
        bool Take(float z)
        {
            var v = new Vector3(1, 2, z);
            var body = new byte[Vector3Processor.Default.CalculateSize(in v)];
            var output = new WriteContext(body);
            Vector3Processor.Default.InternalWriteTo(ref output, in v);
            return attr.ParseProto(Record(Convert.ToHexString(body)));
        }
        // As floats, 3 and 3.000001 differ, yet the step between them is too short to count, while
        // one of about 0.001 does. The calls share attr, so their order matters.
        Assert.Equal([true, false, false, true], [Take(3), Take(3), Take(3.000001f), Take(3.001f)]);
    }

    /// <summary>
    /// Tag 0A announces a packed block, here of 3 bytes, and tag 08 a single element that repeats
    /// its tag. Reading stops at the first differing tag, so 10 ends the third list after one
    /// element. An empty record still counts as taken.
    /// </summary>
    [Theory]
    [InlineData("0A03010203", new[] { 1, 2, 3 })]
    [InlineData("08010802", new[] { 1, 2 })]
    [InlineData("08011002", new[] { 1 })]       // the second element has another tag
    [InlineData("", new int[0])]
    public void Lists_come_in_the_form_of_their_first_tag(string bytes, int[] expected)
    {
        var attr = new RepeatedAttr<int>();
        Assert.True(attr.ParseProto(Record(bytes)));
        Assert.Equal(expected, attr.Value);
    }

    [Fact]
    public void Lists_that_no_server_sends_are_refused()
    {
        var error = Assert.Throws<InvalidOperationException>(() => new RepeatedAttr<float>().ParseProto(Record("0A00")));
        Assert.Equal("fieldCodec is not initialized", error.Message);
    }

    [Fact]
    public void A_damaged_record_leaves_the_value()
    {
        var attr = new StringAttr();
        attr.ParseProto(Record("03616263"));
        // The length byte promises 9 bytes and only one follows, so parsing throws before the old
        // text is replaced.
        Assert.Throws<MalformedMessageException>(() => attr.ParseProto(Record("0961")));
        Assert.Equal("abc", attr.Value);
    }

    [Fact]
    public void Changes_of_maps_come_as_bare_keys_and_values()
    {
        var change = MapAttrValue.Rent();
        change.Key = ByteString.CopyFrom([7]);
        // The key is the lone byte 7 without a tag. With no value set, a plain value becomes its
        // default, false, and a structure becomes null.
        Assert.Equal(new(7L, false), AttrCreator.ParseMapAttr(change, MapAttr<long, bool>.KeyFieldCodec, MapAttr<long, bool>.ValueFieldCodec));
        Assert.Null(AttrCreator.ParseMapStructAttr<long, Structure>(change, MapAttr<long, Structure>.KeyFieldCodec).Value);
        change.Recycle();
    }

    [Fact]
    public void Watchers_hear_in_their_order()
    {
        var heard = new List<string>();
        var attr = new IntAttr();
        Watcher later = new("later", false, heard), now = new("now", true, heard);
        attr.MarkChanged();
        attr.BindWatcher(later);
        attr.BindWatcher(now);
        attr.SetValue(5);
        attr.ResetValue(true);
        // The whole list is compared after the five calls above: the deferred watcher is told
        // through MarkChanged, the immediate one straight through OnAttrChanged, each once.
        Assert.Equal(["later changed", "now handled"], heard);
        Assert.True(attr.IsDefault);

        attr.UnbindWatcher(later);
        attr.MarkChanged();
        Assert.Equal("now handled", heard[2]);
        Assert.Equal(3, heard.Count);
    }

    [Fact]
    public void The_cache_keeps_an_owners_attributes()
    {
        var cache = default(ZAttrCacheSlim);
        Assert.False(cache.IsValid || cache.TryGet(1, out _));
        // The shift binds before the or, so the remainder of i by 3 fills the top two bits: 3
        // stays 3, while 4 becomes 4 plus 2 to the 30th. That leaves 3 as a real key for the
        // removal below.
        var attrs = Enumerable.Range(1, 600).ToDictionary(i => (uint)i | (uint)(i % 3) << 30, _ => (IAttrBase)new IntAttr());
        foreach (var (key, attr) in attrs)
            cache.Set(key, attr);
        Assert.True(cache.Remove(3));
        Assert.False(cache.Remove(3));
        attrs.Remove(3);
        var found = 0;
        foreach (var (key, attr) in cache)
        {
            Assert.Same(attrs[key], attr);
            found++;
        }
        // The lookup in the loop throws on a foreign key, and the count of 599 shows that no entry
        // was left out.
        Assert.Equal(attrs.Count, found);
        ZAttrCacheSlim.ClearAll(ref cache);
        Assert.False(cache.IsValid);
    }

    static Attr Record(string bytes)
    {
        var record = Attr.Rent();
        record.RawData = ByteString.CopyFrom(Convert.FromHexString(bytes));
        return record;
    }

    sealed class Watcher(string name, bool immediate, List<string> heard) : IAttrWatcher
    {
        public bool IsImmediateExecuteValueChange => immediate;
        public void MarkChanged(bool value) => heard.Add(name + " changed");
        public void OnAttrChanged() => heard.Add(name + " handled");
    }
}
