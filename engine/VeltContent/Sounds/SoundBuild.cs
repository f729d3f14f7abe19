/*
 * Reads and checks all bank descriptions below a folder, then produces the finished files. The
 * constructor gathers the banks, fills the event index of the first bank and runs BankCheck on
 * each. Run then converts the sounds, and AddSounds notes the media and stream numbers in the bank
 * data, which is why the banks are written after them. Run works as it is enumerated, so go
 * through it once and to the end.
 */
using System.Text;
using Sonvex;
using VeltContent.Store;

namespace VeltContent.Sounds;

/// <summary>
/// Makes the banks of a folder from their descriptions. Sounds that no bank names become files of their own, for events whose
/// callers bring the sound.
/// </summary>
sealed class SoundBuild
{
    /// <summary>Not a bank but a list: the names of all events, a line each, for tools that play them.</summary>
    public const string EventList = "events.bnk";

    const string Suffix = ".sound.json", VoicePrefix = "vo_";

    readonly string root;
    readonly ContentStore store;
    readonly List<(string File, string Path, string Name, BankData Data)> banks = [];
    /// <summary>
    /// Full paths of the sounds that banks name; AddSounds fills it, and Run leaves these out when
    /// it looks for loose sounds.
    /// </summary>
    readonly HashSet<string> used = [];

    /// <exception cref="ContentException"/>
    public SoundBuild(string root, ContentStore? store = null)
    {
        (this.root, this.store) = (root, store ?? new(null));
        if (!Directory.Exists(root))
            return;
        foreach (var file in Directory.EnumerateFiles(root, "*" + Suffix, SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var path = Relative(file)[..^Suffix.Length];
            // "english/vo_intro" is of a language and gets the name "vo_intro"; "vo_intro" right
            // under the root has no folder and is not.
            var isOfLanguage = path.Contains('/') && Path.GetFileName(path).StartsWith(VoicePrefix, StringComparison.OrdinalIgnoreCase);
            var data = ContentJson.Read<BankData>(file);
            data.IsOfLanguage = isOfLanguage;
            // Callers leave out the folder of the language.
            banks.Add((file, path, isOfLanguage ? Path.GetFileName(path) : path, data));
        }
        if (banks.Count == 0)
            return;
        // Find gives an empty tuple when nothing fits, so its Data is null and the exception is
        // thrown.
        var first = banks.Find(bank => bank.Name == SoundStart.FirstBank).Data ?? throw new ContentException(root, $"there is no {SoundStart.FirstBank}{Suffix}");
        // Banks of several languages share one name, so an event that they all have leads to the
        // same entry.
        foreach (var (_, _, name, data) in banks)
            foreach (var ev in data.Events.Keys)
                first.Index[ev] = name;
        // Made from all banks before any is checked, since a bus may have its parent in another
        // bank.
        var buses = banks.SelectMany(bank => bank.Data.Buses).ToLookup(bus => bus.Key, bus => bus.Value, StringComparer.OrdinalIgnoreCase);
        foreach (var (file, _, _, data) in banks)
            new BankCheck(file, data, buses).Run();
    }

    /// <summary>Files by name. The banks come last, since they hold the numbers of the others.</summary>
    public IEnumerable<(string Name, byte[] Content)> Run()
    {
        foreach (var (file, path, name, data) in banks)
            foreach (var stream in AddSounds(file, path, name, data))
                yield return stream;
        if (Directory.Exists(root))
            foreach (var file in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Where(SoundFile.IsOne).Order(StringComparer.Ordinal))
                if (!used.Contains(Path.GetFullPath(file)))
                    yield return (Path.ChangeExtension(Relative(file), ".wem"), Convert(file, packed: true));
        foreach (var (_, path, _, data) in banks)
            yield return (path + ".bnk", BankFile.Write(data));
        if (banks.Count > 0)
            yield return (EventList, Encoding.UTF8.GetBytes(string.Join('\n', banks.SelectMany(bank => bank.Data.Events.Keys).Order(StringComparer.Ordinal))));
    }

    IEnumerable<(string, byte[])> AddSounds(string bankFile, string path, string bank, BankData data)
    {
        foreach (var sound in data.Sounds.Values)
            foreach (var name in sound.Files())
            {
                var file = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(bankFile)!, name));
                if (!File.Exists(file))
                    throw new ContentException(bankFile, $"there is no file {name}");
                used.Add(file);
                // The argument is worked out before TryAdd looks, so the lookup in Media spares a
                // second conversion when two sounds name one file. For streams, TryAdd itself lets
                // each name through once.
                if (!sound.Stream)
                    data.Media.TryAdd(name, data.Media.GetValueOrDefault(name) ?? Convert(file, packed: false));
                else if (data.Streams.TryAdd(name, SoundEngine.GetId($"{bank}/{name}")))
                    yield return ($"Media/{(data.IsOfLanguage ? path[..(path.IndexOf('/') + 1)] : "")}{data.Streams[name]}.wem", Convert(file, packed: true));
            }
    }

    /// <summary>
    /// The extension is part of the key because it decides which reader is used, and packed because
    /// it decides the form.
    /// </summary>
    byte[] Convert(string file, bool packed) => store.Keep($"sound {store.HashOf(file)} {Path.GetExtension(file)} {packed}", () => MediaWriter.Write(file, packed));

    string Relative(string file) => Path.GetRelativePath(root, file).Replace('\\', '/');
}
