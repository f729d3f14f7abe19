using Sonvex;

namespace nimbra_voice;

/// <summary>What one player says. Packets arrive late, twice or in another order; a few are kept back so that nobody hears that.</summary>
sealed class SpeechStream
{
    /// <summary>Packets of 20 ms.</summary>
    const int KeptBack = 3, Places = 32, LongestGap = 5;

    readonly OpusDecoder decoder = new(1);
    readonly byte[][] packets = new byte[Places][];
    readonly int[] lengths = new int[Places];
    uint next;
    int waiting, missing;
    bool isPlaying;

    public SpeechStream()
    {
        for (var i = 0; i < Places; i++)
            packets[i] = new byte[VoiceWriter.Longest];
    }

    public void Add(uint number, ReadOnlySpan<byte> packet)
    {
        if (waiting == 0 && !isPlaying)
            next = number;
        var ahead = (int)(number - next);
        if (ahead < 0 && !isPlaying && ahead > -KeptBack)
            next = number;
        else if (ahead < 0)
            return;
        if (ahead >= Places)
        {
            // He was away for longer than anybody would wait.
            Array.Clear(lengths);
            (next, waiting) = (number, 0);
        }
        ref var length = ref lengths[number % Places];
        if (length != 0 || packet.Length is 0 or > VoiceWriter.Longest)
            return;
        packet.CopyTo(packets[number % Places]);
        length = packet.Length;
        waiting++;
    }

    /// <returns>False while there is nothing to hear.</returns>
    public bool Read(Span<float> samples)
    {
        isPlaying |= waiting >= KeptBack;
        if (!isPlaying)
            return false;
        var place = next % Places;
        var length = lengths[place];
        // Devices take much at once, so the next packet may only be on its way.
        if (waiting > 0)
            next++;
        // The decoder goes on by itself where a packet is missing.
        decoder.Decode(packets[place].AsSpan(0, length), samples);
        lengths[place] = 0;
        if (length > 0)
            (waiting, missing) = (waiting - 1, 0);
        else if (++missing >= LongestGap)
            (isPlaying, missing) = (false, 0);
        return true;
    }
}
