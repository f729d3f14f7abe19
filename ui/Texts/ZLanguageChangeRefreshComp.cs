using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>Lets texts follow the player's language that nobody else looks after.</summary>
public sealed class ZLanguageChangeRefreshComp : VeltBehaviour
{
    public List<ZSdftText?> ZSdftTexts = [];

    ZEventHandler? onLanguageChange_;

    protected override void Awake() => ZWorld.Instance.RegWorldEvent(EEventLocalType.LanguageChange, onLanguageChange_ = new(Refresh));

    protected override void OnDestroy()
    {
        if (ZWorld.IsCreated)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.LanguageChange, onLanguageChange_!);
    }

    void Refresh()
    {
        foreach (var text in ZSdftTexts)
            if (text)
                text!.RefreshText();
    }
}
