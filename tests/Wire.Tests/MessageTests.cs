extern alias server;

using Google.Protobuf.Reflection;
using Zproto;
using Peer = server::Zproto;

namespace Wire.Tests;

public class MessageTests
{
    [Fact]
    public void Every_message_reads_and_writes_what_the_servers_classes_do()
    {
        var random = new Random(1);
        var classes = 0;
        foreach (var descriptor in PeerMessages.All)
        {
            var type = PeerMessages.OurType(descriptor);
            for (var round = 0; round < 3; round++)
            {
                var sent = PeerMessages.Random(descriptor, random);
                var input = PeerMessages.Encode(sent);
                var written = type.IsValueType ? RewriteValue(type, input) : RewriteMessage(type, input);
                Assert.True(sent.Equals(descriptor.Parser.ParseFrom(written)), descriptor.FullName);
            }
            classes += type.IsValueType ? 0 : 1;
        }
        Assert.Equal(594, classes);
        Assert.Equal(594 + 52, PeerMessages.All.Length);
    }

    static byte[] RewriteMessage(Type type, byte[] input)
    {
        var message = (IBufferMessage)type.GetMethod("Rent")!.Invoke(null, null)!;
        message.MergeFrom(input);
        var written = message.ToByteArray();

        var copy = (IBufferMessage)type.GetMethod("Clone")!.Invoke(message, null)!;
        message.Recycle();
        Assert.Equal(0, message.CalculateSize());
        Assert.Equal(written, copy.ToByteArray());
        copy.Recycle();
        return written;
    }

    static byte[] RewriteValue(Type type, byte[] input)
    {
        var processor = typeof(Item).Assembly.GetType($"Zproto.{type.Name}Processor", true)!.GetField("Default")!.GetValue(null);
        return (byte[])typeof(MessageTests).GetMethod(nameof(Rewrite), System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static)!
            .MakeGenericMethod(type).Invoke(null, [processor, input])!;
    }

    static byte[] Rewrite<T>(IMergeWriteProcessor<T> processor, byte[] input) where T : struct
    {
        var value = default(T);
        var context = new ParseContext(input);
        processor.InternalMergeFrom(ref context, ref value);
        var written = new byte[processor.CalculateSize(in value)];
        var output = new WriteContext(written);
        processor.InternalWriteTo(ref output, in value);
        Assert.Equal(written.Length, output.Position);
        return written;
    }

    [Theory]
    [InlineData("08051D0000003F", "08051D0000003F")]
    [InlineData("0805 0807", "0807")]                                                 // the last value wins
    [InlineData("1D00000080", "")]                                                    // negative zero counts as zero
    [InlineData("1D0000C07F", "1D0000C07F")]                                          // not a number does not
    [InlineData("0D01000000 F00101 0805", "0805")]                                    // another wire type, an unknown field
    [InlineData("2308012408FFFFFFFFFFFFFFFFFF01", "08FFFFFFFFFFFFFFFFFF01")]           // an unknown group
    public void Fields_are_merged_by_their_whole_tag(string input, string expected)
    {
        var message = ActionInfo.Parser.ParseFrom(Bytes(input));
        Assert.Equal(Bytes(expected), message.ToByteArray());
        message.Recycle();
    }

    [Fact]
    public void Repeated_occurrences_merge()
    {
        // Two bodies for one nested message, a list in both of its forms, a key that comes twice, an entry without fields.
        var reply = Item.Parser.ParseFrom(Bytes("52023803 52024005"));
        Assert.Equal(Bytes("520438034005"), reply.ToByteArray());
        reply.Recycle();

        var events = EventData.Parser.ParseFrom(Bytes("1001 12020203 1004"));
        Assert.Equal([1, 2, 3, 4], events.IntParams);
        events.Recycle();

        var quest = QuestData.Parser.ParseFrom(Bytes("220408051001 220408051002 2200"));
        Assert.Equal(2, quest.TargetNum[5]);
        Assert.Equal(0, quest.TargetNum[0]);
        // What an entry leaves out is zero, in what is written as well.
        Assert.Equal(Bytes("220408051002 2200"), quest.ToByteArray());
        quest.Recycle();

        var quests = QuestDataList.Parser.ParseFrom(Bytes("0A020807 0A0608071202080B"));
        Assert.Equal(11u, quests.QuestMap[7].Id);
        quests.Recycle();
    }

    [Theory]
    [InlineData("SInt32", 0, "00")]
    [InlineData("SInt32", -1, "01")]
    [InlineData("SInt32", int.MinValue, "FFFFFFFF0F")]
    [InlineData("SInt64", -3_000_000_000, "FFF782AD16")]
    [InlineData("SInt64", long.MaxValue, "FEFFFFFFFFFFFFFFFF01")]
    [InlineData("Fixed32", 3_000_000_000, "005ED0B2")]
    [InlineData("SFixed32", -2, "FEFFFFFF")]
    [InlineData("Fixed64", ulong.MaxValue - 1, "FEFFFFFFFFFFFFFF")]
    [InlineData("SFixed64", -2L, "FEFFFFFFFFFFFFFF")]
    public void Numbers_travel_as_their_field_says(string encoding, object number, string bytes) =>
        typeof(MessageTests).GetMethod(nameof(CheckNumber), System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Static)!
            .MakeGenericMethod(number.GetType()).Invoke(null, [encoding, number, Bytes(bytes)]);

    static void CheckNumber<T>(string encoding, T number, byte[] bytes)
    {
        const int PackedList = 10;
        var codec = (FieldCodec<T>)typeof(FieldCodec).GetMethod("For" + encoding)!.Invoke(null, [(uint)PackedList])!;
        var numbers = RepeatedField<T>.Rent();
        numbers.Add(number);
        numbers.Add(number);
        var written = new byte[numbers.CalculateSize(codec)];
        var output = new WriteContext(written);
        numbers.WriteTo(ref output, codec);
        Assert.Equal([PackedList, (byte)(2 * bytes.Length), .. bytes, .. bytes], written);

        numbers.Clear();
        var input = new ParseContext(written);
        input.ReadTag();
        numbers.AddEntriesFrom(ref input, codec);
        Assert.Equal([number, number], numbers);
    }

    [Theory]
    [InlineData("08")]                       // no value
    [InlineData("08FFFFFFFFFFFFFFFFFFFF01")] // more than ten bytes
    [InlineData("00")]                       // field number 0
    [InlineData("0C")]                       // the end of a group that never began
    [InlineData("1D0000")]
    [InlineData("5201")]
    [InlineData("52FFFFFFFF07")]             // two billion bytes
    [InlineData("52FFFFFFFF0F")]             // a negative length
    public void Malformed_input_is_one_clear_error(string input)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        var message = Item.Rent();
        Assert.Throws<MalformedMessageException>(() => message.MergeFrom(Bytes(input)));
        message.Recycle();
        Assert.True(GC.GetAllocatedBytesForCurrentThread() - before < 200_000);
    }

    [Fact]
    public void Random_damage_never_reaches_beyond_the_input()
    {
        var random = new Random(2);
        var samples = new[] { Peer.AoiSyncDelta.Descriptor, Peer.CharSerialize.Descriptor, Peer.Entity.Descriptor, Peer.Item.Descriptor, Peer.DungeonSyncData.Descriptor }
            .SelectMany(d => Enumerable.Range(0, 40).Select(_ => (d, PeerMessages.Encode(PeerMessages.Random(d, random, 3))))).ToArray();
        var refused = 0;
        for (var round = 0; round < 200_000; round++)
        {
            var (descriptor, bytes) = samples[random.Next(samples.Length)];
            var length = random.Next(3) == 0 ? random.Next(1, bytes.Length) : bytes.Length;
            // The same input with other bytes behind it has to come out the same.
            var first = new byte[length + 16];
            bytes.AsSpan(0, length).CopyTo(first);
            for (var damage = random.Next(4); damage > 0; damage--)
                first[random.Next(length)] = (byte)random.Next(256);
            var second = first.ToArray();
            second.AsSpan(length).Fill(0x7F);

            var result = Parse(descriptor, first.AsMemory(0, length));
            Assert.Equal(result, Parse(descriptor, second.AsMemory(0, length)));
            refused += result == null ? 1 : 0;
        }
        Assert.InRange(refused, 40_000, 160_000);
    }

    static byte[]? Parse(MessageDescriptor descriptor, ReadOnlyMemory<byte> input)
    {
        IBufferMessage message = descriptor.Name switch
        {
            "AoiSyncDelta" => AoiSyncDelta.Rent(),
            "CharSerialize" => CharSerialize.Rent(),
            "Entity" => Entity.Rent(),
            "Item" => Item.Rent(),
            _ => DungeonSyncData.Rent(),
        };
        try
        {
            message.MergeFrom(input, ParseOptions.TakeBytesSliceIfPossible);
            return message.ToByteArray();
        }
        catch (MalformedMessageException)
        {
            return null;
        }
        finally
        {
            message.Recycle();
        }
    }

    [Fact]
    public void Nesting_is_limited()
    {
        var bytes = Bytes("0B"); // a group in a group in a group
        Assert.Throws<MalformedMessageException>(() => ActionInfo.Parser.ParseFrom(Enumerable.Repeat(bytes[0], 100_000).ToArray()));
    }

    [Fact]
    public void The_number_of_messages_is_limited()
    {
        var input = new byte[4_000_000];
        for (var i = 0; i < input.Length; i += 2)
            input[i] = 0x52;   // an empty message
        Assert.Contains("too many", Assert.Throws<MalformedMessageException>(() => Item.Parser.ParseFrom(input)).Message);
    }

    [Fact]
    public void Byte_strings_refer_to_the_input_only_when_asked_to()
    {
        var input = Bytes("0805 1203010203");
        var sliced = Attr.Rent();
        sliced.MergeFrom(input, ParseOptions.TakeBytesSliceIfPossible);
        var copied = Attr.Parser.ParseFrom(input);
        input[^1] = 9;
        Assert.Equal([1, 2, 9], sliced.RawData.ToByteArray());
        Assert.Equal([1, 2, 3], copied.RawData.ToByteArray());
        sliced.Recycle();
        copied.Recycle();
    }

    [Fact]
    public void The_registry_rents_top_level_messages_by_their_type()
    {
        var attr = MessageCreator.Rent<Attr>();
        Assert.NotNull(attr);
        MessageCreator.Return(ref attr);
        Assert.Null(attr);
        Assert.Null(MessageCreator.Rent<IntVec3Db>());
        Assert.Null(MessageCreator.Rent<Zproto.World.Types.UseSkill>());
        Assert.Same(Attr.Parser, MessageCreator.GetParser<Attr>());
    }

    static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));
}
