/*
 * Fills the plate of a HudTestPlayer for one kind of thing and hands each part to the renderer
 * that draws it. Most refresh methods look up a table row, record elements and their layout groups
 * with Add, and then let Rebuild push those that are wanted. They count on ShowHudType having
 * cleared hudShowInfosDic_ and registered the title under compId_ just before. Monsters and
 * characters also start a task that changes the blood later; it looks for its key in the
 * dictionary before it touches the title.
 */
using Halvor;
using Orvex.ZGame;
using VeltEngine;
using Zproto;
using static Orvex.EHudTitleType;

namespace Orvex.Hud.Test;

// What each kind has over its head, from below to above.
partial class HudTestPlayer
{
    const string LongTalk = "Whoever reads this to its end knows how many lines a bubble takes, and whether its edge keeps away from the letters.";

    void refreshNpc()
    {
        if (!NpcTableBase.Rows.TryGetValue(npcId, out var row, false))
            return;
        // A null group keeps this element from ever reaching the callback of Rebuild; it only
        // stands in the dictionary.
        Add(ENPCBlood, "", null);
        if (!string.IsNullOrEmpty(row.Title))
            Add(ENPCTitle, row.Title, Layout.AddGroup());
        if (!string.IsNullOrEmpty(row.Name))
            Add(ENPCName, row.Name, Layout);
        Add(ENPCFuncFlag, "symbol_quest_done", Layout);
        Add(ENPCQuestFlag, npcQuestIcon, Layout);
        Add(EBubble, "", Layout);
        Rebuild((element, group) =>
        {
            if (element.Type is ENPCName or ENPCTitle)
                Title.PushTitle(element.Content, element.Type, 0, group);
            else if (element.Type != EBubble)
                Title.PushIcon(element.Type, element.Content, group);
        });
        // The group is taken from the entry made above, so EBubble must be added with a group
        // first. The callback passes over EBubble because the bubble has its own renderer.
        HudBubbleRender.Instance.ShowTalk(compId_, LongTalk, 0, 10, EHudTalkType.Skill, hudShowInfosDic_[EBubble].Group!, getPosFunc_);
    }

    void refreshMonster()
    {
        if (!MonsterTableBase.Rows.TryGetValue(monsterId, out var row, false))
            return;
        // The row decides both types, so they are known only at run time. That is why the switch
        // below compares them with "when" and not as constant cases.
        var (nameType, bloodType) = (HudComp.NameTypeOf(row), HudComp.BloodTypeOf(row));
        Add(EEntityProgress, "", Layout.AddGroup());
        Add(EUnBreak, "", Layout.AddGroup());
        // Tag and blood share this inner group, whose height is locked to the setting.
        var bar = Layout.AddGroup(false).AddGroup();
        (bar.IsLockHeight, bar.LockHeight) = (true, HudSetting.Instance.LockHpHeight);
        Add(ETalentTag, "", bar);
        Add(bloodType, "", bar);
        var names = Layout.AddGroup(false).AddGroup(false);
        Add(EDangerClassTag, "", names);
        Add(nameType, row.Name, names);
        Add(EEntCombatTag, "", Layout);
        // Without a group the bubble is never pushed for a monster, unlike for an NPC.
        Add(EBubble, "", null);
        Rebuild((element, group) =>
        {
            switch (element.Type)
            {
                case EUnBreak:
                    // ShowHudType has just set testValue_ back to 1, so the first push is (1,
                    // Default, 5). Update carries it on from there with SetBreak.
                    var (progress, type, time) = getCurUnBreak();
                    Title.PushBreak(progress, type, time, false, group);
                    break;
                case EDangerClassTag: Title.PushDangerClassTag(EDangerClassTag, EDamageProperty.General, 1, group); break;
                case ETalentTag: Title.PushTalentTag(ETalentTag, EHudTalent.Down, group, 0); break;
                case EEntCombatTag: HudCombatTagRender.Instance.AddCombatTag(compId_, group, ECombatTag.Alert, getPosFunc_, getAlertFunc_); break;
                case EEntityProgress: Title.PushEntityProgress(group, static () => 20); break;
                case var type2 when type2 == bloodType: Title.PushBlood(type2, new(100, 200, 20, 0, false), group, true); break;
                // A fixed text is pushed here, not the row.Name kept in element.Content. The
                // second offset refers to EDangerClassTag, which is added before the name so that
                // it is pushed first.
                case var type2 when type2 == nameType:
                    Title.PushTitle("怪物名字很长", type2, 0, group);
                    Title.OffsetTitle(type2, type2);
                    Title.OffsetTitle(type2, EDangerClassTag);
                    break;
            }
        });
        testBlood(bloodType).Forget();
    }

    /// <summary>
    /// Needs no table row, as all contents are fixed. The default case below serves EPlayerName and
    /// ECharTitle.
    /// </summary>
    void refreshChar()
    {
        Add(ETeamBlood, "", Layout.AddGroup());
        var names = Layout.AddGroup(false);
        Add(EPlayerName, "名字就这个几个字", names);
        Add(EMultiParkourRank, "", names);
        Add(ECharRankStar, "symbol_quest_goal", names);
        Add(ECharTitle, "这是我的头衔", Layout.AddGroup());
        Add(ERevive, "", Layout.AddGroup());
        Rebuild((element, group) =>
        {
            switch (element.Type)
            {
                case EMultiParkourRank: Title.PushMultiParkourRank(12, group); break;
                case ECharRankStar: Title.PushRankStar(element.Content, group); break;
                case ERevive: HudReviveRender.Instance.AddRevive(compId_, 1, 4, -1, false, group, getPosFunc_); break;
                case ETeamBlood: Title.PushBlood(ETeamBlood, new(1, 100, 0, 0, false), group, false); break;
                default: Title.PushTitle(element.Content, element.Type, 0, group); break;
            }
        });
        testCharBlood().Forget();
    }

    void refreshCollection()
    {
        if (!CollectionTableBase.Rows.TryGetValue(collectId, out var row, false))
            return;
        if (!string.IsNullOrEmpty(row.CollectionName))
            Add(ESceneObjectName, row.CollectionName, Layout);
        Add(ESceneObjectBlood, "", Layout.AddGroup());
        Rebuild((element, group) =>
        {
            if (element.Type == ESceneObjectName)
                Title.PushTitle(element.Content, element.Type, 0, group);
            else
                Title.PushBlood(element.Type, new(1, 100, 0, 0, false), group, true);
        });
    }

    /// <summary>
    /// The row is only checked for being there. Nothing is added to the dictionary, so Data has no
    /// say here, and the layout must be marked dirty by hand because Rebuild does not run.
    /// </summary>
    void refreshSceneObject()
    {
        if (!SceneObjectTableBase.Rows.TryGetValue(sceneObjId, out _, false))
            return;
        Title.PushBlood(EPassivityMonsterBlood, new(1, 100, 0, 0, false), Layout, true);
        HudLayoutCacheMgr.Instance.SetDirty(compId_);
    }

    /// <summary>
    /// A second Add of the same type replaces the first. Init leaves the element clean and hidden,
    /// so only the change of IsShown in Rebuild can make it due.
    /// </summary>
    void Add(EHudTitleType type, string content, HudLayoutGroups? group)
    {
        var element = hudShowInfosDic_[type] = new(type);
        element.Init(content, group);
    }

    void Rebuild(Action<HudTestElement, HudLayoutGroups> push)
    {
        foreach (var (type, element) in hudShowInfosDic_)
        {
            // Without Data everything is wanted. A new element goes from hidden to shown, becomes
            // dirty, and NeedRebuilder answers true once if it has a group; one that stays hidden
            // has not changed and is skipped.
            element.IsShown = !Data || Data!.GetShow(type);
            if (element.NeedRebuilder())
                push(element, element.Group!);
        }
        HudLayoutCacheMgr.Instance.SetDirty(compId_);
    }

    async VeltTask testBlood(EHudTitleType bloodType)
    {
        // Shows three states in turn, a Delay after each. The first passes (500, 1000, 700, 350),
        // where blood and shield together make 1200 and exceed the 1000; the second drops the
        // shield, the third the rainbow as well.
        foreach (var (blood, shield, rainbow) in ((long, long, long)[])[(500, 700, 350), (500, 0, 350), (150, 0, 0)])
        {
            // Asked anew after each wait, since a reset empties the dictionary and releases the
            // title that the next line uses.
            if (!this || !hudShowInfosDic_.ContainsKey(bloodType))
                return;
            Title.SetBloodPos(new(blood, 1000, shield, rainbow, false), false, true);
            await VeltTask.Delay(1000, false);
        }
    }

    async VeltTask testCharBlood()
    {
        // The plate may be gone after this wait, hence the same check as in testBlood before Title
        // is used.
        await VeltTask.Delay(3000, false);
        if (this && hudShowInfosDic_.ContainsKey(ETeamBlood))
            Title.SetBloodPos(new(1, 100, 0, 0, false), true);
    }
}
