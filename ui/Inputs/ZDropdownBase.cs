/*
 * Joins an engine dropdown to script listeners and controls how its open list is sorted. Awake
 * calls Init and OnDestroy calls UnInit, which derived classes fill in. Value changes pass from
 * the engine's event through onValueChangedEvent_ to scripts, while clicks are passed on directly
 * by OnPointerClick. Show and CreateBlocker share blocker_, so that list and blocker can be
 * ordered together.
 */
using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>One of several texts, chosen from a list, for scripts.</summary>
public abstract class ZDropdownBase<TText> : DropdownBase<TText>, IWidget where TText : Graphic, ITextView
{
    private protected const string ListName = "Dropdown List";

    /// <summary>In front of everything, or above the canvas that the dropdown lies on.</summary>
    [SerializeField] ZSdftDropdown.ZCanvasOrderLayerType layerType_ = ZSdftDropdown.ZCanvasOrderLayerType.Absolute;
    [SerializeField] int relativeNum_ = 1;

    Scenode? blocker_;
    ZVeltEventInt? onValueChangedEvent_;
    ZVeltEvent? onClickEvent_;

    public abstract string DefaultName { get; }
    public abstract string ShortName { get; }

    public ZVeltEvent OnClickEvent => onClickEvent_ ??= new();

    public abstract void Init();
    public abstract void UnInit();
    public abstract void ClearAll();

    /// <param name="func">Gets the number of the chosen option.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true)
    {
        // Connects to the engine's event only when the script event is new, so further listeners
        // do not make one change arrive twice.
        if (onValueChangedEvent_ == null)
            OnValueChanged.AddListener((onValueChangedEvent_ = new()).VeltAction);
        onValueChangedEvent_.AddListener(func, clear);
    }

    public virtual void RemoveAllListeners()
    {
        onValueChangedEvent_?.RemoveAllListeners();
        // Dropped because the next line also cuts its connection to the engine's event. If it were
        // kept, AddListener would take it for connected and scripts would hear nothing.
        onValueChangedEvent_ = null;
        OnValueChanged.RemoveAllListeners();
        onClickEvent_?.RemoveAllListeners();
    }

    public virtual void AddOptions(string[]? options)
    {
        if (options is not { Length: > 0 })
            return;
        foreach (var option in options)
            Options.Add(new OptionData { Text = option });
        ShowCaption();
    }

    public override void OnPointerClick(PointerEventData d)
    {
        base.OnPointerClick(d);
        onClickEvent_?.Invoke();
    }

    public override void Show()
    {
        base.Show();
        if (layerType_ != ZSdftDropdown.ZCanvasOrderLayerType.Relative || Transform.Find(ListName)?.GetComponent<Canvas>() is not { } list || GetComponentInParent<Canvas>() is not { } below)
            return;
        // With the canvas below at 300 and relativeNum_ 2, the list gets 302 and the blocker 301:
        // the list stays above its blocker.
        list.SortingOrder = below.SortingOrder + relativeNum_;
        if (blocker_)
            blocker_!.GetComponent<Canvas>()!.SortingOrder = list.SortingOrder - 1;
    }

    /// <summary>
    /// Remembered so that Show can give it an order once that of the list is known.
    /// </summary>
    protected override Scenode CreateBlocker(Canvas root) => blocker_ = base.CreateBlocker(root);

    protected override void Awake()
    {
        base.Awake();
        Init();
    }

    protected override void OnDestroy() => UnInit();
}
