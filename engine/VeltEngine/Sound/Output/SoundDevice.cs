using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using VeltEngine;
using static SDL.SDL3;

namespace Sonvex;

/// <summary>The player's loudspeakers. They ask for sound on a thread of their own.</summary>
sealed unsafe class SoundDevice : IDisposable
{
    readonly Mixer mixer;
    readonly float[] block = new float[Mixer.Block * 2];
    readonly SDL_AudioStream* stream;
    GCHandle self;

    SoundDevice(Mixer mixer)
    {
        this.mixer = mixer;
        self = GCHandle.Alloc(this);
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = MediaHeader.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Feed, GCHandle.ToIntPtr(self));
    }

    /// <summary>Null, with a warning, when there is no device.</summary>
    public static SoundDevice? Open(Mixer mixer)
    {
        SDL_SetMainReady();
        // SDL's own choice, half of it, runs dry while the processor is busy.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048"u8);
        if (SDL_Init(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            var device = new SoundDevice(mixer);
            if (device.stream != null && SDL_ResumeAudioStreamDevice(device.stream))
                return device;
        }
        EngineConsole.LogWarning($"There is no sound: {SDL_GetError()}.");
        return null;
    }

    public void Dispose()
    {
        // Waits for a call that is still running.
        SDL_DestroyAudioStream(stream);
        self.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Feed(nint user, SDL_AudioStream* stream, int wanted, int total)
    {
        try
        {
            var device = (SoundDevice)GCHandle.FromIntPtr(user).Target!;
            fixed (float* block = device.block)
                for (var bytes = device.block.Length * sizeof(float); wanted > 0; wanted -= bytes)
                {
                    device.mixer.Render(device.block);
                    SDL_PutAudioStreamData(stream, (nint)block, bytes);
                }
        }
        catch (Exception e)
        {
            // Nothing may leave a function that the device calls.
            MainThread.Report(e);
        }
    }
}
