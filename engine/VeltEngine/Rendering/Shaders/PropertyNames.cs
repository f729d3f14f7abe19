namespace VeltEngine;

/// <summary>Numbers for the names of shader values, counted from 1. Numbers stay for the run, so values are kept by them.</summary>
internal static class PropertyNames
{
    static readonly Dictionary<string, int> ids = [];
    static readonly List<string> names = ["none"];
    static readonly Lock gate = new();   // loaders ask from worker threads

    public static int IdOf(string name)
    {
        lock (gate)
        {
            if (ids.TryGetValue(name, out var id))
                return id;
            ids[name] = id = names.Count;
            names.Add(name);
            return id;
        }
    }

    public static string Of(int id)
    {
        lock (gate)
            return (uint)id < (uint)names.Count ? names[id] : $"#{id}";
    }
}
