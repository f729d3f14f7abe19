using Orvex.ZInput;

namespace Orvex.ZUi;

/// <summary>Keeps the keys from the character while somebody types.</summary>
public sealed class ZSdftInputFieldKeyMgr : ZSingleton<ZSdftInputFieldKeyMgr>, ILifecycle
{
    readonly HashSet<Component> zSdftInputFields = [];

    public void Init() { }

    public void UnInit() { }

    /// <summary>In every frame in which the field has the focus.</summary>
    public void AddInputField(Component field)
    {
        // A change of scene leaves the mode while somebody types.
        if (zSdftInputFields.Add(field) || ZInputMapModeMgr.Instance.InputMode != EInputMode.Default)
            UpdateInputMode();
    }

    public void RemoveInputField(Component field)
    {
        if (zSdftInputFields.Remove(field))
            UpdateInputMode();
    }

    void UpdateInputMode()
    {
        var modes = ZInputMapModeMgr.Instance;
        if (zSdftInputFields.Count > 0)
            modes.EnterInputMode(EInputMode.Default);
        else if (modes.InputMode == EInputMode.Default)
            modes.ExitInputMode();
    }
}
