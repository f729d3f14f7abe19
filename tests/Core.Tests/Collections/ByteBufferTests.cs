/*
 * Tests the pooled byte buffers: a ring of fixed size, also between sockets, and the segmented
 * writers that grow as needed. Most tests write pieces of one running series of bytes and compare
 * what comes out with the same stretch of it, so a lost, doubled or misplaced byte shows. Others
 * cover who owns the data: what is taken from a writer must outlive further writing, and segments
 * going back to the pool must not be used by two threads at once.
 */
using System.Buffers;
using System.Net;
using System.Net.Sockets;
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Core.Tests;

public class ByteBufferTests
{
    /// <summary>
    /// The cast keeps the low eight bits, so 255 is followed by 0 and a piece from any position of
    /// a long series can be made.
    /// </summary>
    static byte[] Bytes(int count, int from = 0) => [.. Enumerable.Range(from, count).Select(i => (byte)i)];

    [Fact]
    public void Ring_buffer_takes_what_fits_and_wraps()
    {
        var ring = ZRingBuffer.Rent(8);
        // A ring of 8 holds 7 at most; Len and Remain below add up to 7 as well.
        Assert.Equal(7, ring.Write(Bytes(10)));
        Assert.True(ring.IsFull());
        Assert.Equal(0, ring.Write(Bytes(1)));
        var target = new byte[5];
        Assert.Equal(5, ring.Read(target));
        Assert.Equal(Bytes(5), target);
        // Bytes 5 and 6 are still inside, so four more make 6. They run past the end of the ring
        // and go on at its start.
        Assert.Equal(4, ring.Write(Bytes(4, 7)));
        Assert.Equal((6, 1, 8), (ring.Len(), ring.Remain(), ring.Cap()));
        // Peek leaves the bytes in place: the Skip after it drops the same five, 5 to 9, and only
        // 10 remains.
        Assert.Equal(5, ring.Peek(target));
        Assert.Equal(Bytes(5, 5), target);
        Assert.Equal(5, ring.Skip(5));
        Assert.Equal(1, ring.Read(target));
        Assert.Equal(10, target[0]);
        Assert.True(ring.IsEmpty());
        Assert.Equal(0, ring.Skip(3));

        ring.Recycle();
        // A recycled ring answers 0 to each of these calls instead of throwing.
        Assert.Equal((0, 0, 0, 0), (ring.Cap(), ring.Write(target), ring.Read(target), ring.Skip(1)));
        Assert.Equal("capacity must > 0", Assert.Throws<InvalidOperationException>(() => ZRingBuffer.Rent(0)).Message);
    }

    [Fact]
    public void Ring_buffer_moves_bytes_between_sockets()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var near = new TcpClient();
        near.Connect((IPEndPoint)listener.LocalEndpoint);
        using var far = listener.AcceptSocket();

        var ring = ZRingBuffer.Rent(8);
        // Moves the start to index 6, so the next five bytes lie at 6 and 7 and then at 0 to 2.
        ring.Write(Bytes(6));
        ring.Skip(6);
        ring.Write(Bytes(5));
        Assert.Equal(5, ring.Flush(near.Client));   // in two pieces
        Assert.True(ring.IsEmpty());
        Assert.Equal(0, ring.Flush(near.Client));

        // Fill takes only what has arrived, and even on loopback that can take a moment.
        Wait.Until(() => far.Available == 5);
        Assert.Equal(5, ring.Fill(far));
        Assert.Equal(5, ring.Len());
        near.Client.Send(Bytes(4, 5));
        Wait.Until(() => far.Available == 4);
        // Five are held, so only two of the four waiting bytes fit. The other two stay in the
        // socket for the last part of the test.
        Assert.Equal(2, ring.Fill(far));
        Assert.Equal(0, ring.Fill(far));
        var target = new byte[7];
        ring.Read(target);
        Assert.Equal(Bytes(7), target);

        // Exactly up to the end of the ring: what is not there yet is not waited for.
        ring.Reset(8);
        // One byte is left at index 5 and writing goes on at 6, so the two bytes still in the
        // socket fill 6 and 7, the end of the ring.
        ring.Write(Bytes(6));
        ring.Skip(5);
        Assert.Equal(2, ring.Fill(far));
        Assert.Equal(0, ring.Fill(null));
    }

    [Fact]
    public void Written_data_is_one_sequence_over_several_segments()
    {
        var writer = new SegmentalWriterGeneric<byte>(ZArrayPool<byte>.Shared);
        Assert.True(writer.GetData().IsEmpty);
        Assert.True(writer.TakeData().IsNull);
        Bytes(500).CopyTo(writer.GetSpan());
        writer.Advance(500);
        Bytes(100, 500).CopyTo(writer.GetSpan(100));
        writer.Advance(100);
        Assert.Equal(Bytes(600), writer.GetData().ToArray());
        Assert.False(writer.GetData().IsSingleSegment);
        Assert.True(writer.GetSpan(600).Length >= 600);
        // An advance beyond the segment is refused, and the length stays at 600.
        Assert.Throws<ArgumentOutOfRangeException>(() => writer.Advance(100_000));
        Assert.Equal(600, writer.Length);

        // Hands the segments over and leaves the writer empty. The 42 written next must neither
        // show in the taken data nor vanish when that is disposed.
        var data = writer.TakeData();
        Assert.Equal(0, writer.Length);
        writer.GetSpan()[0] = 42;
        writer.Advance(1);
        Assert.Equal(Bytes(600), data.Sequence.ToArray());
        data.Dispose();
        Assert.Equal([42], writer.GetData().ToArray());

        // Spreads the data over more than one segment before the reset. Only 43 may be found
        // afterwards, so the kept segment must start from its beginning.
        writer.GetSpan(5000);
        writer.Advance(5000);
        writer.ResetAndKeepOneSegment();
        Assert.True(writer.GetData().IsEmpty);
        writer.GetSpan()[0] = 43;
        writer.Advance(1);
        Assert.Equal([43], writer.GetData().ToArray());
    }

    [Fact]
    public void Byte_queue_gives_back_what_went_in_and_holds_nothing_when_drained()
    {
        var queue = new SegmentalWriter(ZArrayPool<byte>.Shared);
        // A fixed seed makes each run use the same sizes. The counters written and read double as
        // positions in the series, so their difference is what the queue must hold.
        var random = new Random(1);
        int written = 0, read = 0;
        while (read < 20_000)
        {
            written += queue.Write(Bytes(random.Next(1500), written));
            var wanted = new byte[random.Next(1500)];
            var ahead = new byte[wanted.Length];
            Assert.Equal(Math.Min(wanted.Length, queue.Len()), queue.Peek(ahead));
            var count = queue.Read(wanted);
            Assert.Equal(Bytes(count, read), wanted[..count]);
            // Compares the whole arrays, including the zeros behind the last byte when the queue
            // held fewer than wanted.
            Assert.Equal(wanted, ahead);
            read += count;
            Assert.Equal(written - read, queue.Len());
            Assert.Equal(queue.Len(), queue.GetData().Length);
        }
        Assert.Throws<ArgumentOutOfRangeException>(() => queue.PopFront(queue.Len() + 1));
        queue.PopFront(queue.Len());
        Assert.True(queue.GetFrontSpan().IsEmpty);
        Assert.True(queue.TakeData().IsNull);
    }

    [Fact]
    public void Pooled_sequences_are_told_from_plain_ones()
    {
        var queue = SegmentalWriter.Shared;
        Assert.Same(queue, SegmentalWriter.Shared);
        SegmentalWriter? other = null;
        // Each thread has a shared writer of its own, so a second thread must get another one.
        var thread = new Thread(() => other = SegmentalWriter.Shared);
        thread.Start();
        thread.Join();
        Assert.NotSame(queue, other);

        queue.Write(Bytes(3));
        Assert.True(SegmentalWriter.IsManaged(queue.GetData()));
        // The writer outlives the test on this thread, so it is emptied again; an empty sequence
        // no longer counts as managed.
        queue.PopFront(3);
        Assert.False(SegmentalWriter.IsManaged(queue.GetData()));
        Assert.False(SegmentalWriter.IsManaged(new(Bytes(3))));
    }

    [Fact]
    public void Segments_are_never_shared_between_threads()
    {
        // Each run fills its blocks with its own number. If a segment were rented out twice at
        // once, a foreign number would turn up in the comparison.
        Parallel.For(0, 8, new() { MaxDegreeOfParallelism = 8 }, t =>
        {
            var writer = new SegmentalWriter(ZArrayPool<byte>.Shared);
            var block = new byte[700];
            block.AsSpan().Fill((byte)t);
            for (var i = 0; i < 2000; i++)
            {
                writer.Write(block);
                // Disposed at the end of each round, after the comparison, so that segments keep
                // going back to the pool while other threads rent.
                using var data = writer.TakeData();
                Assert.Equal(block, data.Sequence.ToArray());
            }
        });
    }
}
