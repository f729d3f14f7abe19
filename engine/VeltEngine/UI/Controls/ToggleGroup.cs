using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Toggles of which one is on, or none where that is allowed.</summary>
public class ToggleGroup : UIBehaviour
{
    readonly List<Toggle> toggles = [];
    [SerializeField] bool allowSwitchOff_;

    /// <summary>A click may switch the last one off.</summary>
    public bool AllowSwitchOff { get => allowSwitchOff_; set => allowSwitchOff_ = value; }

    internal void Add(Toggle toggle)
    {
        toggles.Add(toggle);
        if (toggle.IsOn)
            SwitchOthersOff(toggle, notify: true);
    }

    internal void Remove(Toggle toggle) => toggles.Remove(toggle);

    internal bool MayGoOff(Toggle toggle) => allowSwitchOff_ || !IsActive() || toggles.Exists(other => other != toggle && other.IsOn);

    /// <summary>Those going off tell it before the one that goes on does.</summary>
    internal void SwitchOthersOff(Toggle toggle, bool notify)
    {
        if (!IsActive())
            return;
        for (var i = toggles.Count - 1; i >= 0; i--)
            if (i < toggles.Count && toggles[i] != toggle && toggles[i].IsOn)
                toggles[i].GoOff(notify);
    }

    protected override void Start()
    {
        if (!allowSwitchOff_ && toggles.Count > 0 && !toggles.Exists(toggle => toggle.IsOn))
            toggles[0].IsOn = true;
    }
}
