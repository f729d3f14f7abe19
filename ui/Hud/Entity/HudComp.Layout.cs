/*
 * Lays out the lines of an entity's plate and fills or empties them. setHudTitle registers the
 * title and reserves a group for each line that the entity's type can have, all hidden at first,
 * in hudShowInfosDic_. Show then compares the wanted state of a line with the stored one and
 * passes a change on to Push or Remove. Laying must come first, because Show ignores a line that
 * has no entry.
 */
using Halvor;
using Halvor.Table;
using Orvex.Hud;
using Zproto;

namespace Orvex.ZGame;

// Which lines a plate has, from the lowest to the highest.
partial class HudComp
{
    EHudTitleType NameType => NameTypeOf(monsterCfg_);

    /// <summary>
    /// Worked out anew at each use. Show acts on it only if it is the type that layMonster laid.
    /// </summary>
    EHudTitleType BloodType => Model.Host?.GetCampWithPlayer() == ECampRelation.Friendly ? EHudTitleType.EFriendBlood : BloodTypeOf(monsterCfg_);

    /// <summary>
    /// Only the first entry counts: 2, 1 gives the passive name and 1, 2 the other. No monster or
    /// an empty list gives EInitiativeMonsterName.
    /// </summary>
    public static EHudTitleType NameTypeOf(MonsterTableBase? monster) =>
        monster is { HatredBuildType: { Length: > 0 } ways } && ways[0] != 1 ? EHudTitleType.EPassivityMonsterName : EHudTitleType.EInitiativeMonsterName;

    /// <summary>
    /// Goes by another test than the name, so the two can differ: with HatredBuildType 1 and an
    /// empty HatredAway the name is EInitiativeMonsterName but the bar EPassivityMonsterBlood.
    /// </summary>
    public static EHudTitleType BloodTypeOf(MonsterTableBase? monster) =>
        monster is { HatredBuildType.Length: > 0 } && !(monster.HatredAway is { Length: > 0 } ways && ways[0] == 1) ? EHudTitleType.EPassivityMonsterBlood
        : EHudTitleType.EInitiativeMonsterBlood;

    void setHudTitle()
    {
        var title = HudTitleRender.Instance.RegisterTitle(compId_, monsterCfg_ is { HudInScreen: true } ? Model.GetAttrGoNormalHeight() : 0, getHudPosFunc_, Model.IsPlayer);
        // The player's own plate gets the default, which never fades.
        title.Fade = Model.EntType == EEntityType.EntMonster ? new(ZGlobalMgr<Global>.Instance.ShowMonsterMinHUD, ZGlobalMgr<Global>.Instance.ShowMonsterMaxHUD)
            : Model.IsPlayer ? default : HudSetting.Instance.NormalConfig.NameFade;
        var column = Layout.AddGroup();
        switch (Model.EntType)
        {
            // Bosses match no case at all and get only the lines laid after the switch.
            case EEntityType.EntMonster when !Model.IsBoss:
                layMonster(column);
                break;
            case EEntityType.EntNpc:
                Lay(column, EHudTitleType.EEntityProgress, EHudTitleType.ENPCTitle, EHudTitleType.ENPCName, EHudTitleType.ENPCFuncFlag, EHudTitleType.ENPCQuestFlag);
                break;
            case EEntityType.EntChar:
                Lay(column.AddGroup(false), EHudTitleType.ETalentTag, EHudTitleType.EEntityProgress, EHudTitleType.ETeamBlood);
                Lay(column.AddGroup(false), EHudTitleType.EPlayerName, EHudTitleType.EMultiParkourRank, EHudTitleType.ECharRankStar, EHudTitleType.ECharNewbie);
                Lay(column, EHudTitleType.ECharTitle, EHudTitleType.ERevive, EHudTitleType.EMagneticNumber);
                break;
            case EEntityType.EntCollection:
                Lay(column, EHudTitleType.ESceneObjectName, EHudTitleType.ESceneObjectBlood, EHudTitleType.ECollectIcon);
                break;
            case EEntityType.EntSceneObject:
                Lay(column, EHudTitleType.EEntityProgress, EHudTitleType.EPassivityMonsterBlood);
                break;
            case EEntityType.EntHouseItem:
                Lay(column, EHudTitleType.EHouseItem);
                break;
        }
        // Laid last and for every type, so emotes and speech stand above all the other lines.
        Lay(column, EHudTitleType.ECharEmote, EHudTitleType.EBubble);
        Refresh();
    }

    void layMonster(HudLayoutGroups column)
    {
        Lay(column, EHudTitleType.EEntityProgress, EHudTitleType.ESingGuide, EHudTitleType.EUnBreak);
        var bar = column.AddGroup(false);
        (bar.IsLockHeight, bar.LockHeight) = (true, HudSetting.Instance.LockHpHeight);
        // Bar and name are laid under the types that BloodType and NameType give at this moment.
        Lay(bar, EHudTitleType.ETalentTag, BloodType);
        Lay(column.AddGroup(false), EHudTitleType.EMonsterRankStar, NameType);
        Lay(column, EHudTitleType.EEntCombatTag);
    }

    /// <summary>
    /// The order of the types is their order in the group. Each gets a group of its own and starts
    /// hidden and empty; laying a type again replaces its entry.
    /// </summary>
    void Lay(HudLayoutGroups groups, params ReadOnlySpan<EHudTitleType> types)
    {
        foreach (var type in types)
            hudShowInfosDic_[type] = new(groups.AddGroup(), false, "");
    }

    /// <param name="content">null for what it was</param>
    void Show(EHudTitleType type, bool isShown, string? content = null)
    {
        if (!hudShowInfosDic_.TryGetValue(type, out var info))
            return;
        var next = info with { IsShow = isShown, Content = content ?? info.Content };
        // Without a title the new state isn't stored either, so the same call still counts as a
        // change once there is one.
        if (next == info || Title is not { } title)
            return;
        hudShowInfosDic_[type] = next;
        // New content for a line already shown goes through Push again, with no Remove in between.
        if (next.IsShow)
            Push(title, type, next);
        else
            Remove(title, type);
        HudLayoutCacheMgr.Instance.SetDirty(compId_);
    }

    /// <summary>
    /// Bars, progress and the like ignore the stored content and read the model's present state;
    /// only icons, rank stars and plain texts use it. A type without a case of its own is pushed as
    /// text.
    /// </summary>
    void Push(HudTitle title, EHudTitleType type, in HudShowInfo info)
    {
        switch (type)
        {
            case EHudTitleType.ENPCFuncFlag or EHudTitleType.ENPCQuestFlag or EHudTitleType.ECollectIcon or EHudTitleType.EMonsterRankStar:
                title.PushIcon(type, info.Content, info.Groups);
                AlignWithBar(title);
                break;
            case EHudTitleType.ECharRankStar:
                title.PushRankStar(info.Content, info.Groups);
                break;
            case EHudTitleType.ECharNewbie:
                title.PushCharNewbie(info.Groups);
                break;
            case EHudTitleType.EMultiParkourRank:
                title.PushMultiParkourRank(Model.GetAttr<int>(EAttrType.AttrRankId), info.Groups);
                break;
            case EHudTitleType.ETalentTag:
                title.PushTalentTag(type, Talent, info.Groups, 0);
                break;
            case EHudTitleType.EEntityProgress:
                title.PushEntityProgress(info.Groups, getEntityProgressFunc_);
                break;
            case EHudTitleType.ESingGuide:
                title.PushSingGuide(info.Groups, getSingleProgressFunc_, Read<SingGuideComponent>().Type);
                break;
            case EHudTitleType.EUnBreak:
                var (progress, kind, time) = getCurUnBreak();
                title.PushBreak(progress, kind, time, true, info.Groups);
                break;
            // The range rests on the order of the enum: any member between EPlayerBlood and
            // ESceneObjectBlood is treated as a health bar.
            case EHudTitleType.ETeamBlood or EHudTitleType.EFriendBlood or (>= EHudTitleType.EPlayerBlood and <= EHudTitleType.ESceneObjectBlood):
                title.PushBlood(type, getCurBloodData(), info.Groups, true);
                break;
            case EHudTitleType.ERevive:
                updateRevive(info.Groups);
                break;
            default:
                title.PushTitle(info.Content, type, LookOf(type), info.Groups);
                AlignWithBar(title);
                break;
        }
    }

    /// <summary>
    /// Called after each icon or text, as either may be the monster's star or its name. Entities
    /// without a health row are left as they are.
    /// </summary>
    void AlignWithBar(HudTitle title)
    {
        if (!IsInRow(MonsterHudShowType.Hp))
            return;
        title.OffsetTitle(NameType, NameType);
        title.OffsetTitle(NameType, EHudTitleType.EMonsterRankStar);
    }

    /// <summary>
    /// Must match Push: what has a removal of its own there needs its own case here, while bars of
    /// health, icons and texts all go by their type.
    /// </summary>
    void Remove(HudTitle title, EHudTitleType type)
    {
        switch (type)
        {
            case EHudTitleType.EEntityProgress:
                title.RemoveEntityProgress();
                break;
            case EHudTitleType.ESingGuide:
                title.RemoveSingGuide();
                break;
            case EHudTitleType.EUnBreak:
                title.RemoveBreak();
                break;
            case EHudTitleType.ERevive:
                // The marker belongs to HudReviveRender and not to the title, so it is released
                // there.
                HudReviveRender.Instance.ReleaseRevive(compId_);
                break;
            default:
                title.RemoveTitle(type);
                break;
        }
    }

    /// <summary>Names of one's own team have another colour, and those of monsters may look unlike others of their kind.</summary>
    int LookOf(EHudTitleType type) =>
        type == NameType || type == EHudTitleType.EPlayerName && !Model.IsPlayer && Model.Host!.GetCampWithPlayer() == ECampRelation.Team ? 1 : 0;
}
