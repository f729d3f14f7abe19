/*
 * Starts the sounds of events and steers those already sounding. Post finds an event, makes a
 * numbered Playing for it and runs its actions through Do, which starts voices by way of Play and
 * stops, pauses or resumes others by name. A post's count of voices decides its end: one that has
 * none goes into mixer.Ended, from where RunCallbacks takes it out of the table and tells the
 * caller. The remaining public calls pick voices by post number, or by event and object, and
 * mostly go through ForEach, which holds mixer.Gate.
 */
using VeltEngine;

namespace Sonvex;

partial class SoundEngine
{
    const int QuickFade = 20;

    /// <summary>Posts by their numbers, until their end was told.</summary>
    internal static readonly Dictionary<uint, Playing> playing = [];
    /// <summary>
    /// Ends owed for events that were not found. RunCallbacks answers them with the number 0.
    /// </summary>
    static readonly Queue<(CallbackManager.EventCallback?, object?, Scenode?)> unplayed = new();
    static readonly HashSet<string> unknown = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// Raised before use, so the first post gets 1. Stop leaves it as it is, so numbers from before
    /// a restart do not fit new posts.
    /// </summary>
    static uint lastId;

    /// <summary>Does what an event says.</summary>
    /// <param name="flags">Of <see cref="CallbackType"/>: what the callback wants to hear.</param>
    /// <returns>A number for this post; 0 when there is no such event. A wanted end is told all the same, once and in a later frame.</returns>
    public static uint Post(string ev, Scenode? on, uint flags = 0, CallbackManager.EventCallback? cb = null, object? cookie = null, ExternalSource[]? sources = null)
    {
        // A dropped callback also lets IsOutOfEarshot skip distant sounds, since nobody waits for
        // their end.
        if ((flags & (uint)CallbackType.EndOfEvent) == 0)
            cb = null;
        if (!Library.TryFind(ev, out var bank, out var actions))
        {
            ReportUnknown(ev);
            if (cb != null)
                unplayed.Enqueue((cb, cookie, on));
            return 0;
        }
        var post = Playing.Begin(++lastId, ev, Find(on), cb, cookie);
        playing[post.Id] = post;
        lock (mixer.Gate)
        {
            foreach (var action in actions)
                Do(action, bank, post, sources);
            // Without a voice nothing else would report the end, and the post would stay in the
            // table.
            if (post.Voices == 0)
                mixer.Ended.Enqueue(post);
        }
        return post.Id;
    }

    public static void StopPlaying(uint id, int fadeMs = 0) => ForEach(voice => voice.Playing.Id == id, voice => voice.Stop(fadeMs));

    public static void SetPaused(uint id, bool paused) => ForEach(voice => voice.Playing.Id == id, voice => voice.IsPaused = paused);

    /// <summary>Without an object: everything.</summary>
    public static void StopAll(Scenode? on = null) => ForEach(voice => IsOn(voice, on), voice => voice.Stop(0));

    /// <summary>Without an object: wherever the event plays.</summary>
    public static Result StopEvent(string ev, Scenode? on, int fadeMs) =>
        ForEach(voice => IsOf(voice, ev) && IsOn(voice, on), voice => voice.Stop(fadeMs));

    /// <summary>
    /// The long factor keeps the product from overflowing an int when ms is large.
    /// </summary>
    public static Result Seek(string ev, Scenode? on, int ms) =>
        ForEach(voice => IsOf(voice, ev) && IsOn(voice, on), voice => voice.Seek(ms * (long)(MediaHeader.Rate / 1000)));

    /// <param name="fraction">0 is the start, 1 the end.</param>
    public static Result Seek(uint id, float fraction) =>
        ForEach(voice => voice.Playing.Id == id, voice => voice.Seek((long)(Math.Clamp(fraction, 0, 1) * voice.Media.Length)));

    public static Result GetPosition(uint id, out int ms)
    {
        // With several voices the furthest one counts. The -1 stands for none, and then ms is 0
        // and the result Fail.
        var position = -1L;
        var result = ForEach(voice => voice.Playing.Id == id, voice => position = Math.Max(position, voice.Position));
        ms = (int)(Math.Max(position, 0) * 1000 / MediaHeader.Rate);
        return result;
    }

    /// <param name="count">In: room in <paramref name="ids"/>. Out: how many were written.</param>
    /// <returns>Fail for an object that was never registered.</returns>
    public static Result GetPlayingIds(Scenode? on, ref uint count, uint[] ids)
    {
        var room = Math.Min(count, (uint)ids.Length);
        count = 0;
        if (!on || !objects.TryGetValue(on!, out var wanted))
            return Result.Fail;
        // Ended posts stay in the table until RunCallbacks, so the count of voices has to be
        // checked as well.
        lock (mixer.Gate)
            foreach (var post in playing.Values)
                if (post.On == wanted && post.Voices > 0 && count < room)
                    ids[count++] = post.Id;
        return Result.Success;
    }

    static void Do(ActionData action, BankData bank, Playing post, ExternalSource[]? sources)
    {
        if (action.Choose(post.On) is { } sound)
            Play(sound, bank, post, sources);
        // Names are compared on all objects, not just the post's own. Resume comes last, so it
        // wins over a pause of the same name in one action.
        foreach (var voice in mixer.Voices)
        {
            // Leave, unlike Stop, keeps the voice for the length of its rest, so that a later post
            // can take it up. The fade lasts at least 20 ms.
            if (IsNamed(action.Stop))
                voice.Leave(Math.Max(action.Fade, QuickFade));
            if (IsNamed(action.Pause))
                voice.IsPaused = true;
            if (IsNamed(action.Resume))
                voice.IsPaused = false;

            bool IsNamed(string? name) => name != null && (name == ActionData.All || name == voice.Name);
        }
    }

    static void Play(string name, BankData bank, Playing post, ExternalSource[]? sources)
    {
        var sound = bank.Sounds[name];
        if (sound.Once && TakeUp(sound, post))
            return;
        // The distance check needs the object's present place, not that of the last frame.
        post.On.Follow();
        if (IsOutOfEarshot(sound, post))
            return;
        if (OpenMedia(sound, bank, post.On, sources) is not { } media)
            return;
        // Only after the file was opened, so that a missing one does not cost an older voice its
        // place.
        if (sound.Limit > 0)
            MakeRoom(sound);
        // In hundredths of a semitone, as Voice divides by 1200 for an octave: a pitch of -100 to
        // 100 with a random 0.25 gives -50.
        var detune = sound.Pitch is [var low, var high] ? low + (high - low) * Random.Shared.NextSingle() : 0;
        mixer.Add(post, name, sound, media, mixer.FindBus(sound.Bus), detune);
        post.Voices++;
    }

    /// <summary>Far crowds step and shout, too. What nobody waits for is over before one could come near.</summary>
    static bool IsOutOfEarshot(SoundData sound, Playing post) =>
        sound is { Loop: false, Range: > 0 } && post.Ended == null && mixer.Listener.Strength(post.On.Position, sound.Range) == 0;

    static bool TakeUp(SoundData sound, Playing post)
    {
        foreach (var voice in mixer.Voices)
            if (voice.Sound == sound && !voice.IsGivenUp)
            {
                // Counted up before the old post is counted down. If both are the same post, its
                // count goes 1, 2, 1; the other way round it would touch 0 and end too early.
                post.Voices++;
                if (voice.TakeUp(post) is var before && --before.Voices == 0)
                    mixer.Ended.Enqueue(before);
                return true;
            }
        return false;
    }

    /// <summary>
    /// Voices that are fading out do not count. With a limit of 3 and three in full sound, the
    /// first gives way and the new one makes three again. The first found passes for the oldest, so
    /// this relies on the order of mixer.Voices.
    /// </summary>
    static void MakeRoom(SoundData sound)
    {
        Voice? oldest = null;
        var count = 0;
        foreach (var voice in mixer.Voices)
            if (voice.Sound == sound && !voice.IsStopping)
            {
                oldest ??= voice;
                count++;
            }
        // Play calls this only for a limit above 0, so reaching it means that a voice was found.
        if (count >= sound.Limit)
            oldest!.GiveWay(QuickFade);
    }

    static MediaData? OpenMedia(SoundData sound, BankData bank, SoundObject on, ExternalSource[]? sources)
    {
        if (sound.External != null)
            return OpenExternal(GetId(sound.External), sources);
        var file = sound.Choose(on) ?? Choose(sound, on);
        if (file == null)
            return null;
        if (!sound.Stream)
            return bank.Open(file);
        var id = bank.Streams[file];
        return SoundIo.OpenMedia(id, bank.IsOfLanguage, out var stream, out var size) == Result.Success ? new StreamedMedia(stream, size) : Report(file);
    }

    /// <summary>The object's own switch, else the state of the same name.</summary>
    static string? Choose(SoundData sound, SoundObject on)
    {
        var value = "";
        // A failed lookup leaves null in value, which the state then replaces.
        if (sound.Switch != null && (!on.Switches.TryGetValue(sound.Switch, out value!) || value == ""))
            value = mixer.Values.States.GetValueOrDefault(sound.Switch, "");
        // A value without a case of its own takes the fallback case. Without that either, the
        // result is null and the sound is left out with no warning.
        return sound.Cases.GetValueOrDefault(value) ?? sound.Cases.GetValueOrDefault("");
    }

    static MediaData? OpenExternal(uint cookie, ExternalSource[]? sources)
    {
        foreach (var source in sources ?? [])
        {
            // The first source with this number decides; if it cannot be opened, later ones are
            // not tried.
            if (source.Cookie != cookie)
                continue;
            // Post holds the gate here, so the bytes are read on another thread.
            if (ExternalLoadPath.Length > 0 && Path.Combine(ExternalLoadPath, source.File) is var file && File.Exists(file))
                return new MemoryMedia(new(Task.Run(() => File.ReadAllBytes(file))));
            return SoundIo.OpenMedia(source.File, out var stream, out var size) == Result.Success ? new StreamedMedia(stream, size) : Report(source.File);
        }
        return null;
    }

    static MediaData? Report(string file)
    {
        EngineConsole.LogWarning($"The sound {file} cannot be read.");
        return null;
    }

    /// <summary>Tables name hundreds of events that some content lacks: one line for each.</summary>
    static void ReportUnknown(string ev)
    {
        if (unknown.Add(ev))
            EngineConsole.LogWarning($"There is no sound event {ev}.");
    }

    static bool IsOf(Voice voice, string ev) => voice.Playing.Event.Equals(ev, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Compares references, so the sounds of a destroyed object can still be stopped through it;
    /// only a true null means everything.
    /// </summary>
    static bool IsOn(Voice voice, Scenode? on) => on is null || ReferenceEquals(voice.Playing.On.Node, on);

    /// <summary>
    /// The action runs inside the loop with the gate held, so it must not add or remove voices.
    /// Fail means that no voice matched.
    /// </summary>
    static Result ForEach(Func<Voice, bool> wanted, Action<Voice> act)
    {
        var result = Result.Fail;
        lock (mixer.Gate)
            foreach (var voice in mixer.Voices)
                if (wanted(voice))
                {
                    act(voice);
                    result = Result.Success;
                }
        return result;
    }
}
