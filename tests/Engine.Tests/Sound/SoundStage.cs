/*
 * Runs the sound engine without a device and lets tests measure what it would play. The
 * constructor writes bank descriptions and generated tones to a temporary folder, builds them into
 * files held in memory, and hooks its own file access into the engine before the first bank is
 * loaded. Tests then post events and call Hear, which steps the engine and answers the waiting
 * reads. Hear, Shape and Pitch measure the last tenth of a second captured, so sound must have
 * been played on before the latter two are asked.
 */
using System.Runtime.InteropServices;
using System.Text;
using Sonvex;
using VeltContent.Sounds;
using VeltEngine;

namespace Engine.Tests.Sound;

/// <summary>The silent sound engine with banks made from descriptions, and with tones as sounds.</summary>
sealed unsafe class SoundStage : IDisposable
{
    const int Rate = 48000;

    readonly string folder = Directory.CreateTempSubdirectory("audio").FullName;
    readonly Dictionary<string, byte[]> files;
    /// <summary>
    /// A stream handle is the place in this list plus one, so entries must stay where they are.
    /// </summary>
    readonly List<byte[]> open = [];
    /// <summary>
    /// Asynchronous reads wait here until EndReads, which keeps their timing tied to the steps.
    /// </summary>
    readonly Queue<(nint Stream, nint Transfer)> reads = new();
    readonly List<string> ended = [];

    /// <summary>Tones have names like "440hz_0.5s.wav".</summary>
    public SoundStage(string init, params (string Bank, string Json)[] banks)
    {
        foreach (var (bank, json) in banks.Prepend(("Init", init)))
            Write(bank + ".sound.json", Encoding.UTF8.GetBytes(json));
        // Only the part behind the slash describes the tone; the folder marks a sound that belongs
        // to a language.
        foreach (var tone in new[] { "440hz_0.5s", "880hz_0.5s", "300hz_3s", "250hz_8.18s", "English/200hz_3s" })
            Write(tone + ".wav", Tone(tone[(tone.IndexOf('/') + 1)..]));
        files = new SoundBuild(folder).Run().ToDictionary(file => file.Name, file => file.Content);
        EngineHost.Start(new HostOptions { Headless = true });
        // Must stand before the Init bank is loaded, since its file is found through Open.
        SoundIo.ZInstallPkgStreamManager(Open, _ => 1, Read);
        SoundIo.ZEnableAsyncStreamManager(Open, _ => 1, BeginRead, Cancel);
        SoundEngine.IsCaptured = true;
        SoundEngine.Start(SoundOutput.Silent);
        BankManager.Load("Init");
    }

    public IDictionary<string, byte[]> Files => files;

    /// <summary>Names of the events whose end was told.</summary>
    public IReadOnlyList<string> Ended => ended;

    /// <summary>
    /// The event's name travels as the cookie, so the callback knows which event has ended.
    /// </summary>
    public uint Post(string ev, Scenode? on = null, params ExternalSource[] sources) =>
        SoundEngine.Post(ev, on, (uint)CallbackType.EndOfEvent, (cookie, _, _) => ended.Add((string)cookie!), ev, sources);

    /// <summary>Plays on and tells how loud the last tenth of a second was.</summary>
    public (float Left, float Right) Hear(float seconds = 0.1f)
    {
        // Goes in steps of at most 0.05: 0.12 becomes 0.05, 0.05 and 0.02. The small bound keeps a
        // rounding rest from causing one more step.
        for (; seconds > 0.0001f; seconds -= 0.05f)
        {
            EngineHost.Step(Math.Min(seconds, 0.05f));
            EndReads();
        }
        // Left and right alternate, so a tenth of a second is 4800 * 2 = 9600 values. Less than
        // that captured makes the range throw.
        var heard = SoundEngine.Capture[^(Rate / 10 * 2)..];
        double left = 0, right = 0;
        for (var i = 0; i < heard.Length; i += 2)
            (left, right) = (left + heard[i] * heard[i], right + heard[i + 1] * heard[i + 1]);
        // The root of the mean square per channel; each has half of the values, hence the 2.
        return ((float)Math.Sqrt(left * 2 / heard.Length), (float)Math.Sqrt(right * 2 / heard.Length));
    }

    /// <summary>The highest sample of the last tenth of a second, and the largest way from one to the next, which is heard as a click.</summary>
    public static (float Peak, float Step) Shape()
    {
        var heard = SoundEngine.Capture[^(Rate / 10 * 2)..];
        var (peak, step) = (0f, 0f);
        // Compares with the value two places back, which is the previous one of the same channel.
        for (var i = 2; i < heard.Length; i++)
            (peak, step) = (Math.Max(peak, Math.Abs(heard[i])), Math.Max(step, Math.Abs(heard[i] - heard[i - 2])));
        return (peak, step);
    }

    /// <summary>The tone in the last tenth of a second.</summary>
    public int Pitch()
    {
        var heard = SoundEngine.Capture[^(Rate / 10 * 2)..];
        // Counts how often the left channel rises through zero. 440 Hz does so about 44 times in a
        // tenth of a second, so the result comes in steps of 10.
        var rises = 0;
        for (var i = 2; i < heard.Length; i += 2)
            rises += heard[i - 2] < 0 && heard[i] >= 0 ? 1 : 0;
        return rises * 10;
    }

    public void Dispose()
    {
        EngineHost.Stop();
        // Reads still waiting when the engine stops get their answer here.
        EndReads();
        Directory.Delete(folder, true);
    }

    void Write(string name, byte[] bytes)
    {
        var path = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
    }

    static byte[] Tone(string name)
    {
        var parts = name.Split("hz_");
        // "440hz_0.5s" splits into 440 and "0.5s", which gives 24000 samples.
        var samples = new short[(int)(float.Parse(parts[1].TrimEnd('s')) * Rate)];
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (short)(16000 * Math.Sin(2 * Math.PI * int.Parse(parts[0]) * i / Rate));
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        var data = MemoryMarshal.AsBytes(samples.AsSpan());
        writer.Write("RIFF"u8);
        // The size leaves out the first eight bytes: 36 bytes of header remain, and the samples.
        // The fields below say uncompressed, one channel, 16 bits.
        writer.Write(36 + data.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(Rate);
        writer.Write(Rate * 2);
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(data.Length);
        writer.Write(data);
        return file.ToArray();
    }

    int Open(nint name, int charSize, FileSystemFlags* flags, out nint stream, out uint size)
    {
        (stream, size) = (0, 0);
        var language = flags != null && flags->bIsLanguageSpecific != 0 ? SoundEngine.Language + "/" : "";
        // With a character size of 4 the name is no pointer but the number of a media file: 77 in
        // English is "Media/English/77.wem". Otherwise it points to the file's name as text.
        if (!files.TryGetValue(charSize == 4 ? $"Media/{language}{(uint)name}.wem" : Marshal.PtrToStringAnsi(name)!, out var file))
            return (int)Result.FileNotFound;
        open.Add(file);
        (stream, size) = (open.Count, (uint)file.Length);
        return (int)Result.Success;
    }

    int Read(nint stream, ulong offset, uint count, nint into)
    {
        open[(int)stream - 1].AsSpan((int)offset, (int)count).CopyTo(new((void*)into, (int)count));
        return (int)Result.Success;
    }

    int BeginRead(nint stream, AsyncIOTransferInfo* transfer)
    {
        // Only the pointer is kept, so the transfer must stay valid until its callback was called.
        reads.Enqueue((stream, (nint)transfer));
        return (int)Result.Success;
    }

    void EndReads()
    {
        // A callback may begin another read; the loop goes on until none is left.
        while (reads.TryDequeue(out var read))
        {
            var transfer = (AsyncIOTransferInfo*)read.Transfer;
            SoundIo.ZInvokeTransferCallback(transfer->pCallback, transfer, Read(read.Stream, transfer->uFilePosition, transfer->uRequestedSize, transfer->pBuffer));
        }
    }

    static int Cancel(nint stream, AsyncIOTransferInfo* transfer, out bool all)
    {
        // Cancels nothing: a queued read stays in the queue and still gets its callback.
        all = false;
        return (int)Result.Success;
    }
}
