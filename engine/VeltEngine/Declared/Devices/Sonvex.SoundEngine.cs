/*
 * Controls sound playback through static calls that take either names or playing ids. Start
 * chooses the output, Register and Unregister manage the Scenodes that sounds are posted on, and
 * Post returns the id used to stop, pause, seek or query that one sound. Parameters, switches,
 * states and positions shape what is heard.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace Sonvex;

public static class SoundEngine
{
    public static bool Start(SoundOutput output) => throw null!;
    public static void Stop() => throw null!;
    public static uint GetId(string name) => throw null!;
    public static Result Register(Scenode go) => throw null!;
    public static Result Unregister(Scenode go) => throw null!;
    public static void UnregisterAll() => throw null!;
    public static bool IsRegistered(Scenode go) => throw null!;
    /// <summary>
    /// Keep the returned id to control this one sound; StopEvent and the first Seek instead address
    /// it by event name and Scenode.
    /// </summary>
    public static uint Post(string ev, Scenode? on, uint flags = 0, CallbackManager.EventCallback? cb = null, object? cookie = null, ExternalSource[]? sources = null) => throw null!;
    public static void StopPlaying(uint id, int fadeMs = 0) => throw null!;
    public static void SetPaused(uint id, bool paused) => throw null!;
    public static void StopAll(Scenode? on = null) => throw null!;
    public static Result StopEvent(string ev, Scenode? on, int fadeMs) => throw null!;
    public static Result Seek(string ev, Scenode? on, int ms) => throw null!;
    /// <summary>
    /// Takes a fraction, while the overload above takes milliseconds: 0.5f here means halfway.
    /// </summary>
    public static Result Seek(uint id, float fraction) => throw null!;
    public static Result GetPosition(uint id, out int ms) => throw null!;
    /// <summary>
    /// The caller allocates ids, and count is passed by reference, so read it again after the call.
    /// </summary>
    public static Result GetPlayingIds(Scenode? on, ref uint count, uint[] ids) => throw null!;
    public static Result SetParameter(string name, float v) => throw null!;
    public static Result SetParameter(string name, float v, uint id) => throw null!;
    public static Result SetSwitch(string group, string value, Scenode on) => throw null!;
    public static Result SetState(string group, string value) => throw null!;
    public static Result SetAuxSends(Scenode on, AuxSend[] sends, uint count) => throw null!;
    public static Result SetPosition(Scenode on, Vector3 pos, Vector3 forward, Vector3 up) => throw null!;
    public static Result PrepareEvents(bool load, ReadOnlySpan<char> packed) => throw null!;
    public static string Language { get; set; } = "";
    public static string ExternalLoadPath { get; set; } = "";
    /// <summary>
    /// A span cannot be kept in a class field, so copy any samples needed later.
    /// </summary>
    public static ReadOnlySpan<float> Capture => throw null!;
}
