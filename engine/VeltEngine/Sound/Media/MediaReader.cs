/*
 * Turns the packets of a sound file into interleaved stereo floats. Begin sets the data and clears
 * the state; after that Read, Skip and Seek move one shared position, and Close gives the data and
 * the decoder back. Read and Skip first need Open to have got the header, and Read has Decode fill
 * the decoder's buffer with the one packet that it copies from. Data that has not arrived is no
 * error: the call changes no position and can be repeated.
 */
using System.Runtime.InteropServices;

namespace Sonvex;

/// <summary>Decodes one sound for one voice, from any place on.</summary>
sealed class MediaReader
{
    /// <summary>After a jump the decoder needs this many packets before it sounds as if it had come from the start.</summary>
    const int Lead = 4;

    MediaData data = null!;
    bool loop;
    int rest;
    MediaHeader header;
    PacketDecoder? decoder;
    /// <summary>
    /// The packet whose samples are in the buffer. It is -2 for none, because -1 would make packet
    /// 0 look like the next in line and skip the decoder's reset.
    /// </summary>
    int decodedPacket = -2;
    long position;

    /// <summary>In samples.</summary>
    public long Position => position;

    /// <summary>0 until the start of the file is there.</summary>
    public int Length => header.Samples;

    public bool IsOver { get; private set; }
    public bool IsBroken { get; private set; }

    /// <param name="rest">Samples of silence between two rounds.</param>
    public void Begin(MediaData data, bool loop, int rest)
    {
        (this.data, this.loop, this.rest, header) = (data, loop, rest, default);
        (decodedPacket, position, IsOver, IsBroken) = (-2, 0, false, false);
    }

    public void Close()
    {
        data.Close();
        decoder?.Return();
        decoder = null;
    }

    public void Seek(long sample)
    {
        position = Math.Max(sample, 0);
        // A jump back revives a sound that had ended, but not a broken one. A place beyond the end
        // is dealt with by the next Read or Skip.
        IsOver = IsBroken;
    }

    /// <summary>Goes on unheard.</summary>
    public void Skip(int samples)
    {
        if (!Open())
            return;
        position += samples;
        if (position >= header.Samples)
            IsOver = !TryLoop();
    }

    /// <summary>Fills both channels. False while the data is not there yet; then the place stays the same.</summary>
    public bool Read(Span<float> into)
    {
        if (!Open())
            return false;
        // If a later packet is missing, the place returns here, and the caller asks for the whole
        // span again.
        var start = position;
        while (into.Length > 0)
        {
            if (position >= header.Samples && !TryLoop())
            {
                into.Clear();
                IsOver = true;
                return true;
            }
            // Still behind the samples after TryLoop means in the pause between rounds. With 48000
            // samples and a rest of 24000, place 60000 has 12000 silent samples left.
            if (position >= header.Samples)
            {
                var silent = (int)Math.Min(header.Samples + rest - position, into.Length / 2);
                into[..(silent * 2)].Clear();
                into = into[(silent * 2)..];
                position += silent;
                continue;
            }
            // Places count from the first real sample, packets from the decoder's first. With a
            // delay of 312, place 1000 becomes 1312, which is sample 352 of packet 1.
            var at = position + header.Delay;
            var offset = (int)(at % MediaHeader.PacketSamples);
            if (!Decode((int)(at / MediaHeader.PacketSamples)))
            {
                position = start;
                return false;
            }
            // Stops at the end of the packet, of the sound or of the span, whichever comes first;
            // halved because each sample takes two floats.
            var count = (int)Math.Min(Math.Min(MediaHeader.PacketSamples - offset, header.Samples - position), into.Length / 2);
            decoder!.Samples.AsSpan(offset * 2, count * 2).CopyTo(into);
            into = into[(count * 2)..];
            position += count;
        }
        return true;
    }

    bool TryLoop()
    {
        // An empty sound does not loop, since without a rest its round would have length 0 to
        // divide by.
        if (!loop || header.Samples == 0)
            return false;
        position %= header.Samples + rest;
        return true;
    }

    bool Open()
    {
        // Begin clears the header, and a valid one has a mark that is not 0, so this tells whether
        // it has been read.
        if (header.Magic != 0)
            return true;
        Span<byte> bytes = stackalloc byte[Marshal.SizeOf<MediaHeader>()];
        if (!data.TryRead(0, bytes))
        {
            Check();
            return false;
        }
        var read = MemoryMarshal.Read<MediaHeader>(bytes);
        if (!read.IsValid)
        {
            IsOver = IsBroken = true;
            return false;
        }
        header = read;
        return true;
    }

    void Check()
    {
        // A failed read is final only if nothing more will come; otherwise the next call tries
        // again.
        if (data.IsBroken)
            IsOver = IsBroken = true;
    }

    bool Decode(int wanted)
    {
        if (wanted == decodedPacket)
            return true;
        var first = wanted;
        decoder ??= PacketDecoder.Rent();
        var opus = header.Codec == MediaCodec.Opus ? decoder.Opus(header.Channels) : null;
        // Opus packets build on those before them, so a jump resets the decoder and starts
        // earlier: from packet 3 to 10 it decodes 6 to 10 and keeps the last. Plain samples need
        // no lead.
        if (opus != null && wanted != decodedPacket + 1)
        {
            opus.Reset();
            first = Math.Max(wanted - Lead, 0);
        }
        for (var i = first; i <= wanted; i++)
        {
            var bytes = decoder.Packet.AsSpan(0, header.PacketSize);
            if (!data.TryRead(Marshal.SizeOf<MediaHeader>() + i * header.PacketSize, bytes))
            {
                Check();
                return false;
            }
            // If decoding throws, the half-filled buffer does not pass for a whole packet.
            decodedPacket = -2;
            if (opus != null)
                opus.Decode(bytes, decoder.Samples);
            else
                Convert(MemoryMarshal.Cast<byte, short>(bytes), decoder.Samples);
            if (header.Channels == 1)
                Spread(decoder.Samples);
            decodedPacket = i;
        }
        return true;
    }

    static void Convert(ReadOnlySpan<short> samples, Span<float> into)
    {
        // Maps 16-bit values to -1 up to just under 1: 16384 becomes 0.5.
        for (var i = 0; i < samples.Length; i++)
            into[i] = samples[i] / 32768f;
    }

    static void Spread(Span<float> samples)
    {
        // Goes backwards because it widens mono in place: from the front, writing sample 0 to
        // slots 0 and 1 would destroy sample 1 before it is read.
        for (var i = MediaHeader.PacketSamples - 1; i >= 0; i--)
            samples[i * 2] = samples[i * 2 + 1] = samples[i];
    }
}
