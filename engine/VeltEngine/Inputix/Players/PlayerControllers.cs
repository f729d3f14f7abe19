/*
 * Keeps the controllers a player holds in one list, in the order they were added. Add, Remove and
 * both setters go through Set, which adds a controller only if the list lacks it, so a repeated
 * Add or Remove changes nothing.
 */
namespace Inputix;

/// <summary>What a player holds. Several may hold the same.</summary>
public sealed class PlayerControllers
{
    readonly List<Controller> all = [];

    /// <summary>
    /// The live list, not a copy: changing what is held while looping over it makes the loop throw.
    /// </summary>
    public IReadOnlyList<Controller> All => all;
    public IEnumerable<Joystick> Joysticks => all.OfType<Joystick>();
    public bool HasKeyboard { get => all.Contains(InputixDevices.Keyboard); set => Set(InputixDevices.Keyboard, value); }
    public bool HasMouse { get => all.Contains(InputixDevices.Mouse); set => Set(InputixDevices.Mouse, value); }

    public bool Contains(ControllerKind kind, int id) => all.Exists(controller => controller.Kind == kind && controller.Id == id);
    public void Add(Controller controller) => Set(controller, true);
    public void Remove(Controller controller) => Set(controller, false);
    public void Clear(ControllerKind kind) => all.RemoveAll(controller => controller.Kind == kind);

    void Set(Controller controller, bool isHeld)
    {
        if (!isHeld)
            all.Remove(controller);
        else if (!all.Contains(controller))
            all.Add(controller);
    }
}
