/*
 * Turns the events gathered by Input into the state of gamepads, and holds the players, the
 * mapping and the store that go with them. InputixManager calls Start and Stop; between them,
 * BeginFrame has to run once a frame. It clears old edges, applies the events in order, lets each
 * player tell its delegates, and raises Updated last, so that listeners such as PlayerMouse see
 * finished state. Values of actions are not stored here: the ValueOf methods add them up from the
 * elements whenever somebody asks. Gamepads come and go through Add and Remove, which keep players
 * and store in step.
 */
using VeltEngine;

namespace Inputix;

/// <summary>Keyboard, mouse and gamepads in one shape. Their state is that of <see cref="Input"/>, for a whole frame.</summary>
public static class InputixDevices
{
    const float SmallestStick = 0.25f, SmallestMouseWay = 2;

    static readonly List<Joystick> joysticks = [];
    static ActionElement[] actions = [];
    static UserDataStore? store;

    /// <summary>Runs once in each frame, after the devices have their new state.</summary>
    internal static event Action? Updated;

    public static bool IsReady { get; private set; }
    public static Keyboard Keyboard { get; } = new();
    public static Mouse Mouse { get; } = new();
    public static IReadOnlyList<Joystick> Joysticks => joysticks;

    /// <summary>Whose input came last; trembling counts for nothing. Null before the first.</summary>
    public static Controller? LastActive { get; private set; }

    public static IReadOnlyList<Player> Players { get; private set; } = [];
    public static Mapping Mapping { get; private set; } = new();

    /// <summary>The numbers of all actions of gamepads.</summary>
    public static IReadOnlyList<int> Actions { get; private set; } = [];

    /// <summary>
    /// A player's id is its index in the list, so the range check is enough; before Start and after
    /// Stop the answer is null.
    /// </summary>
    public static Player? GetPlayer(int id) => id >= 0 && id < Players.Count ? Players[id] : null;

    public static Controller? Find(ControllerKind kind, int id) => kind switch
    {
        ControllerKind.Keyboard => Keyboard,
        ControllerKind.Mouse => Mouse,
        ControllerKind.Joystick => Find(id),
        _ => null,
    };

    /// <summary>Gives each gamepad that belongs to nobody to the player with the fewest.</summary>
    public static void AutoAssignJoysticks()
    {
        // The counts are taken anew for each gamepad, so two free ones spread over two
        // empty-handed players. On a tie the earlier player wins, and without players MinBy gives
        // null and the gamepad stays free.
        foreach (var joystick in joysticks)
            if (!Players.Any(player => player.Controllers.All.Contains(joystick)))
                Players.MinBy(player => player.Controllers.Joysticks.Count())?.Controllers.Add(joystick);
    }

    public static bool AnyButton()
    {
        foreach (var joystick in joysticks)
            if (joystick.AnyButton())
                return true;
        // Gamepads are asked first; Mouse answers false while a finger touches the screen.
        return Keyboard.AnyButton() || Mouse.AnyButton();
    }

    internal static void Start(ActionElement[] actionElements, Mapping mapping, UserDataStore? dataStore)
    {
        (actions, Mapping, store) = (actionElements, mapping, dataStore);
        // Several elements may feed one action, for example both directions of a cross, so each
        // number is kept once.
        Actions = [.. actions.Select(element => element.Action).Distinct()];
        // Only the first player gets keyboard and mouse, in the lines below; gamepads are handed
        // out as they are added.
        Players = [.. mapping.Players.Select((name, i) => new Player(i, name))];
        if (Players.Count > 0)
            Players[0].Controllers.HasKeyboard = Players[0].Controllers.HasMouse = true;
        Gamepads.Open();
        IsReady = true;
    }

    internal static void Stop()
    {
        Gamepads.Close();
        IsReady = false;
        // Whoever still holds a Joystick sees it disconnected and at rest. The store is not told
        // here, unlike in Remove.
        foreach (var joystick in joysticks)
            joystick.Disconnect();
        joysticks.Clear();
        Players = [];
        store = null;
        LastActive = null;
    }

    internal static void BeginFrame()
    {
        if (!IsReady)
            return;
        // Edges must be cleared before the events are applied, or those of the last frame would be
        // seen again and those of this one lost.
        foreach (var joystick in joysticks)
            joystick.Gamepad.BeginFrame();
        for (var i = 0; i < Input.Events.Count; i++)
            Apply(Input.Events[i]);
        // Squared lengths are compared: a way of 2 pixels gives 4 and is ignored, one of 3 gives 9
        // and counts.
        if (Input.MouseDelta.SquaredLength > SmallestMouseWay * SmallestMouseWay)
            LastActive = Mouse;
        for (var i = 0; i < Players.Count; i++)
            Players[i].Update();
        Updated?.Invoke();
    }

    /// <summary>The sum of what all gamepads say to an action.</summary>
    internal static float ValueOf(int action)
    {
        var sum = 0f;
        foreach (var joystick in joysticks)
            sum += ValueOf(joystick, action);
        return sum;
    }

    internal static float ValueOf(Joystick joystick, int action)
    {
        // The sum isn't clamped, and opposite sources cancel out: a held button of 1 and a held
        // negative one of -1 give 0.
        var sum = 0f;
        foreach (var source in actions)
            if (source.Action == action)
                sum += ValueOf(joystick, source.Element, source.Negative);
        return sum;
    }

    /// <summary>
    /// A trigger is an AxisElement and gives its analogue value, while a button gives 1 or -1 only
    /// while held. Elements that don't exist, such as 23, give 0.
    /// </summary>
    internal static float ValueOf(Joystick joystick, int element, bool isNegative) => joystick.Gamepad.GetElement(element) switch
    {
        AxisElement axis => isNegative ? -axis.Value : axis.Value,
        ButtonElement { Value: true } => isNegative ? -1 : 1,
        _ => 0,
    };

    static void Apply(in InputEvent e)
    {
        switch (e.Kind)
        {
            case InputKind.KeyDown: LastActive = Keyboard; break;
            case InputKind.MouseDown or InputKind.Wheel: LastActive = Mouse; break;
            // A gamepad that is already listed is not added twice, so a repeated event changes
            // nothing.
            case InputKind.PadAdded when Find(e.Device) == null: Add(new(Gamepads.Identify(e.Device, e.Text ?? ""))); break;
            case InputKind.PadRemoved when Find(e.Device) is { } gone: Remove(gone); break;
            case InputKind.PadButton when Find(e.Device) is { } joystick:
                joystick.Gamepad.Press(e.Code, e.X > 0);
                if (e.X > 0)
                    LastActive = joystick;
                break;
            case InputKind.PadAxis when Find(e.Device) is { } joystick:
                joystick.Move(e.Code, e.X);
                // The raw value is compared, not the calibrated one. With the usual dead zone of
                // 0.15, a value of 0.2 moves the axis but doesn't yet make the gamepad the last
                // active one.
                if (MathF.Abs(e.X) > SmallestStick)
                    LastActive = joystick;
                break;
            case InputKind.FocusLost:
                // Without this, a button let go while the window is out of focus could stay held.
                foreach (var joystick in joysticks)
                    joystick.Gamepad.Rest();
                break;
        }
    }

    internal static void Add(Joystick added)
    {
        joysticks.Add(added);
        // Assignment comes before the store is told, so the store can already find the owner of
        // the new gamepad.
        if (Mapping.AutoAssignsJoysticks)
            AutoAssignJoysticks();
        store?.OnControllerConnected(added.Identifier);
    }

    internal static void Remove(Joystick gone)
    {
        // The order matters: the store hears of it first, while the gamepad still has its state
        // and its players, and again once nobody holds it.
        store?.OnControllerPreDisconnect(gone.Identifier);
        gone.Disconnect();
        joysticks.Remove(gone);
        foreach (var player in Players)
            player.Controllers.Remove(gone);
        store?.OnControllerDisconnected(gone.Identifier);
    }

    static Joystick? Find(int id)
    {
        foreach (var joystick in joysticks)
            if (joystick.Id == id)
                return joystick;
        return null;
    }
}
