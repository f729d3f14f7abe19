namespace Inputix;

/// <summary>What a player's controllers do. Without a map for one it does what the manager says.</summary>
public sealed class PlayerMaps
{
    readonly List<ControllerMap> all = [];
    readonly Dictionary<ControllerKind, int> layouts = [];

    public IReadOnlyList<ControllerMap> All => all;

    /// <summary>Takes the place of one for the same actions in the same layout.</summary>
    public void Add(ControllerMap map)
    {
        all.RemoveAll(other => (other.Controller, other.Category, other.Layout) == (map.Controller, map.Category, map.Layout));
        all.Add(map);
        ApplyLayouts();
    }

    /// <summary>Only maps of the layouts that the player chose count.</summary>
    public void ApplyLayouts()
    {
        foreach (var map in all)
            map.IsEnabled = map.Layout == layouts.GetValueOrDefault(map.Controller.Kind);
    }
}
