/*
 * Decides what the plate of each kind of entity shows. Refresh picks one show method by entity
 * type; it reads attributes, table rows and HUD settings, then hands Show a title type, a flag and
 * the content. The rows in monsterCfg_ and npcCfg_ must have been read by readRows before, and a
 * missing one means less or nothing is shown. House items go another way: their state and time are
 * worked out here and given to HudHouseItemRender under compId_.
 */
using Halvor;
using Orvex.Hud;
using Orvex.Module;
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZGame.Home;
using Zproto;

namespace Orvex.ZGame;

// What the plate of each kind tells.
partial class HudComp
{
    /// <summary>Among the character's states: the player's own name shows.</summary>
    const ulong Named = 2;

    void showChar()
    {
        // The settings hold separate switches for the player's own character and for others, so
        // the group is chosen first and used for both name and title.
        var group = Model.IsPlayer ? EHudSettingEntityType.EPlayer : EHudSettingEntityType.EChar;
        // The own name must also pass IsOwnNameShown. The title has no such second condition, so
        // it can stand without a name.
        bool isNamed = HudMgr.Instance.GetHudSettingsShow(group, EHudSettingFuncType.EName) && (!Model.IsPlayer || IsOwnNameShown), isTitled = HudMgr.Instance.GetHudSettingsShow(group, EHudSettingFuncType.ETitle);
        Show(EHudTitleType.EPlayerName, isNamed, NameOfChar());
        var star = SeasonRankTableBase.Rows.TryGetValue((int)Model.GetAttr<uint>(EAttrType.AttrShowRankStar), out var rank, false) ? rank.HudIcon : "";
        Show(EHudTitleType.ECharRankStar, isNamed && !string.IsNullOrEmpty(star), star);
        Show(EHudTitleType.ECharNewbie, isNamed && Model.GetAttr<bool>(EAttrType.AttrIsNewbie));
        // Rank 0 means no place. The number is turned into text even when the flag is false, so
        // the content alone doesn't tell whether the sign is shown.
        Show(EHudTitleType.EMultiParkourRank, isNamed && !Model.IsPlayer && Model.GetAttr<int>(EAttrType.AttrRankId) is var place and not 0, Model.GetAttr<int>(EAttrType.AttrRankId).ToString());
        var title = ProfileImageTableBase.Rows.TryGetValue(Model.GetAttr<int>(EAttrType.AttrPersonalTitle), out var row, false) ? row.Name : "";
        Show(EHudTitleType.ECharTitle, isTitled && !string.IsNullOrEmpty(title), title);
        Show(EHudTitleType.ERevive, isShowRevive());
        Show(EHudTitleType.ETeamBlood, !Model.IsPlayer && isShowTeamBlood());
        // This does its own Show, so a full refresh and the event for a changed count end in the
        // same code.
        OnMagneticUseCnt();
    }

    /// <summary>
    /// Tests one bit: a CharState of 3 has it (3 &amp; 2 = 2), one of 5 doesn't (5 &amp; 2 = 0).
    /// Missing character data makes the comparison with null false, so the name is hidden.
    /// </summary>
    bool IsOwnNameShown => (Model.Host!.PureComponents.Get<CharDataComponent>().Data?.CharBase?.CharState & Named) > 0;

    /// <summary>Friends go by what the player calls them.</summary>
    string NameOfChar()
    {
        // For a robot the table's name wins even over a friend remark. Without a row, or with an
        // empty name in it, the robot is named like anybody else.
        if (Model.Host is CharEnt { IsRobot: true } && BotAITableBase.Rows.TryGetValue(Model.GetAttr<int>(EAttrType.AttrId), out var row) && !string.IsNullOrEmpty(row.Name))
            return row.Name;
        // An empty remark counts as none, and a missing name becomes "", so the result of this
        // line isn't null.
        return Model.GetAttr<string>(EAttrLocalType.EFriendRemark) is { Length: > 0 } remark ? remark : Model.GetAttr<string>(EAttrType.AttrName) ?? "";
    }

    void showMonster()
    {
        // A boss gets no name, level or star from here. LateUpdate still calls updateMonster for
        // it.
        if (Model.IsBoss)
            return;
        // Both are false without a monster row, which is what allows monsterCfg_! below. With a
        // HudShowParam of [1], every type falls back to entry 0 and is shown; with [1, 0], type 1
        // is hidden, while type 2 lies past the end and takes entry 0 again.
        bool hasName = IsInRow(MonsterHudShowType.Name), hasLevel = IsInRow(MonsterHudShowType.Level);
        // A monster with a fake level shows the player's own level instead. If the entity to be
        // asked is missing, the level is 0.
        var level = (Model.GetAttr<bool>(EAttrLocalType.MonsterLevelIsFake) ? ZEntityMgr.Instance.PlayerEnt : Model.Host)?.GetAttr<int>(EAttrType.AttrLevel) ?? 0;
        var name = hasName && hasLevel ? string.Format(StringPoolManager.Lang("Level_Name_Param"), level, monsterCfg_!.Name)
            : hasName ? monsterCfg_!.Name : hasLevel ? string.Format(StringPoolManager.Lang("Level_Param"), level) : "";
        // With neither name nor level wanted the text is "", and that alone hides the line.
        Show(NameType, name != "", name);
        var icon = SeasonRankTableBase.Rows.TryGetValue(Model.GetAttr<int>(EAttrLocalType.MonsterRank), out var rank, false) ? rank.IconMonster : "";
        Show(EHudTitleType.EMonsterRankStar, !string.IsNullOrEmpty(icon), icon);
        updateMonster();
    }

    /// <summary>A row may have one number for all, or one for each.</summary>
    bool IsInRow(MonsterHudShowType type) =>
        monsterCfg_?.HudShowParam is { Length: > 0 } shown && shown[(int)type < shown.Length ? (int)type : 0] == 1;

    void showNpc()
    {
        // Without a row nothing is passed to Show, so what was set before stays as it is.
        if (npcCfg_ is not { } row)
            return;
        // Who has a task shows that, not what else can be had.
        var questIcon = QuestMgr.Instance.GetNpcQuestIconByNpcId(row.Id);
        // A ShowName of 1 hides the name and title and both flags below as well, since all of them
        // test hasName.
        bool isNear = HudUtility.CheckHudCanDisplay(Model, EHudDisplaySource.ENpcDistance), hasName = row.ShowName != 1;
        var isNamed = hasName && isNear && HudMgr.Instance.GetHudSettingsShow(EHudSettingEntityType.ENpc, EHudSettingFuncType.EName);
        Show(EHudTitleType.ENPCName, isNamed && !string.IsNullOrEmpty(row.Name), row.Name);
        Show(EHudTitleType.ENPCTitle, isNamed && !string.IsNullOrEmpty(row.Title), row.Title);
        // Near the NPC the quest icon is shown whatever the quest goal check says; farther off it
        // is shown only while that check fails.
        Show(EHudTitleType.ENPCQuestFlag, hasName && questIcon != "" && (isNear || !HudUtility.CheckHudCanDisplay(Model, EHudDisplaySource.EQuestGoal)), questIcon);
        // Needs an empty quest icon, where the line above needs one that isn't, so the two flags
        // are never shown together. It doesn't ask for nearness.
        Show(EHudTitleType.ENPCFuncFlag, hasName && questIcon == "" && !string.IsNullOrEmpty(row.MapIcon) && HudMgr.Instance.GetHudSettingsShow(EHudSettingEntityType.ENpc, EHudSettingFuncType.EFunc), row.MapIcon);
    }

    void showCollection()
    {
        if (!CollectionTableBase.Rows.TryGetValue(Model.GetAttr<int>(EAttrType.AttrId), out var row))
            return;
        Show(EHudTitleType.ESceneObjectName, row.ShowHudName && !string.IsNullOrEmpty(row.CollectionName), row.CollectionName);
        // Both are needed: an object in hate whose maximum health is 0 gets no bar.
        Show(EHudTitleType.ESceneObjectBlood, HudUtility.CheckHudCanDisplay(Model, EHudDisplaySource.EInHate) && Model.GetAttr<long>(EAttrType.AttrMaxHp) > 0);
        Show(EHudTitleType.ECollectIcon, !string.IsNullOrEmpty(row.HudIcon) && HudUtility.CheckHudCanDisplay(Model, EHudDisplaySource.ECollectIcon), row.HudIcon);
    }

    /// <summary>
    /// An object without a row counts as one without a bar, so the bar is passed as hidden, not
    /// left as it was.
    /// </summary>
    void showSceneObject() =>
        Show(EHudTitleType.EPassivityMonsterBlood, SceneObjectTableBase.Rows.TryGetValue(Model.GetAttr<int>(EAttrType.AttrId), out var row, false) && row.IsShowHp);

    void showHouseItem()
    {
        // State None takes the item away; any other adds it, if the layout has a place for it.
        var (state, value, maxValue) = getHouseData();
        if (state == EFarmlandHudState.EFarmlandHudStateNone)
            HudHouseItemRender.Instance.ReleaseHouseItem(compId_);
        else if (hudShowInfosDic_.TryGetValue(EHudTitleType.EHouseItem, out var info))
            HudHouseItemRender.Instance.AddHouseItem(compId_, info.Groups, getHudPosFunc_, state, value, maxValue);
        // Done in both cases, since a released item changes the layout too.
        HudLayoutCacheMgr.Instance.SetDirty(compId_);
    }

    /// <summary>How far a field is; other furniture has nothing to tell. Value is the seconds that have passed of the state's time.</summary>
    (EFarmlandHudState State, float Value, float MaxValue) getHouseData()
    {
        if (Model.Host is not HouseItemEnt field || field.GetStructureType() != EEnumStructureType.EnumStructureTypeFarmland || field.GetStructure() is not { } structure)
            return (EFarmlandHudState.EFarmlandHudStateNone, 0, 0);
        var (state, sown) = (field.GetFarmlandState(), structure.FarmlandInfo);
        // The result isn't tested: a plant without a row reaches Until as a null length, which
        // gives 0 of 0.
        HomePlantRuleTableBase.Rows.TryGetValue(field.GetPlantType(), out var plant, false);
        // Only growing and pollination run against a clock, and a ripe field counts as full, 1 of
        // 1. Other states are cast by number, so for those the two enums must agree in their
        // values.
        return state switch
        {
            EFarmlandState.EFarmlandStateGrow => Until(field.GetFarmlandNeedWater() ? EFarmlandHudState.EFarmlandHudStateNeedWater : EFarmlandHudState.EFarmlandHudStateGrow, plant?.GrowUpTime, sown?.GrowEndTime),
            EFarmlandState.EFarmlandStatePollen => Until(EFarmlandHudState.EFarmlandHudStatePollen, plant?.PollinationTime, sown?.PollinateEndTime),
            EFarmlandState.EFarmlandStateHarvest => (EFarmlandHudState.EFarmlandHudStateHarvest, 1, 1),
            _ => ((EFarmlandHudState)state, 0, 0),
        };

        // The start isn't stored, so the time passed is now - (end - length). With a length of
        // 600, an end at 10000 and now at 9700, that is 9700 + 600 - 10000 = 300 of 600. Server
        // time is divided by 1000 to match the unit of the other two. Without an end, or with a
        // length that is missing or 0, the state comes with 0 of 0.
        static (EFarmlandHudState, float, float) Until(EFarmlandHudState state, int? length, long? end) => length is > 0 and var whole && end is { } date
            ? (state, ZServerTime.Instance.GetServerTime() / 1000 + whole - ZTimeUtils.ConvertToUnixTimestamp(date), whole) : (state, 0, 0);
    }
}
