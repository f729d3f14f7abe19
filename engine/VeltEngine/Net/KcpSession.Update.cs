/*
 * Decides what leaves the session and when. Update runs Flush on a schedule, and Flush writes
 * answers, window questions and data, in that order, into one shared datagram that goes to output
 * whenever it is full. Data moves from toSend into the sent window as far as the windows allow,
 * and IsDue picks what to send or resend. Measure and WidenCongestionWindow are driven by Input
 * and set the timeout and the congestion window that the next flush uses.
 */
using System.Buffers.Binary;

namespace VeltEngine.Net;

public sealed partial class KcpSession
{
    const uint LongestTimeout = 60_000, FirstProbe = 7_000, LongestProbe = 120_000;

    /// <summary>
    /// Times are in milliseconds and compared through Difference, so they may wrap around.
    /// </summary>
    uint interval = 100, nextFlush, timeout = 200, leastTimeout = 100, probeAt, probeWait;
    int smoothTrip, tripVariation, fastResend;
    /// <summary>
    /// The windows count segments; congestionBytes follows congestionWindow in bytes, so that
    /// growth by less than a segment adds up.
    /// </summary>
    int congestionWindow = 1, slowStartUntil = 2, congestionBytes;
    bool hurries, controlsCongestion = true;

    /// <summary>Called often; sends what is due, at most once in each interval.</summary>
    public void Update(uint ms)
    {
        now = ms;
        // A clock that jumped ten seconds or more either way starts the schedule anew; otherwise a
        // jump back would silence the session for that long.
        if (!isUpdated || Math.Abs((long)Difference(now, nextFlush)) >= 10_000)
            nextFlush = now;
        isUpdated = true;
        if (Difference(now, nextFlush) < 0)
            return;
        nextFlush += interval;
        // Missed intervals are not made up for: with an interval of 100, a flush due at 1000 but
        // run at 1250 is followed by one at 1350.
        if (Difference(now, nextFlush) >= 0)
            nextFlush = now + interval;
        Flush();
    }

    /// <summary>Sends at once what may leave, together with all answers.</summary>
    public void Flush(uint ms)
    {
        now = ms;
        Flush();
    }

    void Flush()
    {
        var free = (ushort)Math.Clamp(receiveWindow - received.Count, 0, ushort.MaxValue);
        var length = 0;
        foreach (var (number, time) in acks)
            Write(ref length, Ack, 0, free, time, number, []);
        acks.Clear();

        if (ProbeIsDue())
            Write(ref length, AskWindow, 0, free, 0, 0, []);
        if (tellsWindow)
            Write(ref length, TellWindow, 0, free, 0, 0, []);
        tellsWindow = false;

        var window = Math.Min(sendWindow, peerWindow);
        if (controlsCongestion)
            window = Math.Min(window, congestionWindow);
        // A segment gets its number only here. Room is checked before the dequeue, so nothing is
        // taken out without being sent, and at most sendWindow numbers are open, which keeps their
        // places in sent apart.
        while (Difference(nextToSend, firstSent + (uint)window) < 0 && toSend.TryDequeue(out var next))
            sent[nextToSend++] = next;

        bool isLost = false, isSkipped = false;
        for (var number = firstSent; number != nextToSend; number++)
        {
            // An empty place was already answered out of order.
            if (sent[number] is not { } segment || !IsDue(segment, ref isLost, ref isSkipped))
                continue;
            segment.Time = now;
            segment.Tries++;
            Write(ref length, Push, segment.Fragments, free, now, number, segment.Text);
        }
        if (length > 0)
            output(datagram, length);
        NarrowCongestionWindow(isLost, isSkipped, window);
    }

    /// <summary>New, without an answer for too long, or passed by several later ones.</summary>
    bool IsDue(Segment segment, ref bool isLost, ref bool isSkipped)
    {
        if (segment.Tries == 0)
        {
            // A timeout of 200 gives a first wait of 225, or 200 when hurries is set.
            segment.Timeout = timeout;
            segment.ResendAt = now + timeout + (hurries ? 0 : timeout >> 3);
        }
        else if (Difference(now, segment.ResendAt) >= 0)
        {
            // The wait at least doubles, 200 to 400, or grows by half when hurries is set, 200 to
            // 300.
            segment.Timeout = Math.Min(segment.Timeout + (hurries ? segment.Timeout / 2 : Math.Max(segment.Timeout, timeout)), LongestTimeout);
            segment.ResendAt = now + segment.Timeout;
            isLost = true;
        }
        else if (fastResend > 0 && segment.Skipped >= fastResend)
        {
            segment.Skipped = 0;
            segment.ResendAt = now + segment.Timeout;
            isSkipped = true;
        }
        else
            return false;
        return true;
    }

    void Write(ref int length, byte command, int fragments, ushort free, uint time, uint number, ReadOnlySpan<byte> data)
    {
        if (length + HeaderSize + data.Length > datagram.Length)
        {
            // The buffer is filled again right after this call, so output must be done with the
            // bytes when it returns.
            output(datagram, length);
            length = 0;
        }
        var to = datagram.AsSpan(length);
        BinaryPrimitives.WriteUInt32LittleEndian(to, conversation);
        to[4] = command;
        to[5] = (byte)fragments;
        BinaryPrimitives.WriteUInt16LittleEndian(to[6..], free);
        BinaryPrimitives.WriteUInt32LittleEndian(to[8..], time);
        BinaryPrimitives.WriteUInt32LittleEndian(to[12..], number);
        // Every segment, whatever its command, confirms all numbers before this one.
        BinaryPrimitives.WriteUInt32LittleEndian(to[16..], nextExpected);
        BinaryPrimitives.WriteUInt32LittleEndian(to[20..], (uint)data.Length);
        data.CopyTo(to[HeaderSize..]);
        length += HeaderSize + data.Length;
    }

    /// <summary>A peer whose window is closed is asked now and then whether it is open again.</summary>
    bool ProbeIsDue()
    {
        if (peerWindow > 0)
        {
            probeWait = 0;
            return false;
        }
        if (probeWait != 0 && Difference(now, probeAt) < 0)
            return false;
        // The first call with a closed window only starts the wait of 7000; when that is over the
        // peer is asked and the next wait is 10500, then 15750.
        var isFirst = probeWait == 0;
        probeWait = isFirst ? FirstProbe : Math.Min(probeWait + probeWait / 2, LongestProbe);
        probeAt = now + probeWait;
        return !isFirst;
    }

    void Measure(int trip)
    {
        // Zero means nothing was measured yet, which is why the smoothed trip is kept at 1 or
        // more.
        if (smoothTrip == 0)
            (smoothTrip, tripVariation) = (Math.Max(trip, 1), trip / 2);
        else
        {
            // Needs the old smoothTrip, so it comes first. After a first trip of 80 the pair is 80
            // and 40; a trip of 120 makes it 85 and 40, and with an interval of 100 the timeout is
            // 85 + 160 = 245.
            tripVariation = (3 * tripVariation + Math.Abs(trip - smoothTrip)) / 4;
            smoothTrip = Math.Max((7 * smoothTrip + trip) / 8, 1);
        }
        timeout = Math.Clamp((uint)smoothTrip + Math.Max(interval, (uint)(4 * tripVariation)), leastTimeout, LongestTimeout);
    }

    void WidenCongestionWindow()
    {
        if (congestionWindow >= peerWindow)
            return;
        if (congestionWindow < slowStartUntil)
        {
            congestionWindow++;
            congestionBytes += MostData;
        }
        else
        {
            congestionBytes = Math.Max(congestionBytes, MostData);
            // Slower the wider the window is: with MostData 1376 and 5504 bytes, a call adds 344 +
            // 86 = 430.
            congestionBytes += MostData * MostData / congestionBytes + MostData / 16;
            if ((congestionWindow + 1) * MostData <= congestionBytes)
                congestionWindow = (congestionBytes + MostData - 1) / MostData;
        }
        if (congestionWindow > peerWindow)
            (congestionWindow, congestionBytes) = (peerWindow, peerWindow * MostData);
    }

    void NarrowCongestionWindow(bool isLost, bool isSkipped, int window)
    {
        if (isSkipped)
        {
            // Half of what is in flight: 20 open segments and a fastResend of 2 give a threshold
            // of 10 and a window of 12.
            slowStartUntil = Math.Max((int)(nextToSend - firstSent) / 2, 2);
            congestionWindow = slowStartUntil + fastResend;
        }
        if (isLost)
        {
            // Comes second so that a timeout outweighs a skip: the window falls to 1 and grows by
            // one segment a call up to half its former size.
            slowStartUntil = Math.Max(window / 2, 2);
            congestionWindow = 1;
        }
        if (isLost || isSkipped)
            congestionBytes = congestionWindow * MostData;
        congestionWindow = Math.Max(congestionWindow, 1);
    }
}
