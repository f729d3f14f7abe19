namespace VeltEngine;

/// <summary>The player's small settings: numbers and texts by name, kept in one file. A number may be read as either kind.</summary>
public static class Preferences
{
    static readonly Lock Guard = new();
    static Dictionary<string, object?>? values;
    static bool changed;

    /// <summary>The file could not be read yet: the values are those set since, with null for those deleted.</summary>
    static bool isUnread;

    static string PathOfFile => Path.Combine(Application.PersistentDataPath, "preferences.json");

    public static int GetInt(string key, int fallback = 0) => Find(key) switch
    {
        int i => i,
        float f => (int)f,
        _ => fallback,
    };

    public static float GetFloat(string key, float fallback = 0) => Find(key) switch
    {
        int i => i,
        float f => f,
        _ => fallback,
    };

    public static string GetString(string key, string fallback = "") => Find(key) as string ?? fallback;

    public static void SetInt(string key, int v) => Set(key, v);
    public static void SetFloat(string key, float v) => Set(key, float.IsFinite(v) ? v : throw new ArgumentOutOfRangeException(nameof(v), $"{key} cannot be {v}."));
    public static void SetString(string key, string v) => Set(key, v ?? "");

    public static bool HasKey(string key) => Find(key) != null;

    /// <summary>Whether there may have been a value, in a file that was damaged or cannot be read.</summary>
    public static bool IsLost(string key)
    {
        lock (Guard)
            return !Load().ContainsKey(key) && (isUnread || Load().ContainsKey(PreferencesFile.Lost));
    }

    public static void DeleteKey(string key)
    {
        lock (Guard)
        {
            changed |= Load().Remove(key) || isUnread;
            if (isUnread)
                Load()[key] = null;
        }
    }

    public static void DeleteAll()
    {
        lock (Guard)
        {
            Load().Clear();
            (changed, isUnread) = (true, false);
        }
    }

    /// <summary>Also done when the program quits.</summary>
    public static void Save()
    {
        lock (Guard)
            if (changed && values != null && (!isUnread || ReadLate(values)))
                changed = !PreferencesFile.Write(PathOfFile, values);
    }

    /// <summary>Forgets what was read and not saved.</summary>
    internal static void Reload()
    {
        lock (Guard)
            (values, changed, isUnread) = (null, false, false);
    }

    static object? Find(string key)
    {
        lock (Guard)
            return Load().GetValueOrDefault(key);
    }

    static void Set(string key, object v)
    {
        lock (Guard)
        {
            if (v.Equals(Load().GetValueOrDefault(key)))
                return;
            Load()[key] = v;
            changed = true;
        }
    }

    static Dictionary<string, object?> Load()
    {
        if (values == null)
        {
            values = PreferencesFile.Read(PathOfFile);
            isUnread = values == null;
        }
        return values ??= [];
    }

    static bool ReadLate(Dictionary<string, object?> since)
    {
        if (PreferencesFile.Read(PathOfFile) is not { } read)
            return false;
        foreach (var (key, v) in since)
            if (v == null)
                read.Remove(key);
            else
                read[key] = v;
        (values, isUnread) = (read, false);
        return true;
    }
}
