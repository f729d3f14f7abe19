/*
 * Monsters are put at chosen distances, their HudComp is updated by hand, and the tests read what
 * that did to the model's attributes and the titles. The fight yard supplies the monsters, and
 * HudRenderMgr is initialised before a head is updated. xUnit makes a new instance for each test,
 * so both are set up and torn down around each one.
 */
using Data.Tests;
using Orvex;
using Orvex.Hud;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Fights;
using World.Tests.Physics;
using Zproto;

namespace World.Tests.Heads;

/// <summary>What is shown of somebody hangs on how far away he is.</summary>
[Collection(nameof(Yard))]
public sealed class DistanceTests : IDisposable
{
    const float Near = 38, Far = 42;

    readonly FightYard fight = new();

    public DistanceTests() => HudRenderMgr.Instance.Init();

    public void Dispose()
    {
        // The yard goes first, while HudRenderMgr is still up.
        fight.Dispose();
        HudRenderMgr.Instance.UnInit();
    }

    [Fact]
    public void Whoever_has_the_body_of_somebody_who_went_far_away_is_hidden_by_his_own_distance()
    {
        // Bodies serve in turn.
        var served = new HashSet<HudComp>();
        // Add returns false once a HudComp comes back that has served before. The loop therefore
        // ends only after a used head has passed the checks too: shown at 38, although it was last
        // hidden at 42.
        while (served.Add(WalkAway())) { }

        HudComp WalkAway()
        {
            var monster = fight.AddSolidMonster(new(0, Yard.Ground, Near));
            var head = monster.Model!.GetZModelComp<HudComp>()!;
            Assert.Equal((true, false), Look());
            monster.SetLocalAttrVirtualPos(new(0, Yard.Ground, Far));
            Assert.Equal((true, true), Look());
            // The monster has to be gone before the next is made, or its head could not serve
            // again.
            ZEntityMgr.Instance.RemoveEntity(monster.Uuid, Zproto.EDisappearType.EDisappearNormal, true);
            ZEntityMgr.Instance.ClearDestroying();
            return head;

            (bool IsLoaded, bool IsHidden) Look()
            {
                head.LateUpdate(0.1f);
                return (head.IsHudLoaded, monster.Model!.GetAttr<int>(EAttrModelType.EHudTitleSwitchMask) != 0);
            }
        }
    }

    [Fact]
    public void What_has_lost_its_guard_shows_it_without_complaints()
    {
        var monster = fight.AddSolidMonster(new(0, Yard.Ground, Near));
        monster.SetAttr(EAttrType.AttrMaxStunned, 100);
        monster.SetAttr(EAttrType.AttrMaxHp, 100L);
        monster.SetAttr(EAttrLocalType.EUnBreakType, (int)UnBreakType.Flick);
        var settings = new Scenode("settings").AddComponent<HudAniSetting>();
        settings.BloodAttrsConfig = new() { Data = { [EHudTitleType.EInitiativeMonsterBlood] = new() } };
        settings.UnBreakConfig = new();
        HudSetting.ApplySetting(settings);
        // The update needs the attributes and settings from above, so it comes after them.
        Assert.Empty(LoggedErrors.During(() => monster.Model!.GetZModelComp<HudComp>()!.LateUpdate(0.1f)));
        Assert.True(HudTitleRender.Instance.Get(monster.Uuid)!.ContainsTitle(EHudTitleType.EUnBreak));
        VeltObject.DestroyImmediate(settings.Scenode);
    }
}
