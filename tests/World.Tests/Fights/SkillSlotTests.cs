/*
 * Drives the player's skills through key presses, events and server attributes, and checks the
 * resulting state and what SkillControlDataMgr holds for the slots. Tests that need other table
 * content put a table name, a text and its replacement into the static PlayerYard.Otherwise before
 * they build a FightYard. The managers are singletons shared between tests, so what a test
 * registers there it also takes away. Server messages are imitated with rented lists, mostly
 * wrapped by Only.
 */
using DAraz.Timer;
using Orvex;
using Orvex.ZGame;
using World.Tests.Movement;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Fights;

/// <summary>How skills begin, and what their slots show.</summary>
[Collection(nameof(Yard))]
public sealed class SkillSlotTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case and disposes it afterwards, so a replaced
    /// table text doesn't reach the next case, even if this one fails.
    /// </summary>
    public void Dispose() => PlayerYard.Otherwise = default;

    [Theory]
    [InlineData(EBehitType.BehitStiffDown, EStiffStage.StiffEnd, true)]
    [InlineData(EBehitType.BehitStiffDown, EStiffStage.Stiffing, false)]
    [InlineData(EBehitType.BehitStiffAir, EStiffStage.Stiffing, true)]        // falls already
    [InlineData(EBehitType.BehitStiffBack, EStiffStage.StiffEnd, false)]
    public void Who_was_thrown_down_gets_up_with_a_skill(EBehitType type, EStiffStage stage, bool isUp)
    {
        // The charge becomes the skill for getting up. It has to be named before the yard is
        // built.
        PlayerYard.Otherwise = ("GlobalTable", "\"QuickRiseSkillID\": 0", $"\"QuickRiseSkillID\": {FightYard.Charge}");
        using var fight = new FightYard();
        fight.Player.SetAttr(EAttrLocalType.EAttrStiffType, (int)type);
        fight.Player.SetAttr(EAttrLocalType.EAttrStiffTime, 5f);
        fight.Player.SetAttr(EAttrLocalType.EAttrStiffDownTime, 5f);
        fight.Player.SetAttr(EAttrType.AttrStiffStage, (int)stage);
        fight.Player.PlayerCtrlComp!.ForceSwitchState(EActorState.ActorStateStiff);
        fight.Player.SetAttr(EAttrLocalType.EAttrStiffAirStage, (int)EStiffAirStage.EFall);
        PlayerYard.Press(EEventLocalType.InputDash);
        // Both halves are compared at once: either the charge runs in the skill state, or he is
        // still stiff and has no skill, which shows as id 0.
        Assert.Equal(isUp ? (EActorState.ActorStateSkill, FightYard.Charge) : (EActorState.ActorStateStiff, 0), (fight.State, fight.Player.GetSkillId()));
    }

    /// <summary>Whatever skill the server has led before.</summary>
    [Fact]
    public void A_skill_that_is_lent_runs_from_its_first_stage_to_its_end()
    {
        using var fight = new FightYard();
        // Leaves the traces of a skill led by the server, at stage 7. The writer is disposed
        // before the event is fired, so the lent skill meets finished data and must still start at
        // stage 0.
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<LocalSkillComponent>(fight.Player))
            writer.Value = new() { SkillId = FightYard.Blows, SkillUuid = 5, SkillStage = 7, IsListenServer = true };
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputTempSkill, 0L, FightYard.Charge, 0, Vector3.Zero);
        Assert.Equal((EActorState.ActorStateSkill, 0), (fight.State, fight.Player.GetSkillValue().SkillStage));
        fight.Go(default, 2, 60);
        Assert.Equal(EActorState.ActorStateDefault, fight.State);
    }

    [Fact]
    public void Slots_are_drawn_anew_when_uses_come_back_in_parts_and_when_a_skill_gets_better()
    {
        using var fight = new FightYard();
        var drawn = new List<int>();
        // The handler is kept in a variable because the same object is needed to unregister it at
        // the end.
        var handler = new ZEventHandler<int, int>((slot, _) => drawn.Add(slot));
        ZWorld.Instance.RegWorldEvent(EEventLocalType.SkillSlotDataChanged, handler);
        foreach (var part in (ReadOnlySpan<int>)[3000, 6000])
        {
            // The level id is the skill's id times 100 plus its level, here 1. The same cooldown
            // arrives twice with only ValidCDTime moved on, from 3000 to 6000, and both times the
            // slot must be reported exactly once.
            var cooldown = SkillCD.Rent();
            (cooldown.SkillLevelId, cooldown.Duration, cooldown.ValidCDTime) = (FightYard.Charge * 100 + 1, -1, part);
            SkillControlDataMgr.Instance.OnSkillCdBegin(Only(cooldown));
            Assert.Equal([FightYard.ChargeSlot], Drawn());
        }
        SkillControlDataMgr.Instance.LearnSkill(Only(new SkillLevelInfo { SkillId = FightYard.Charge, CurrentLevel = 2 }));
        // A better skill may cause other slots to be drawn too, so this only asks that the
        // charge's slot is among them.
        Assert.Contains(FightYard.ChargeSlot, Drawn());
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.SkillSlotDataChanged, handler);

        // Forgets what was reported before and lets one Update report what is pending. The result
        // is a copy, since the next call clears the list.
        int[] Drawn()
        {
            drawn.Clear();
            SkillControlDataMgr.Instance.Update(0);
            return [.. drawn];
        }
    }

    [Fact]
    public void A_slot_is_dark_while_a_condition_of_its_skill_is_not_met()
    {
        var season = new Season();
        // Conditions from earlier tests are dropped first, and the season is registered before the
        // yard is built, so that its check is known when the skill with the condition is loaded.
        ZConditionMgr.Instance.UnInit();
        ZConditionMgr.Instance.AddConditionCheck(season.ConditionType, season);
        // The pair in SkillConditionCheck repeats the type and the 0 that Season hands to its
        // base, and the 0 is published again below.
        PlayerYard.Otherwise = ("SkillFightLevelTable", "\"Id\": 110201,", $"\"Id\": 110201, \"SkillConditionCheck\": [[{(int)season.ConditionType}, 0]],");
        using var fight = new FightYard();
        Assert.True(SkillControlDataMgr.Instance.TryForceGetOriginData(FightYard.Charge, out var charge));
        foreach (var isMet in (ReadOnlySpan<bool>)[false, true])
        {
            // Changing the flag tells nobody; Publish makes the skill ask again. Starting with
            // false also proves a change, because IsNow is true while the yard is built. The bit
            // has to appear on the first pass and vanish on the second.
            season.IsNow = isMet;
            fight.Conditions.Publish(new(season.ConditionType, 0));
            Assert.Equal(!isMet, charge.HasStateBit(ESkillControlStateBit.ENoEngry));
        }
        ZConditionMgr.Instance.UnInit();
    }

    /// <summary>
    /// A condition whose answer the test sets by hand; parameters and uuid play no part in it.
    /// </summary>
    sealed class Season() : ZCondition(EGlobalConditionType.GlobalConditionTypeUserLevel, 0)
    {
        public bool IsNow { get; set; } = true;

        protected override bool IsMet(ConditionParameters parameters, long uuid) => IsNow;
    }

    [Fact]
    public void A_skill_decides_where_the_sword_is_and_ends_with_the_profession()
    {
        PlayerYard.Otherwise = ("SkillEffectTable", "\"TakeWeaponInSkill\": true", "\"TakeWeaponInSkill\": false");
        using var fight = new FightYard();
        Assert.True(IsDrawn());
        FightYard.Press(FightYard.BlowSlot);
        Assert.False(IsDrawn());
        // The blow is still running here, so the change of profession itself has to bring back the
        // default state.
        fight.Player.GetComponent<WeaponComp>()!.ChangeProfession(1, fight.Player.GetTalentID());
        Assert.Equal(EActorState.ActorStateDefault, fight.State);

        // Asks for the sword in the hand and then reads whether it got there. It is thus true when
        // he is free, and false while a skill with TakeWeaponInSkill false holds the sword back.
        bool IsDrawn()
        {
            fight.Player.FireEvent(EEventLocalType.ChangeWeaponOnHand, true);
            return fight.Player.GetAttr<bool>(EAttrModelType.EModelAnimTakeWeapon);
        }
    }

    /// <summary>Each use brings the next one for a while, and after the last the first comes back.</summary>
    [Fact]
    public void The_skills_of_a_chain_take_turns_in_their_slot()
    {
        PlayerYard.Otherwise = ("SkillTable", "\"SkillType\": 0,", "\"SkillType\": 3, \"ComboTakeEffectTime\": 60,");
        using var fight = new FightYard();
        var skills = SkillControlDataMgr.Instance;
        var used = new List<int>();
        // These are the skills the slot offers right after each press, while the key is still
        // down. The press uses what the slot offered before: the first uses Blows and brings
        // SecondBlow, the third uses ThirdBlow and brings Blows back.
        foreach (var next in (ReadOnlySpan<int>)[FightYard.SecondBlow, FightYard.ThirdBlow, FightYard.Blows, FightYard.SecondBlow])
        {
            FightYard.Press(FightYard.BlowSlot);
            used.Add(fight.Player.GetSkillId());
            Assert.Equal(next, skills.TryGetSkillIdBySlotId(FightYard.BlowSlot));
            FightYard.Release(FightYard.BlowSlot);
            fight.Go(default, 1.5f, 60);
        }
        Assert.Equal([FightYard.Blows, FightYard.SecondBlow, FightYard.ThirdBlow, FightYard.Blows], used);
        Assert.True(skills.TryForceGetOriginData(FightYard.SecondBlow, out var second));
        ZTimer.GloabalTimer.Update(1000);
        // After the fourth press the slot offers SecondBlow. Once the global timer has moved on,
        // the event with that skill's ContinousKey ends its turn, and the slot falls back to
        // Blows.
        ZWorld.Instance.FireWorldEvent(EEventLocalType.StopCDNow, second.ContinousKey, true);
        Assert.Equal(FightYard.Blows, skills.TryGetSkillIdBySlotId(FightYard.BlowSlot));
    }

    [Fact]
    public void Another_skill_stands_for_one_as_long_as_the_server_says()
    {
        // The table only names the substitute. It takes effect while AttrSwitchSkill lists the
        // bolt, and an empty list ends that.
        PlayerYard.Otherwise = ("SkillTable", "\"Id\": 1103,", $"\"Id\": 1103, \"SwitchSkillId\": {FightYard.SecondBlow},");
        using var fight = new FightYard();
        var slots = SlotData.Rent();
        var slot = SlotInfoData.Rent();
        (slot.Id, slot.SkillId) = (FightYard.BoltSlot, FightYard.Bolt);
        slots.Slots.Add(FightYard.BoltSlot, slot);
        fight.Player.SetAttr(EAttrType.AttrSlot, slots);
        Assert.Equal(FightYard.Bolt, InSlot());
        fight.Player.SetAttr(EAttrType.AttrSwitchSkill, Only(FightYard.Bolt));
        Assert.Equal(FightYard.SecondBlow, InSlot());
        fight.Player.SetAttr(EAttrType.AttrSwitchSkill, RepeatedField<int>.Rent());
        Assert.Equal(FightYard.Bolt, InSlot());

        // The frames let a changed attribute reach the slot data before it is read.
        int InSlot()
        {
            fight.Go(default, 0.1f, 60);
            return SkillControlDataMgr.Instance.TryGetSkillIdBySlotId(FightYard.BoltSlot);
        }
    }

    /// <summary>Two uses come back one after the other.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(600_000, false)]
    public void What_is_in_store_can_be_used_while_the_rest_comes_back(int passed, bool isInCd)
    {
        using var fight = new FightYard();
        var cooldown = SkillCD.Rent();
        (cooldown.SkillLevelId, cooldown.Duration, cooldown.ValidCDTime, cooldown.SkillCDType) = (FightYard.Charge * 100 + 1, 600_000, passed, ESkillCDType.ESkillCDCharge);
        SkillControlDataMgr.Instance.OnSkillCdBegin(Only(cooldown));
        fight.Go(default, 0.1f, 60);
        Assert.True(SkillControlDataMgr.Instance.TryGetSkillDataBySlotId(FightYard.ChargeSlot, out var charge));
        Assert.Equal(isInCd, charge.SlotIsInCD());
        FightYard.Press(FightYard.ChargeSlot);
        Assert.Equal(isInCd ? EActorState.ActorStateDefault : EActorState.ActorStateSkill, fight.State);
    }

    /// <summary>
    /// Wraps one item in a rented list, the form in which the server's lists arrive.
    /// </summary>
    static RepeatedField<T> Only<T>(T item)
    {
        var list = RepeatedField<T>.Rent();
        list.Add(item);
        return list;
    }
}
