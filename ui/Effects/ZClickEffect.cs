/*
 * Moves a particle effect to the place of a press and starts it again. While enabled it listens to
 * ClickDown and ClickUp of ZWorld; Press does the work, and clicked_ makes one press play only
 * once. IsControl asks the event system what lies under the pointer.
 */
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>Plays an effect where the player presses the screen, but not on the buttons of fights.</summary>
public sealed class ZClickEffect : VeltBehaviour
{
    const int Topmost = 30100;
    const string Controls = "controllerUI";

    [SerializeField] ParticleSystem? particle_;
    [SerializeField] Transform? root_;
    readonly List<RaycastResult> hits = [];
    ZEventHandler<Vector2>? onDown;
    ZEventHandler? onUp;
    PointerEventData? pointer;
    RectTransform? rect_;
    bool clicked_;

    protected override void Awake()
    {
        rect_ = Transform as RectTransform;
        var effects = new List<EffectRenderer>();
        Scenode.GetComponentsInChildren(false, effects);
        // Added to the order a renderer already has, so they keep their order among themselves: 2
        // and 5 become 30102 and 30105.
        foreach (var effect in effects)
            effect.SortingOrder += Topmost;
    }

    protected override void OnEnable()
    {
        // The handlers are kept in fields, because OnDisable must hand back the same objects that
        // were registered here.
        ZWorld.Instance.RegWorldEvent(EEventLocalType.ClickDown, onDown ??= new(Press));
        ZWorld.Instance.RegWorldEvent(EEventLocalType.ClickUp, onUp ??= new(() => clicked_ = false));
    }

    protected override void OnDisable()
    {
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.ClickDown, onDown!);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.ClickUp, onUp!);
    }

    /// <summary>Told in every frame while the button is held.</summary>
    void Press(Vector2 screen)
    {
        // A hidden pointer presses nothing.
        if (clicked_ || ZMouseManager.Instance.IsMouseLock || ZUiRoot.Instance?.UICam is not { } camera || !camera || rect_ is not { } rect || IsControl(screen))
            return;
        // Set only when all checks have passed, so a press that begins on a control and slides off
        // it still plays once.
        clicked_ = true;
        RectUtility.ScreenToLocal(rect, screen, camera, out var place);
        root_?.LocalPosition = new(place.X, place.Y, 0);
        particle_?.Stop();
        particle_?.Play();
    }

    bool IsControl(Vector2 screen)
    {
        if (EventSystem.Current is not { } events)
            return false;
        pointer ??= new(events);
        pointer.Position = screen;
        hits.Clear();
        events.RaycastAll(pointer, hits);
        // Only the first hit counts; a control further down the list does not hold the effect
        // back.
        return hits.Count > 0 && hits[0].Scenode?.Tag == Controls;
    }
}
