using Orvex.ZGame;
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>A cell of a <see cref="ZLoopScrollRect"/>. Scripts fill it each time that it gets an index.</summary>
public sealed class ZLoopScrollRectItem : VeltBehaviour, IPointerClickHandler, IPointerDownHandler
{
    public ZLoopScrollRect? ScrollRect;

    /// <summary>Not seen on the last item.</summary>
    [SerializeField] CanvasGroup? lastItemHideNode_;

    int index_ = -1;
    ZVeltEvent? onResetEvent_, onRefreshEvent_, onBeforePlayAnimEvent_, onPlayAnimEvent_;
    ZVeltEventBool? onSelectedEvent_, onSelectedAudioEvent_;
    ZUiPointEvent? onPointClickEvent_;

    /// <summary>-1 outside of a list.</summary>
    public int Index
    {
        get => index_;
        set
        {
            index_ = value;
            OnReset();
            OnRefresh();
            if (ScrollRect?.IsSelected(value) != true)
                return;
            if (CanSelected)
                OnSelected(true);
            else
                ScrollRect.UnSelectIndex(value);
        }
    }

    /// <summary>Clicks on it count.</summary>
    public bool CanSelected { get; set; } = true;

    /// <summary>The cell is about to show another item: whatever the last one left is to go.</summary>
    public ZVeltEvent OnResetEvent => onResetEvent_ ??= new();
    public ZVeltEvent OnRefreshEvent => onRefreshEvent_ ??= new();

    /// <summary>A cell that is used for another item isn't told that it is no longer selected.</summary>
    public ZVeltEventBool OnSelectedEvent => onSelectedEvent_ ??= new();

    /// <summary>For sounds, which stay with the cell from list to list.</summary>
    public ZVeltEventBool OnSelectedAudioEvent => onSelectedAudioEvent_ ??= new();
    public ZVeltEvent OnBeforePlayAnimEvent => onBeforePlayAnimEvent_ ??= new();
    public ZVeltEvent OnPlayAnimEvent => onPlayAnimEvent_ ??= new();
    public ZUiPointEvent OnPointClickEvent => onPointClickEvent_ ??= new();

    public void Init(ZLoopScrollRect scrollRect) => ScrollRect = scrollRect;

    public void UnInit()
    {
        foreach (var e in (ReadOnlySpan<ZVeltEventBase?>)
            [onResetEvent_, onRefreshEvent_, onSelectedEvent_, onBeforePlayAnimEvent_, onPlayAnimEvent_, onPointClickEvent_])
            e?.RemoveAllListeners();
        CanSelected = true;
        index_ = -1;
    }

    public void SetGoName(string name) => Scenode.Name = name;

    public void OnReset() => onResetEvent_?.Invoke();

    public void OnRefresh()
    {
        onRefreshEvent_?.Invoke();
        RefreshLastItemHideNode();
    }

    public void OnSelected(bool isSelected)
    {
        isSelected &= CanSelected;
        if (!isSelected)
            ScrollRect?.UnSelectIndex(index_);
        onSelectedEvent_?.Invoke(isSelected);
        onSelectedAudioEvent_?.Invoke(isSelected);
    }

    public void OnBeforePlayAnim() => onBeforePlayAnimEvent_?.Invoke();

    public void OnPlayAnim() => onPlayAnimEvent_?.Invoke();

    public void OnPositionChange(Vector2 position) { }

    public void RefreshLastItemHideNode()
    {
        if (!ScrollRect || !lastItemHideNode_)
            return;
        var isShown = ScrollRect!.TotalCount != index_ + 1;
        lastItemHideNode_!.Alpha = isShown ? 1 : 0;
        lastItemHideNode_.Interactable = lastItemHideNode_.BlocksRaycasts = isShown;
    }

    public void OnPointerClick(PointerEventData eventData)
    {
        if (!CanSelected)
            return;
        onPointClickEvent_?.Invoke(Scenode, eventData);
        if (ScrollRect)
            ScrollRect!.OnPointerClickItem(Index, false);
    }

    /// <summary>Takes the press, so that the click comes here too.</summary>
    public void OnPointerDown(PointerEventData eventData) { }
}
