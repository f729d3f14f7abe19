/*
 * Checks three ways of reading from memory: SpanReader over bytes, ArrayReadBuffer over an array
 * with a stated size, and ZMemoryOwner over its own copy. The SpanReader tests write values with
 * BinaryWriter and read them back in the same order, since nothing in the bytes marks their types.
 * Failing reads are run from a table and must leave Position where it was.
 */
using DAraz;
using ZMemory;

namespace Core.Tests;

public class MemoryReaderTests
{
    [Fact]
    public void Values_are_read_one_after_the_other()
    {
        var stream = new MemoryStream();
        var writer = new BinaryWriter(stream);
        var moment = new DateTime(2024, 5, 6, 7, 8, 9, DateTimeKind.Utc);
        var guid = Guid.NewGuid();
        // The byte 2 is read back as true, so a boolean need not be stored as 1.
        writer.Write((byte)2);
        writer.Write((sbyte)-2);
        writer.Write((short)-300);
        writer.Write(ushort.MaxValue);
        writer.Write(-70_000);
        writer.Write(uint.MaxValue);
        writer.Write(long.MinValue);
        writer.Write(ulong.MaxValue);
        writer.Write(1.5f);
        writer.Write(-2.5);
        writer.Write(moment.ToBinary());
        writer.Write(guid.ToByteArray());
        writer.Write([1, 2, 3, 4, 5]);

        var reader = new SpanReader(stream.ToArray());
        Assert.True(reader.ReadBoolean());
        Assert.Equal(-2, reader.ReadSByte());
        Assert.Equal(-300, reader.ReadInt16());
        Assert.Equal(ushort.MaxValue, reader.ReadUShort());
        Assert.Equal(-70_000, reader.ReadInt());
        Assert.Equal(uint.MaxValue, reader.ReadUInt32());
        Assert.Equal(long.MinValue, reader.ReadLong());
        Assert.Equal(ulong.MaxValue, reader.ReadULong());
        Assert.Equal(1.5f, reader.ReadSingle());
        Assert.Equal(-2.5, reader.ReadDouble());
        Assert.Equal(moment, reader.ReadDateTime());
        Assert.Equal(guid, reader.ReadGuid());
        var position = reader.Position;
        var target = new byte[4];
        // The 2 skips bytes of the source, counted from the current position, not of the target:
        // 3, 4 and 5 land at the target's start and its last byte stays 0.
        Assert.Equal(3, reader.ReadBytes(target, 2, 3));
        Assert.Equal([3, 4, 5, 0], target);
        reader.Position = position;
        Assert.Equal([1, 2, 3, 4, 5], reader.ReadBytes(5));
        Assert.Empty(reader.ReadBytes(0));
        Assert.Equal(reader.Length, reader.Position);
    }

    /// <summary>
    /// Action cannot pass its argument by reference, and a reader passed as a copy would hide a
    /// changed Position.
    /// </summary>
    delegate void Reading(ref SpanReader reader);

    [Fact]
    public void Nothing_is_read_outside_the_buffer()
    {
        (Type Error, int Position, Reading Read)[] cases =
        [
            (typeof(IndexOutOfRangeException), 3, (ref r) => r.ReadByte()),
            (typeof(ArgumentOutOfRangeException), 0, (ref r) => r.ReadInt()),
            (typeof(ArgumentOutOfRangeException), 3, (ref r) => r.ReadShort()),
            (typeof(IndexOutOfRangeException), 4, (ref r) => r.ReadShort()),
            (typeof(IndexOutOfRangeException), -1, (ref r) => r.ReadByte()),
            (typeof(IndexOutOfRangeException), int.MinValue, (ref r) => r.ReadLong()),
            (typeof(IndexOutOfRangeException), 1, (ref r) => r.ReadBytes(3)),
            (typeof(IndexOutOfRangeException), 1, (ref r) => r.ReadBytes(-1)),
            (typeof(IndexOutOfRangeException), 2, (ref r) => r.ReadBytes(int.MaxValue)),
            (typeof(IndexOutOfRangeException), 1, (ref r) => r.ReadBytes(new byte[9], int.MaxValue, int.MaxValue)),
            (typeof(IndexOutOfRangeException), 2, (ref r) => r.ReadBytes(new byte[9], -1, 1)),
            (typeof(ArgumentException), 0, (ref r) => r.ReadBytes(new byte[1], 2)),
        ];
        // The huge counts are there because position plus count overflows an int: 2 + int.MaxValue
        // turns negative and would pass a plain comparison with the length. The offset of -1 at
        // position 2 would even hit a byte inside the buffer, yet it is refused. Types are
        // compared exactly, since ArgumentOutOfRangeException is also an ArgumentException.
        foreach (var (error, position, read) in cases)
        {
            var reader = new SpanReader([1, 2, 3]) { Position = position };
            try
            {
                read(ref reader);
                // Fail throws an exception of its own type, which the filter below lets through to
                // the test runner.
                Assert.Fail($"{error.Name} expected at {position}");
            }
            catch (Exception e) when (e.GetType() == error)
            {
                Assert.Equal(position, reader.Position);
            }
        }
    }

    [Fact]
    public void Array_buffer_reads_up_to_its_size()
    {
        var buffer = new ArrayReadBuffer<int>();
        var target = new int[4];
        Assert.Equal(0, buffer.Read(target));
        // Only the first 6 of the 10 elements count as content.
        buffer.Reset([.. Enumerable.Range(0, 10)], 6);
        Assert.Equal(4, buffer.Read(target));
        // Peek copies the last two elements without consuming them, so Remain still says 2 and the
        // next Read gets them again. That Read overwrites only the front of the target, which
        // leaves 2 and 3 from the first one.
        Assert.Equal(2, buffer.Peek(target));
        Assert.Equal((2, 6), (buffer.Remain(), buffer.Len()));
        Assert.Equal(2, buffer.Read(target));
        Assert.Equal([4, 5, 2, 3], target);
        Assert.Equal(0, buffer.Read(target));
    }

    [Fact]
    public void Memory_owner_keeps_a_copy()
    {
        byte[] source = [1, 2];
        var owner = new ZMemoryOwner<byte>(source);
        // The change comes after construction, so an owner that merely wrapped the array would
        // show 9.
        source[0] = 9;
        Assert.Equal([1, 2], owner.Memory.ToArray());
    }
}
