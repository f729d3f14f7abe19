/*
 * Reads datagrams from the peer and updates both directions of the session. Input walks the
 * segments of one datagram: each first confirms what the peer has through TakeAllBefore, then acts
 * by its command. Pushed data goes through Take into the early window and on to MoveInOrder, while
 * answers free sent segments and feed Measure. Answers to the peer are only noted here; Flush
 * sends them.
 */
using System.Buffers.Binary;

namespace VeltEngine.Net;

public sealed partial class KcpSession
{
    /// <summary>0, or a negative number for a datagram that is not of this conversation or is damaged. Segments that make no message stay an error.</summary>
    public int Input(ReadOnlySpan<byte> datagram)
    {
        if (datagram.Length < HeaderSize)
            return -1;
        var before = firstSent;
        (uint Number, uint Time)? latest = null;
        while (datagram.Length >= HeaderSize)
        {
            var length = BinaryPrimitives.ReadUInt32LittleEndian(datagram[20..]);
            if (BinaryPrimitives.ReadUInt32LittleEndian(datagram) != conversation)
                return -1;
            // Compared as long, so a length above int.MaxValue is refused here and the casts below
            // cannot overflow.
            if (length > datagram.Length - HeaderSize)
                return -2;
            byte command = datagram[4], fragments = datagram[5];
            if (command is < Push or > TellWindow || fragments >= receiveWindow)
                return -3;
            peerWindow = BinaryPrimitives.ReadUInt16LittleEndian(datagram[6..]);
            var time = BinaryPrimitives.ReadUInt32LittleEndian(datagram[8..]);
            var number = BinaryPrimitives.ReadUInt32LittleEndian(datagram[12..]);
            TakeAllBefore(BinaryPrimitives.ReadUInt32LittleEndian(datagram[16..]));
            switch (command)
            {
                case Ack:
                    // The answer echoes the time at which the segment was sent, so the difference
                    // is the round trip; a time ahead of now is not measured.
                    if (Difference(now, time) is var trip and >= 0)
                        Measure(trip);
                    TakeAnswer(number);
                    if (latest == null || Difference(number, latest.Value.Number) > 0)
                        latest = (number, time);
                    break;
                case Push:
                    Take(number, time, fragments, datagram.Slice(HeaderSize, (int)length));
                    break;
                case AskWindow:
                    tellsWindow = true;
                    break;
            }
            datagram = datagram[(HeaderSize + (int)length)..];
        }
        // Done once per datagram with its highest answered number, so several answers in one
        // datagram count as one pass over an open segment.
        if (latest is { } answer)
            CountSkipped(answer.Number, answer.Time);
        if (Difference(firstSent, before) > 0)
            WidenCongestionWindow();
        return isBroken ? -4 : 0;
    }

    void Take(uint number, uint time, int fragments, ReadOnlySpan<byte> data)
    {
        // Beyond the window nothing is noted in acks, so the peer gets no answer and has to send
        // it again.
        if (Difference(number, nextExpected + (uint)receiveWindow) >= 0)
            return;
        // Repeated segments are answered too: the first answer may have been lost, and the peer
        // would go on resending.
        acks.Add((number, time));
        if (Difference(number, nextExpected) < 0 || early[number] != null)
            return;
        early[number] = NewSegment(data, fragments);
        MoveInOrder();
    }

    /// <summary>The peer has everything before this number.</summary>
    void TakeAllBefore(uint number)
    {
        // Numbers that were never sent come from a damaged or foreign datagram.
        if (Difference(number, nextToSend) > 0)
            return;
        while (Difference(number, firstSent) > 0)
            Forget(firstSent++);
    }

    void TakeAnswer(uint number)
    {
        if (Difference(number, firstSent) < 0 || Difference(number, nextToSend) >= 0)
            return;
        Forget(number);
        // Answers may come out of order: with 3, 4 and 5 open, an answer to 4 leaves firstSent at
        // 3, and a later one to 3 moves it to 5.
        while (firstSent != nextToSend && sent[firstSent] == null)
            firstSent++;
    }

    void Forget(uint number)
    {
        if (sent[number] is { } segment)
            spare.Push(segment);
        sent[number] = null;
    }

    void CountSkipped(uint answered, uint time)
    {
        // Counts only segments last sent no later than the answered one; one that was resent since
        // then has not been passed.
        for (var number = firstSent; Difference(answered, number) > 0 && number != nextToSend; number++)
            if (sent[number] is { } segment && Difference(time, segment.Time) >= 0)
                segment.Skipped++;
    }
}
