namespace Inputix;

/// <summary>Who plays, and what there is to be mapped. Players with maps of their own are not what the game itself needs.</summary>
[Serializable]
public sealed class Mapping
{
    /// <summary>Their numbers are their places.</summary>
    public string[] Players = ["Player0"];

    public MapCategory[] Categories = [];
    public MapLayout[] Layouts = [];

    /// <summary>A gamepad that belongs to nobody goes to the player with the fewest.</summary>
    public bool AutoAssignsJoysticks = true;

    /// <summary>What holds for controllers of a kind until a player changes it.</summary>
    [NonSerialized] public List<ControllerMap> Defaults = [];

    public ControllerMap? GetDefaultMap(ControllerIdentifier controller, int category, int layout) =>
        Defaults.Find(map => map.Controller.Kind == controller.Kind && map.Category == category && map.Layout == layout);
}
