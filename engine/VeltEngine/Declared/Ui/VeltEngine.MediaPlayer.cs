/*
 * Behaviour that controls media playback and reports progress through an event carrying the
 * player, the MediaEvent and an int.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine;

/// <summary>
/// Open asks for playback at once unless playAtOnce is false.
/// </summary>
public sealed class MediaPlayer : Behaviour { public bool Open(string path, bool playAtOnce = true) => throw null!; public void Play() => throw null!; public void Stop() => throw null!; public void Seek(double seconds) => throw null!; public void Close() => throw null!; public event Action<MediaPlayer, MediaEvent, int>? Events { add { } remove { } } }
