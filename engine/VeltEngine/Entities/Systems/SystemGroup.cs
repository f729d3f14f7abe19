/*
 * Keeps a list of systems and updates them one by one in an order worked out from their
 * attributes. Add and Remove drop the sorted array, and the next update builds it again. A group
 * is itself a system, so groups can nest.
 */
using System.Reflection;

namespace VeltEngine.Entities;

/// <summary>Updates its members in the order that they declare.</summary>
public abstract class SystemGroup : EntitySystem
{
    readonly List<EntitySystem> members = [];
    EntitySystem[]? sorted;

    public void Add(EntitySystem s)
    {
        // Keeps a system from being listed, and so updated, twice.
        if (s.Group == this)
            return;
        s.Group = this;
        members.Add(s);
        sorted = null;
    }

    public void Remove(EntitySystem s)
    {
        if (!members.Remove(s))
            return;
        s.Group = null;
        sorted = null;
    }

    /// <summary>Those that come first, then as the members say who goes before whom, otherwise as they were added.</summary>
    public void Sort()
    {
        // The sort is stable, so equal ranks keep the order of adding. Rank only decides among
        // systems that are free to go: with C first, B plain and A last the order is C, B, A, but
        // C, A, B if B is declared after A.
        var rest = members.OrderBy(RankOf).ToList();
        var order = new List<EntitySystem>(rest.Count);
        while (rest.Count > 0)
        {
            var next = rest.Find(system => !rest.Exists(other => GoesBefore(other, system)))
                ?? throw new InvalidOperationException($"The systems of {GetType().Name} wait for each other: {string.Join(", ", rest.Select(s => s.GetType().Name))}.");
            rest.Remove(next);
            order.Add(next);
        }
        sorted = [.. order];
    }

    protected override void OnUpdate()
    {
        if (sorted == null)
            Sort();
        // The loop holds this array, so a member added meanwhile waits for the next update.
        foreach (var member in sorted!)
            try
            {
                member.Update();
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
    }

    static int RankOf(EntitySystem system) => system.GetType().GetCustomAttribute<InGroupAttribute>() is { } place ? place.First ? 0 : place.Last ? 2 : 1 : 1;

    static bool GoesBefore(EntitySystem one, EntitySystem other) =>
        one != other && (other.GetType().GetCustomAttributes<AfterAttribute>().Any(after => after.Other == one.GetType())
            || one.GetType().GetCustomAttributes<BeforeAttribute>().Any(before => before.Other == other.GetType()));
}
