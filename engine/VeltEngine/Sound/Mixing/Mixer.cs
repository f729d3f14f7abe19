using System.Runtime.InteropServices;

namespace Sonvex;

/// <summary>
/// Adds up all voices, block by block, on the thread of the output. One lock guards it together with the voices, values and
/// buses in it; a block takes a fraction of a millisecond.
/// </summary>
sealed class Mixer
{
    /// <summary>Samples of a block: ten milliseconds.</summary>
    public const int Block = 480;

    const string Master = "Master";

    /// <summary>More than these go on unheard, the quietest first.</summary>
    const int HeardVoices = 64;

    readonly Dictionary<string, Bus> buses = new(StringComparer.OrdinalIgnoreCase);
    readonly List<float> levels = [];
    readonly Stack<Voice> idle = [];
    readonly float[] read = new float[Voice.LongestRead], mixed = new float[Block * 2];
    readonly Limiter limiter = new();
    Bus[] order = [];

    public Lock Gate { get; } = new();
    public SoundValues Values { get; } = new();
    public List<Voice> Voices { get; } = [];

    /// <summary>Posts whose end nobody was told yet.</summary>
    public Queue<Playing> Ended { get; } = new();

    public Listener Listener;

    /// <summary>Sounds on a bus that no bank knows go to the topmost one.</summary>
    public Bus FindBus(string name) => buses.GetValueOrDefault(name) ?? GetBus(Master);

    public void Add(BankData bank)
    {
        lock (Gate)
        {
            foreach (var (name, value) in bank.Parameters)
                Values.Defaults[name] = value;
            foreach (var (name, data) in bank.Buses)
                GetBus(name).Set(data, data.Parent != null ? GetBus(data.Parent) : null);
            Sort();
        }
    }

    /// <summary>Within the gate.</summary>
    public void Add(Playing playing, string name, SoundData sound, MediaData file, Bus bus, float detune)
    {
        if (!idle.TryPop(out var voice))
            voice = new();
        voice.Begin(playing, name, sound, file, bus, detune);
        Voices.Add(voice);
    }

    public void Clear()
    {
        lock (Gate)
        {
            foreach (var voice in Voices)
                Drop(voice);
            Voices.Clear();
            Ended.Clear();
            Values.Clear();
            buses.Clear();
            limiter.Reset();
            Listener = default;
            Sort();
        }
    }

    /// <param name="output">Both channels in turn.</param>
    /// <param name="isHeard">False lets all voices go on unheard.</param>
    public void Render(Span<float> output, bool isHeard = true)
    {
        while (output.Length > 0)
        {
            var block = output[..Math.Min(output.Length, Block * 2)];
            lock (Gate)
                RenderBlock(block, isHeard ? HeardVoices : 0);
            output = output[block.Length..];
        }
    }

    void RenderBlock(Span<float> output, int mostHeard)
    {
        output.Clear();
        var samples = output.Length / 2;
        levels.Clear();
        foreach (var voice in Voices)
        {
            voice.Prepare(Values, Listener, samples);
            levels.Add(voice.Level);
        }
        var faintest = 0f;
        if (levels.Count > mostHeard && mostHeard > 0)
        {
            levels.Sort();
            faintest = levels[^mostHeard];
        }
        var heard = 0;
        foreach (var voice in Voices)
        {
            var isHeard = voice.Level >= faintest && heard < mostHeard && !(voice.Level == 0 && voice.IsSilent);
            heard += isHeard ? 1 : 0;
            if (voice.Mix(Values, Listener, samples, read, mixed, isHeard))
                Send(voice, mixed.AsSpan(0, output.Length));
        }
        foreach (var bus in order)
            if (mostHeard > 0)
                bus.Pass(Values, output);
            else
                bus.Rest();
        limiter.Run(output);
        RemoveOver();
    }

    /// <summary>A room answers to what is heard beside it: music and screens have no place there.</summary>
    void Send(Voice voice, ReadOnlySpan<float> sound)
    {
        foreach (var send in voice.Playing.On.Sends)
            foreach (var bus in order)
                if (bus.Id == send.Bus && (bus.Parent == null || voice.Bus.IsWithin(bus.Parent)))
                    bus.Add(sound, send.Level);
    }

    void RemoveOver()
    {
        var kept = 0;
        foreach (var voice in CollectionsMarshal.AsSpan(Voices))
        {
            if (!voice.IsOver)
            {
                Voices[kept++] = voice;
                continue;
            }
            Drop(voice);
            if (--voice.Playing.Voices == 0)
                Ended.Enqueue(voice.Playing);
        }
        Voices.RemoveRange(kept, Voices.Count - kept);
    }

    void Drop(Voice voice)
    {
        voice.Media.Close();
        idle.Push(voice);
    }

    Bus GetBus(string name)
    {
        if (buses.TryGetValue(name, out var bus))
            return bus;
        buses[name] = bus = new(name);
        Sort();
        return bus;
    }

    // Each before its parent.
    void Sort() => order = [.. buses.Values.OrderByDescending(bus => bus.Depth)];
}
