using System.Collections.Concurrent;
using System.Text;
using VeltEngine;

namespace VeltContent.Store;

/// <summary>
/// What the last build into a folder made of small files, all in one file. Unlike the store it knows no more than one build, so it may
/// depend on what changes often: the program's classes and how files refer to each other.
/// </summary>
/// <param name="file">null keeps nothing</param>
/// <param name="code">tells which classes the program has</param>
sealed class LastBuild(string? file, string code)
{
    readonly Dictionary<Hash128, byte[]> before = Read(file);
    readonly ConcurrentDictionary<Hash128, byte[]> now = [];

    /// <param name="origin">tells all that the result depends on, files by their hashes</param>
    public byte[] Keep(string origin, Func<byte[]> make) => file == null ? make() : Find(origin) ?? Add(origin, make());

    /// <summary>Takes what was made if every question that was asked meanwhile still has the same answer.</summary>
    /// <param name="make">adds its questions to the list</param>
    public byte[] Keep(string name, Func<string, string> answer, Func<ICollection<string>, byte[]> make)
    {
        if (Find(name) is { } known && Find(WithAnswers(Encoding.UTF8.GetString(known).Split('\n'))) is { } kept)
            return kept;
        var asked = new HashSet<string>();
        var made = make(asked);
        if (file == null)
            return made;
        Add(name, Encoding.UTF8.GetBytes(string.Join('\n', asked)));
        return Add(WithAnswers(asked), made);

        string WithAnswers(IEnumerable<string> questions) => $"{name} {string.Join('\n', questions.Select(answer))}";
    }

    byte[]? Find(string origin)
    {
        var key = KeyOf(origin);
        return now.TryGetValue(key, out var kept) ? kept : before.TryGetValue(key, out kept) ? now[key] = kept : null;
    }

    byte[] Add(string origin, byte[] made) => now[KeyOf(origin)] = made;

    Hash128 KeyOf(string origin) => Hash128.Compute(Encoding.UTF8.GetBytes($"{ContentStore.Builder} {code} {origin}"));

    static Dictionary<Hash128, byte[]> Read(string? file)
    {
        var all = new Dictionary<Hash128, byte[]>();
        if (!File.Exists(file))
            return all;
        using var from = new BinaryReader(new MemoryStream(File.ReadAllBytes(file)));
        while (from.BaseStream.Position < from.BaseStream.Length)
            all.Add(new(from.ReadUInt64(), from.ReadUInt64()), from.ReadBytes(from.ReadInt32()));
        return all;
    }

    /// <summary>Forgets what this build has not asked for.</summary>
    public void Save()
    {
        if (file == null || now.Count == before.Count && now.Keys.All(before.ContainsKey))
            return;
        var bytes = new MemoryStream();
        using var into = new BinaryWriter(bytes);
        foreach (var (key, kept) in now)
        {
            into.Write(key.Low);
            into.Write(key.High);
            into.Write(kept.Length);
            into.Write(kept);
        }
        WholeFile.Write(file, bytes.ToArray());
    }
}
