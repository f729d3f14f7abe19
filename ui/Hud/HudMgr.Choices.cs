/*
 * Turns the player's settings into what the HUD shows: which parts are hidden for the player,
 * other characters and NPCs, how large it is, and how numbers appear. InitPlayerHudSetting reads
 * it all when a character enters. RefreshLoadHudSetting, called with false, publishes OnHudRefresh
 * for the entities of those kinds whose hidden parts have changed, and GetHudSettingsShow answers
 * from the stored bits.
 */
using Orvex.Core;
using Orvex.Utility;
using Orvex.ZGame;
using Tiderun;

namespace Orvex.Hud;

// What the player wants to see.
partial class HudMgr
{
    /// <summary>
    /// A raised bit means a hidden part. A kind without an entry hides nothing.
    /// </summary>
    readonly Dictionary<EHudSettingEntityType, int> hudSettingsHide_ = [];

    void InitPlayerHudSetting()
    {
        // Emptied first, so that a setting without text doesn't keep the choice of the character
        // before.
        hudSettingsHide_.Clear();
        RefreshLoadHudSetting(true);
        var config = HudSetting.Instance.NormalConfig;
        HeadUpDisplayFactor = GameContext.IsPlayInPCMode ? config.PCHudFactor : config.MobileHudFactor;
        SetNumberIsClose(ZSettingUtility.GetSettingValueBool(EnumSettingID.HudNumberClose, out _));
        SetNumberIsSimple(ZSettingUtility.GetSettingValueBool(EnumSettingID.HudNumberSimple, out _));
    }

    public void RefreshLoadHudSetting(bool isInit)
    {
        // All three kinds are read before anything is published, so a listener that asks about
        // another kind gets the new answer too.
        var isPlayerChanged = Read(EHudSettingEntityType.EPlayer, EnumSettingID.PlayerHeadInformation);
        var isCharChanged = Read(EHudSettingEntityType.EChar, EnumSettingID.OtherPlayerHeadInformation);
        var isNpcChanged = Read(EHudSettingEntityType.ENpc, EnumSettingID.NpcPlayerHeadInformation);
        if (isInit)
            return;
        if (isPlayerChanged)
            Refresh(ZEntityMgr.Instance.PlayerEnt);
        if (isCharChanged)
            foreach (var id in ZEntityMgr.Instance.CharIdList)
                Refresh(ZEntityMgr.Instance.GetEntity(ZEntity.CharIdToUuid(id)));
        if (isNpcChanged)
            foreach (var npc in ZEntityMgr.Instance.NpcDict.Values)
                Refresh(npc);
    }

    /// <summary>
    /// True if at least one of the asked bits isn't hidden. With 4 hidden, asking for 4 leaves 0
    /// and gives false, while asking for 6 leaves 2 and gives true.
    /// </summary>
    public bool GetHudSettingsShow(EHudSettingEntityType entityType, EHudSettingFuncType type) =>
        !hudSettingsHide_.TryGetValue(entityType, out var hidden) || ((int)type & ~hidden) != 0;

    public void SetNumberIsClose(bool isClose) => IsHudNumberClose = isClose;

    public void SetNumberIsSimple(bool isSimple) => HudSetting.Instance.ChangeNumberAttrIsSimple(isSimple);

    static void Refresh(ZEntity? entity) => GlobalBroker.GetPublisher<OnHudRefresh>().Publish(new(entity));

    /// <returns>whether something else is hidden now</returns>
    bool Read(EHudSettingEntityType entityType, EnumSettingID setting)
    {
        // Without text the earlier value stays and counts as unchanged.
        if (ZSettingUtility.GetSettingValueString(setting, out _) is not { } text)
            return false;
        var hidden = HiddenIn(text);
        // The first read of a kind counts as a change even if nothing is hidden, because there is
        // no entry to compare with.
        var isSame = hudSettingsHide_.TryGetValue(entityType, out var before) && before == hidden;
        hudSettingsHide_[entityType] = hidden;
        return !isSame;
    }

    /// <summary>Pairs like "1=0,2=1", where 0 hides a part. What can't be read hides nothing.</summary>
    internal static int HiddenIn(string text)
    {
        // The part's number is a bit position: "1=0,2=1,3=0" gives 2 | 8 = 10. A pair without
        // exactly one "=" doesn't fit the pattern and is passed over.
        var hidden = 0;
        foreach (var pair in text.Split(','))
            if (pair.Split('=') is [var part, var value] && int.TryParse(value, out var isShown) && isShown == 0 && int.TryParse(part, out var bit))
                hidden |= 1 << bit;
        return hidden;
    }
}
