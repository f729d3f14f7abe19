using Action = System.Action;

namespace Cutscene;

/// <summary>What clips have changed and has to come back. They may overlap: what the first one found returns with the last.</summary>
static class Originals
{
    static readonly Dictionary<object, (Action Undo, int Clips)> kept = [];

    /// <param name="remember">returns what brings back the present state</param>
    public static void Keep(object target, Func<Action> remember) =>
        kept[target] = kept.TryGetValue(target, out var known) ? known with { Clips = known.Clips + 1 } : (remember(), 1);

    /// <summary>One clip has done with it.</summary>
    public static void Restore(object target)
    {
        var (undo, clips) = kept[target];
        if (clips > 1)
        {
            kept[target] = (undo, clips - 1);
            return;
        }
        kept.Remove(target);
        undo();
    }
}
