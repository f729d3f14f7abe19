using Orvex.ZGame;
using VeltEngine.Lua;

namespace Orvex.ZUi;

// An event exists from the first time that somebody asks for it.
partial class ZToggle
{
    ZVeltEvent<bool>? onValueChangedEvent_;
    ZUiPointEvent? onPointClickEvent_, onPointClickAudioEvent_;
    ZVeltEvent? onPointEnterEvent_, onPointEnterAudioEvent_;

    public ZUiPointEvent OnPointClickEvent => onPointClickEvent_ ??= new();
    public ZVeltEvent OnPointEnterEvent => onPointEnterEvent_ ??= new();

    /// <inheritdoc cref="ZButton.OnClickAudioEvent"/>
    public ZUiPointEvent OnPointClickAudioEvent => onPointClickAudioEvent_ ??= new();
    /// <inheritdoc cref="ZButton.OnClickAudioEvent"/>
    public ZVeltEvent OnPointEnterAudioEvent => onPointEnterAudioEvent_ ??= new();

    /// <param name="func">Gets whether the toggle is on.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true)
    {
        if (onValueChangedEvent_ == null)
            OnValueChanged.AddListener((onValueChangedEvent_ = new()).VeltAction);
        onValueChangedEvent_.AddListener(func, clear);
    }

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddClickListener(LuaFunction? func, bool clear = true) => OnPointClickEvent.AddListener(func, clear);

    public void RemoveAllListeners()
    {
        onValueChangedEvent_?.RemoveAllListeners();
        onPointEnterEvent_?.RemoveAllListeners();
        onPointClickEvent_?.RemoveAllListeners();
    }

    public void RemoveAudioListeners()
    {
        onPointClickAudioEvent_?.RemoveAllListeners();
        onPointEnterAudioEvent_?.RemoveAllListeners();
    }
}
