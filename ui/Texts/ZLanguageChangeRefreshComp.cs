using Orvex.Utility.Localization;

namespace Orvex.ZUi;

/// <summary>Lets texts follow the player's language that nobody else looks after.</summary>
public sealed class ZLanguageChangeRefreshComp : VeltBehaviour
{
    public List<ZSdftText?> ZSdftTexts = [];

    protected override void Awake() => LocalizationMgr.Instance.LanguageChanged += Refresh;

    protected override void OnDestroy() => LocalizationMgr.Instance.LanguageChanged -= Refresh;

    void Refresh()
    {
        foreach (var text in ZSdftTexts)
            if (text)
                text!.RefreshText();
    }
}
