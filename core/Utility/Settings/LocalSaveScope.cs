using System.Runtime.InteropServices;
using Orvex.AOT.ZDensepack;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>
/// The values of one scope, and the folder that keeps them. However the program ends, the last complete save or the one
/// before it is read back. Programs that run side by side take over what the others saved.
/// </summary>
sealed class LocalSaveScope
{
    const int LockTries = 100;
    const int LockPause = 10;

    readonly string folder;
    readonly string path;
    readonly string backPath;

    /// <summary>Whole as soon as the main file is gone, and then newer than the backup.</summary>
    readonly string newPath;

    readonly HashSet<string> changedKeys = [];
    bool waitedInVain;
    LocalSaveInfos infos = new();

    /// <summary>The main file as it was last read or written here.</summary>
    byte[] known = [];

    public LocalSaveScope(string folder)
    {
        this.folder = folder;
        path = Path.Combine(folder, "localsave.bytes");
        backPath = Path.Combine(folder, "localbacksave.bytes");
        newPath = path + ".new";
        if (!Directory.Exists(folder))
            return;
        using var turn = TakeTurn();
        infos = Read(path) ?? Read(newPath) ?? Read(backPath) ?? infos;
    }

    /// <summary>A key comes once for each kind of value that it has.</summary>
    public IEnumerable<string> Keys => infos.LocalSaveStr.Keys.Concat(infos.LocalSaveUnit.Keys).Concat(infos.LocalSaveByte.Keys);

    /// <summary>Called after each step of a save.</summary>
    internal Action? StepDone { get; set; }

    public string? GetString(string key, string? fallback, int version) =>
        Find(infos.LocalSaveStr, key, version, static e => e.Version) is { } entry ? entry.StrInfo : fallback;

    public byte[]? GetBytes(string key, byte[]? fallback, int version) =>
        Find(infos.LocalSaveByte, key, version, static e => e.Version) is { } entry ? entry.Bytes : fallback;

    /// <summary>All kinds of numbers share eight bytes: what was set as one kind may be read as another.</summary>
    public T Get<T>(string key, T fallback, int version) where T : unmanaged =>
        Find(infos.LocalSaveUnit, key, version, static e => e.Version) is { } entry
            ? MemoryMarshal.Read<T>(MemoryMarshal.AsBytes(new ReadOnlySpan<LocalSaveUnit>(in entry.StructInfo))) : fallback;

    public void SetString(string key, string? value, int version)
    {
        var entry = Find(infos.LocalSaveStr, key, version, static e => e.Version);
        if (entry != null && entry.StrInfo == value)
            return;
        entry ??= Add(infos.LocalSaveStr, key, new() { Version = version });
        entry.StrInfo = value;
        changedKeys.Add(key);
    }

    public void SetBytes(string key, byte[]? value, int version)
    {
        var entry = Find(infos.LocalSaveByte, key, version, static e => e.Version) ?? Add(infos.LocalSaveByte, key, new() { Version = version });
        entry.Bytes = value;
        changedKeys.Add(key);
    }

    /// <summary>Writes the bytes of its kind only.</summary>
    public void Set<T>(string key, T value, int version) where T : unmanaged
    {
        var entry = Find(infos.LocalSaveUnit, key, version, static e => e.Version);
        var bytes = MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value));
        if (entry != null && MemoryMarshal.AsBytes(new ReadOnlySpan<LocalSaveUnit>(in entry.StructInfo)).StartsWith(bytes))
            return;
        entry ??= Add(infos.LocalSaveUnit, key, new() { Version = version });
        bytes.CopyTo(MemoryMarshal.AsBytes(new Span<LocalSaveUnit>(ref entry.StructInfo)));
        changedKeys.Add(key);
    }

    public bool Contains(string key) => infos.LocalSaveStr.ContainsKey(key) || infos.LocalSaveUnit.ContainsKey(key) || infos.LocalSaveByte.ContainsKey(key);

    public void Remove(string key)
    {
        changedKeys.Add(key);
        infos.LocalSaveStr.Remove(key);
        infos.LocalSaveUnit.Remove(key);
        infos.LocalSaveByte.Remove(key);
    }

    public void Clear()
    {
        foreach (var key in Keys.ToArray())
            Remove(key);
    }

    /// <summary>What cannot be written is logged, and tried again with the next save.</summary>
    public void Save()
    {
        if (changedKeys.Count == 0 && known.Length > 0 && File.Exists(path))
            return;
        try
        {
            Directory.CreateDirectory(folder);
            using var turn = TakeTurn() ?? throw new IOException($"Another program keeps {folder} busy.");
            var isWhole = TakeOverNewer();
            var bytes = ZDensepack.SerializeBrotli(infos);
            Write(bytes);
            StepDone?.Invoke();
            if (isWhole)
                File.Move(path, backPath, true);
            StepDone?.Invoke();
            File.Move(newPath, path, true);
            known = bytes;
            changedKeys.Clear();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.LogError("LocalUserDataManager saveFile :" + e);
        }
    }

    static T? Find<T>(Dictionary<string, List<T>> map, string key, int version, Func<T, int> versionOf) where T : class
    {
        if (map.TryGetValue(key, out var entries))
            foreach (var entry in entries)
                if (versionOf(entry) == version)
                    return entry;
        return null;
    }

    static T Add<T>(Dictionary<string, List<T>> map, string key, T entry)
    {
        if (!map.TryGetValue(key, out var entries))
            map.Add(key, entries = []);
        entries.Add(entry);
        return entry;
    }

    /// <summary>What was saved since by somebody else stays, but for the keys that were changed here.</summary>
    /// <returns>Whether the main file is fit to be the backup.</returns>
    bool TakeOverNewer()
    {
        // A program that died before its last step left the newest save under the name that is written over next.
        if (!File.Exists(path) && Read(newPath) != null)
            File.Move(newPath, path);
        if (!File.Exists(path))
            return false;
        var bytes = File.ReadAllBytes(path);
        if (bytes.AsSpan().SequenceEqual(known))
            return true;
        if (Decode(bytes, path) is not { } newer)
            return false;
        foreach (var key in changedKeys)
        {
            Copy(infos.LocalSaveStr, newer.LocalSaveStr, key);
            Copy(infos.LocalSaveUnit, newer.LocalSaveUnit, key);
            Copy(infos.LocalSaveByte, newer.LocalSaveByte, key);
        }
        infos = newer;
        return true;
    }

    static void Copy<T>(Dictionary<string, List<T>> from, Dictionary<string, List<T>> to, string key)
    {
        if (from.TryGetValue(key, out var entries))
            to[key] = entries;
        else
            to.Remove(key);
    }

    void Write(byte[] bytes)
    {
        try
        {
            using var file = new FileStream(newPath, FileMode.Create, FileAccess.Write, FileShare.None);
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }
        catch (IOException)
        {
            File.Delete(newPath);
            throw;
        }
    }

    LocalSaveInfos? Read(string file)
    {
        try
        {
            if (!File.Exists(file))
                return null;
            var bytes = File.ReadAllBytes(file);
            var read = Decode(bytes, file);
            // Only the main file goes, and only if it is damaged: one that cannot be read now may be whole.
            if (file == path && read != null)
                known = bytes;
            else if (file == path)
                File.Delete(path);
            return read;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.LogError("LocalUserDataManager readFile :" + e);
            return null;
        }
    }

    /// <summary>Null for damaged bytes.</summary>
    static LocalSaveInfos? Decode(byte[] bytes, string file)
    {
        try
        {
            var infos = ZDensepack.DeserializeBrotli<LocalSaveInfos>(bytes) ?? throw new InvalidDataException("there is nothing in it");
            DropEmpty(infos.LocalSaveStr);
            DropEmpty(infos.LocalSaveUnit);
            DropEmpty(infos.LocalSaveByte);
            return infos;
        }
        catch (Exception e)
        {
            EngineConsole.LogError($"{file} is damaged: {e.Message}");
            return null;
        }
    }

    static void DropEmpty<T>(Dictionary<string, List<T>> map) where T : class
    {
        foreach (var (key, entries) in map)
            if (entries == null || entries.RemoveAll(e => e == null) > 0 && entries.Count == 0)
                map.Remove(key);
    }

    /// <summary>How often it has waited for somebody else.</summary>
    internal int Pauses { get; private set; }

    /// <summary>
    /// Held until it is disposed, or the program ends in any way. Null if somebody else keeps it for long; the next time nobody waits
    /// for him again.
    /// </summary>
    FileStream? TakeTurn()
    {
        for (var tries = waitedInVain ? 1 : LockTries; tries > 0; tries--)
        {
            try
            {
                var turn = new FileStream(Path.Combine(folder, "localsave.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
                waitedInVain = false;
                return turn;
            }
            catch (IOException e) when (IsTaken(e))
            {
                if (tries == 1)
                    continue;
                Pauses++;
                Thread.Sleep(LockPause);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // Nobody can write here: waiting would not help.
                return null;
            }
        }
        waitedInVain = true;
        return null;
    }

    /// <summary>Windows and Unix systems have numbers of their own for a file that somebody else holds.</summary>
    static bool IsTaken(IOException e)
    {
        const int sharingViolation = 32, lockViolation = 33, linuxWouldBlock = 11, macWouldBlock = 35;
        return (e.HResult & 0xFFFF) is sharingViolation or lockViolation or linuxWouldBlock or macWouldBlock;
    }
}
