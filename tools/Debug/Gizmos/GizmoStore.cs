/*
 * Keeps shapes in two tables, one by name and one by owner, group and number, and makes a missing
 * shape when it is first asked for. Callers change the returned object in place, and Draw shows
 * whatever it holds by then.
 */
namespace Orvex.Utility;

/// <summary>The shapes of one kind. Each is made once and changed from then on.</summary>
sealed class GizmoStore<T> : IGizmoStore where T : GizmosHelper.Gizmo, new()
{
    readonly Dictionary<string, T> named = [];
    readonly Dictionary<long, Dictionary<int, Dictionary<int, T>>> owned = [];

    public T Of(string name) => Take(named, name);
    public T Of(long uuid, int aid, int bid) => Take(Take(Take(owned, uuid), aid), bid);

    public void Draw()
    {
        foreach (var (_, shape) in named)
            shape.Show();
        foreach (var (_, groups) in owned)
            foreach (var (_, shapes) in groups)
                foreach (var (_, shape) in shapes)
                    shape.Show();
    }

    public void Clear()
    {
        named.Clear();
        owned.Clear();
    }

    public void Clear(long uuid, int aid)
    {
        // Clear(7, 0) drops all that owner 7 has, Clear(7, 2) just its group 2. Named shapes stay.
        if (aid < 1)
            owned.Remove(uuid);
        else if (owned.TryGetValue(uuid, out var groups))
            groups.Remove(aid);
    }

    static TValue Take<TKey, TValue>(Dictionary<TKey, TValue> from, TKey key) where TKey : notnull where TValue : new()
    {
        if (!from.TryGetValue(key, out var value))
            from.Add(key, value = new());
        return value;
    }
}
