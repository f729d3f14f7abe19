using System.Text;
using VeltEngine;

namespace Sonvex;

/// <summary>
/// Plays the events of the loaded banks on objects of the scene. Belongs to the main thread, and so do all callbacks.
/// </summary>
public static partial class SoundEngine
{
    internal static readonly Mixer mixer = new();
    static SoundDevice? device;
    static SilentOutput? silent;

    internal static SoundLibrary Library { get; } = new(mixer);

    /// <summary>Folder of the voices. Banks that are loaded already stay as they are.</summary>
    public static string Language { get; set; } = "";

    /// <summary>A folder outside of the packages where sounds that callers bring are looked for first.</summary>
    public static string ExternalLoadPath { get; set; } = "";

    /// <summary>Whether <see cref="Capture"/> is wanted. Else nothing is decoded for a silent output; sounds only take their time.</summary>
    public static bool IsCaptured { get; set; }

    /// <summary>The last second of the silent output, both channels in turn.</summary>
    public static ReadOnlySpan<float> Capture => silent is { } output ? output.Capture : default;

    /// <summary>False when there is no device. Then sounds go on in silence, so that they end and callers hear of it.</summary>
    public static bool Start(SoundOutput output)
    {
        Stop();
        device = output == SoundOutput.Device ? SoundDevice.Open(mixer) : null;
        silent = device == null ? new(mixer) : null;
        return device != null || output == SoundOutput.Silent;
    }

    /// <summary>Forgets everything, banks and objects included.</summary>
    public static void Stop()
    {
        device?.Dispose();
        (device, silent) = (null, null);
        mixer.Clear();
        Library.Clear();
        BankManager.Clear();
        objects.Clear();
        playing.Clear();
        unplayed.Clear();
        unknown.Clear();
    }

    /// <summary>The number by which banks and callers know a name. Case does not matter.</summary>
    public static uint GetId(string name)
    {
        var id = 2166136261u;
        foreach (var part in Encoding.UTF8.GetBytes(name.ToLowerInvariant()))
            id = id * 16777619 ^ part;
        return id;
    }

    /// <summary>Tells callers which of their events have ended.</summary>
    internal static void RunCallbacks()
    {
        while (true)
        {
            Playing? ended;
            lock (mixer.Gate)
                if (!mixer.Ended.TryDequeue(out ended))
                    break;
            playing.Remove(ended.Id);
            Answer(ended.Ended, ended.Cookie, ended.Id, ended.On.Node);
            ended.End();
        }
        for (var count = unplayed.Count; count > 0; count--)
        {
            var (callback, cookie, on) = unplayed.Dequeue();
            Answer(callback, cookie, 0, on);
        }
    }

    /// <summary>Moves sounds along with their objects, and lets the silent output take its time.</summary>
    internal static void Follow()
    {
        lock (mixer.Gate)
        {
            foreach (var voice in mixer.Voices)
                voice.Playing.On.Follow();
            if (SoundListener.Current is { } listener)
                mixer.Listener = new() { Position = listener.Transform.Position, Right = listener.Transform.Right };
        }
        silent?.Advance();
    }

    static void Answer(CallbackManager.EventCallback? callback, object? cookie, uint id, Scenode? on)
    {
        try
        {
            callback?.Invoke(cookie, CallbackType.EndOfEvent, new() { PlayingId = id, On = on });
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
    }
}
