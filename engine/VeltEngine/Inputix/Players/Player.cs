/*
 * Adds up what a player's gamepads say to each action and tells delegates when a value changes.
 * InputixDevices calls Update once a frame after applying the events; Update compares each value
 * with the remembered one and passes changes to Tell. ValueOf can also be asked directly at any
 * time, without touching what is remembered.
 */
namespace Inputix;

/// <summary>Somebody who plays, and hears of the actions of his gamepads.</summary>
public sealed class Player(int id, string name)
{
    const float Pressed = 0.5f;

    readonly List<(Action<ActionEvent> Callback, ActionEventKind Type, int Action)> delegates = [];
    /// <summary>
    /// The value of each action at the last Update that had listeners; an action not seen yet
    /// counts as 0.
    /// </summary>
    readonly Dictionary<int, float> values = [];

    public int Id => id;
    public string Name => name;
    public PlayerControllers Controllers { get; } = new();
    public PlayerMaps Maps { get; } = new();
    public IReadOnlyList<InputBehavior> Behaviors { get; } = [new(0)];

    /// <param name="action">-1 for all of them</param>
    public void AddDelegate(Action<ActionEvent> callback, UpdateLoop loop, ActionEventKind type, int action = -1, object[]? args = null) => delegates.Add((callback, type, action));

    /// <summary>
    /// Takes away one entry with the same callback, type and action, so one that was added twice
    /// must be removed twice.
    /// </summary>
    public void RemoveDelegate(Action<ActionEvent> callback, UpdateLoop loop, ActionEventKind type, int action = -1) => delegates.Remove((callback, type, action));

    public float ValueOf(int action)
    {
        var sum = 0f;
        foreach (var joystick in Controllers.Joysticks)
        {
            var isMapped = false;
            foreach (var map in Maps.All)
                if (map.Controller == joystick.Identifier)
                {
                    // Set even when the map is disabled: a gamepad with any map of its own no
                    // longer falls back to the shared action elements, so disabling its maps
                    // silences it.
                    isMapped = true;
                    foreach (var element in map.Elements)
                        if (map.IsEnabled && element.Action == action)
                            sum += InputixDevices.ValueOf(joystick, element.Element, element.IsNegative);
                }
            if (!isMapped)
                sum += InputixDevices.ValueOf(joystick, action);
        }
        return sum * Behaviors[0].Sensitivity;
    }

    /// <summary>Once a frame. Whoever is told may add and remove others.</summary>
    internal void Update()
    {
        if (delegates.Count == 0)
            return;
        foreach (var action in InputixDevices.Actions)
        {
            var (value, before) = (ValueOf(action), values.GetValueOrDefault(action));
            values[action] = value;
            if (value == before)
                continue;
            Tell(action, ActionEventKind.AxisChanged, value);
            // Only crossing the threshold counts: 0.4 to 0.6 is a press, 0.6 to 0.9 only a change
            // of the axis. AxisChanged always comes first.
            if (value > Pressed != before > Pressed)
                Tell(action, value > Pressed ? ActionEventKind.ButtonPressed : ActionEventKind.ButtonReleased, value);
        }
    }

    void Tell(int action, ActionEventKind type, float value)
    {
        // Runs over a copy, since callbacks may change the list; one removed meanwhile is still
        // told this time.
        foreach (var (callback, kind, wanted) in delegates.ToArray())
            if (kind == type && (wanted == -1 || wanted == action))
                callback(new(id, action, type, value));
    }
}
