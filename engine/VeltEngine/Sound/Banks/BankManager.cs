/*
 * Holds one counted entry for each bank that is loaded or being loaded, and passes the data to the
 * sound library when it arrives and when the last user gives it back. Load reads at once;
 * LoadAsync reads on the thread pool but touches the entries and the library on the main thread
 * only. Each successful load needs its own Unload.
 */
using VeltEngine;

namespace Sonvex;

/// <summary>Loads banks and counts who needs them. Belongs to the main thread.</summary>
public static class BankManager
{
    static readonly Dictionary<string, Entry> entries = new(StringComparer.OrdinalIgnoreCase);

    sealed class Entry
    {
        public int Count;
        /// <summary>
        /// Null while a read is under way, although the entry is already counted.
        /// </summary>
        public BankData? Data;
    }

    public static Result Load(string bank)
    {
        if (entries.TryGetValue(bank, out var entry) && entry.Data != null)
        {
            entry.Count++;
            return Result.Success;
        }
        var result = Read(bank, out var data);
        // A failed read counts nobody, so it needs no Unload.
        if (data == null)
            return result;
        entry ??= entries[bank] = new();
        entry.Count++;
        Take(bank, entry, data);
        return result;
    }

    /// <summary>Calls back on the main thread, in a later frame.</summary>
    public static void LoadAsync(string bank, CallbackManager.BankCallback done) => LoadLater(bank, done).Forget();

    static async VeltTask LoadLater(string bank, CallbackManager.BankCallback done)
    {
        if (!entries.TryGetValue(bank, out var entry))
            entry = entries[bank] = new();
        // Counted before the read, so that an Unload in the meantime can give the bank back.
        entry.Count++;
        var result = Result.Success;
        BankData? data = null;
        if (entry.Data == null)
        {
            await VeltTask.ToThreadPool();
            result = Read(bank, out data);
            await VeltTask.ToMainThread();
        }
        // A read that ended at once would go on inside this call.
        await VeltTask.NextFrame();
        // Meanwhile it may have been loaded by others, or given back.
        var isWanted = entries.GetValueOrDefault(bank) == entry;
        if (isWanted && entry.Data == null && data != null)
            Take(bank, entry, data);
        // A failed read gives back its own count. The callback still comes, with the result of the
        // read.
        if (isWanted && entry.Data == null)
            Unload(bank);
        done?.Invoke(SoundEngine.GetId(bank), result, null);
    }

    /// <summary>What is playing goes on to its end.</summary>
    public static void Unload(string bank)
    {
        // With a count of 2 the first call leaves 1 and the bank stays; the second removes it.
        if (!entries.TryGetValue(bank, out var entry) || --entry.Count > 0)
            return;
        entries.Remove(bank);
        if (entry.Data != null)
            SoundEngine.Library.Remove(entry.Data);
    }

    internal static void Clear() => entries.Clear();

    static void Take(string bank, Entry entry, BankData data)
    {
        entry.Data = data;
        SoundEngine.Library.Add(data);
    }

    static Result Read(string bank, out BankData? data)
    {
        data = null;
        try
        {
            var result = SoundIo.ReadBank(bank + ".bnk", out var file);
            if (result == Result.Success)
                data = BankFile.Read(file);
            else
                EngineConsole.LogWarning($"The sound bank {bank} cannot be read ({result}).");
            return result;
        }
        catch (Exception e)
        {
            // Exceptions, such as those for a damaged file, end here as a log entry and
            // Result.Fail.
            EngineConsole.LogError($"The sound bank {bank} cannot be used: {e.Message}");
            return Result.Fail;
        }
    }
}
