/*
 * Loads a sound file into interleaved floats at a wanted rate. Read picks the reader by extension;
 * both readers hand raw bytes and their format to Convert, where SDL changes rate, number format
 * and channels. Failures of reading come out of Read as a ContentException that names the file.
 */
using System.Runtime.InteropServices;
using NVorbis;
using SDL;
using static SDL.SDL3;

namespace VeltContent.Sounds;

/// <summary>Reads WAV and Ogg Vorbis files as the sound engine wants them: at its own rate, in one or two channels.</summary>
static unsafe class SoundFile
{
    public static bool IsOne(string file) => Path.GetExtension(file).ToLowerInvariant() is ".wav" or ".ogg";

    /// <exception cref="ContentException"/>
    public static (float[] Samples, int Channels) Read(string file, int rate)
    {
        try
        {
            return Path.GetExtension(file).Equals(".ogg", StringComparison.OrdinalIgnoreCase) ? ReadOgg(file, rate) : ReadWav(file, rate);
        }
        catch (Exception e) when (e is InvalidDataException or ArgumentException or InvalidOperationException)
        {
            throw new ContentException(file, $"the sound cannot be read: {e.Message}");
        }
    }

    static (float[], int) ReadWav(string file, int rate)
    {
        SDL_AudioSpec form;
        byte* bytes;
        uint length;
        if (!SDL_LoadWAV(file, &form, &bytes, &length))
            throw new InvalidDataException(SDL_GetError());
        // SDL owns the loaded bytes, so they are freed even when the conversion throws.
        try
        {
            return Convert(form, bytes, (int)length, rate);
        }
        finally
        {
            SDL_free(bytes);
        }
    }

    static (float[], int) ReadOgg(string file, int rate)
    {
        using var reader = new VorbisReader(file);
        var samples = new float[reader.TotalSamples * reader.Channels];
        // A read may bring fewer samples than asked for, so it goes on until the array is full. If
        // the data ends early, the rest stays zero, which is silence.
        for (int at = 0, read; at < samples.Length; at += read)
            if ((read = reader.ReadSamples(samples, at, samples.Length - at)) == 0)
                break;
        fixed (float* bytes = samples)
            return Convert(new() { format = SDL_AUDIO_F32, channels = reader.Channels, freq = reader.SampleRate }, (byte*)bytes, samples.Length * sizeof(float), rate);
    }

    static (float[], int) Convert(SDL_AudioSpec from, byte* bytes, int length, int rate)
    {
        // One channel stays one and two stay two; a file with six is mixed down to two.
        var to = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = Math.Min(from.channels, 2), freq = rate };
        byte* converted;
        int size;
        if (!SDL_ConvertAudioSamples(&from, bytes, length, &to, &converted, &size))
            throw new InvalidDataException(SDL_GetError());
        // ToArray copies the samples out of SDL's buffer, so this has to come before the buffer is
        // freed.
        var samples = MemoryMarshal.Cast<byte, float>(new ReadOnlySpan<byte>(converted, size)).ToArray();
        SDL_free(converted);
        return (samples, to.channels);
    }
}
