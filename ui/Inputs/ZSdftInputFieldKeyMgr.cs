using Orvex.ZInput;

namespace Orvex.ZUi;

/// <summary>Keeps the keys from the character while somebody types.</summary>
public sealed class ZSdftInputFieldKeyMgr : ZSingleton<ZSdftInputFieldKeyMgr>, ILifecycle
{
    readonly HashSet<ZSdftInputField> zSdftInputFields = [];

    public void Init() { }

    public void UnInit() { }

    public void AddZSdftInputField(ZSdftInputField field)
    {
        if (zSdftInputFields.Add(field))
            UpdateInputMode();
    }

    public void RemoveZSdftInputField(ZSdftInputField field)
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
