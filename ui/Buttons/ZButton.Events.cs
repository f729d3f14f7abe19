using Orvex.ZGame;

namespace Orvex.ZUi;

// An event exists from the first time that somebody asks for it.
partial class ZButton
{
    ZVeltEvent? onClickEvent_, onLongPressEvent_, onLongHoldOnceEvent_, onPointEnterEvent_, onPointExitEvent_;
    ZVeltEvent? onClickAudioEvent_, onPointEnterAudioEvent_;
    ZVeltEvent<float>? onLongPressUpdateEvent_;
    ZUiPointEvent? onPointUpEvent_, onPointDownEvent_;

    public ZVeltEvent OnClickEvent => onClickEvent_ ??= new();

    /// <summary>Once for each long press, or again and again where the button repeats.</summary>
    public ZVeltEvent OnLongPressEvent => onLongPressEvent_ ??= new();

    /// <summary>In every frame of a long press.</summary>
    public ZVeltEvent<float> OnLongPressUpdateEvent => onLongPressUpdateEvent_ ??= new();

    public ZVeltEvent OnLongHoldOnceEvent => onLongHoldOnceEvent_ ??= new();
    public ZUiPointEvent OnPointUpEvent => onPointUpEvent_ ??= new();
    public ZUiPointEvent OnPointDownEvent => onPointDownEvent_ ??= new();
    public ZVeltEvent OnPointEnterEvent => onPointEnterEvent_ ??= new();
    public ZVeltEvent OnPointExitEvent => onPointExitEvent_ ??= new();

    /// <summary>For sounds, which stay when scripts change what a click does.</summary>
    public ZVeltEvent OnClickAudioEvent => onClickAudioEvent_ ??= new();
    /// <inheritdoc cref="OnClickAudioEvent"/>
    public ZVeltEvent OnPointEnterAudioEvent => onPointEnterAudioEvent_ ??= new();

    public void RemoveAllListeners()
    {
        foreach (var e in (ReadOnlySpan<ZVeltEventBase?>)
            [onClickEvent_, onLongPressEvent_, onLongPressUpdateEvent_, onLongHoldOnceEvent_, onPointUpEvent_, onPointDownEvent_, onPointEnterEvent_, onPointExitEvent_])
            e?.RemoveAllListeners();
        OnNodeStateChange = null;
        OnNodeStateIntChange = null;
    }

    public void RemoveAudioListeners()
    {
        onClickAudioEvent_?.RemoveAllListeners();
        onPointEnterAudioEvent_?.RemoveAllListeners();
    }
}
