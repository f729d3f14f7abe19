using SDL;
using Sonvex;
using VeltEngine;
using static SDL.SDL3;

namespace nimbra_voice;

/// <summary>The player's microphone, or what he hears others with. Both have one channel.</summary>
sealed unsafe class SpeechDevice : IDisposable
{
    readonly SDL_AudioStream* stream;

    SpeechDevice(SDL_AudioStream* stream) => this.stream = stream;

    /// <summary>Some systems list one that is not there, so it is tried.</summary>
    public static bool HasMicrophone
    {
        get
        {
            using var tried = Open(true);
            return tried != null;
        }
    }

    /// <summary>What waits to be heard, in samples.</summary>
    public int Queued => SDL_GetAudioStreamQueued(stream) / sizeof(float);

    /// <summary>Null when there is none.</summary>
    public static SpeechDevice? Open(bool isMicrophone)
    {
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 1, freq = MediaHeader.Rate };
        var stream = SDL_OpenAudioDeviceStream(isMicrophone ? SDL_AUDIO_DEVICE_DEFAULT_RECORDING : SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, null, 0);
        if (stream != null && SDL_ResumeAudioStreamDevice(stream))
            return new(stream);
        EngineConsole.LogWarning($"{(isMicrophone ? "There is no microphone" : "Nobody can be heard")}: {SDL_GetError()}.");
        if (stream != null)
            SDL_DestroyAudioStream(stream);
        return null;
    }

    /// <summary>False while there is less than that.</summary>
    public bool Read(Span<float> samples)
    {
        if (SDL_GetAudioStreamAvailable(stream) < samples.Length * sizeof(float))
            return false;
        fixed (float* into = samples)
            return SDL_GetAudioStreamData(stream, (nint)into, samples.Length * sizeof(float)) == samples.Length * sizeof(float);
    }

    public void Write(ReadOnlySpan<float> samples)
    {
        fixed (float* from = samples)
            SDL_PutAudioStreamData(stream, (nint)from, samples.Length * sizeof(float));
    }

    public void Dispose() => SDL_DestroyAudioStream(stream);
}
