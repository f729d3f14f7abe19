using Orvex.ZGame;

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
    }
}
