/*
 * Checks what the HUD draws over characters while ten visitors fill the world. One test goes
 * through the name setting, then through the death and revival of a team member, and last measures
 * the memory that a hundred rounds of updates allocate. The small helpers read the titles by
 * entity id, so that the waits can ask for them in each frame.
 */
extern alias server;

using Orvex;
using Orvex.Hud;
using Orvex.Utility;
using Orvex.ZGame;
using server::VexorServer.Fights;

namespace Client.Tests;

/// <summary>What the people of the world show over their heads.</summary>
[Collection(nameof(RunningGame))]
public sealed class HeadsTests(RunningGame game)
{
    [Fact]
    public void Names_follow_choices_the_dead_are_marked_and_a_crowd_makes_no_garbage()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld(new() { Visitors = 10 }) { Frame = 1 / 30f };
        var player = Encounter.SignIn(world);
        // Ten visitors and the player himself make eleven heads.
        world.StepUntil(() => Heads().Count(head => head.IsHudLoaded) > 10);

        // The client is shared with other tests, so the setting is put back in the finally block
        // even if a check fails.
        var choice = ZSettingUtility.GetSettingValueString(EnumSettingID.PlayerHeadInformation, out _);
        try
        {
            Assert.False(HasName(player.Uuid));
            Choose("1=1,2=0");
            Assert.True(HasName(player.Uuid));
            player.Data.CharBase.CharState = 0;
            world.StepUntil(() => !HasName(player.Uuid));
        }
        finally
        {
            Choose(choice!);
        }

        // His name must show already, as the later wait for it would otherwise prove nothing about
        // his death.
        var fallen = player.Scene.Actors.OfType<Fighter>().First(one => one.Type == server::Zproto.EEntityType.EntChar && one != player && HasName(one.Uuid));
        // Makes him a team member in the client's eyes; without the team's health bar HealthOf
        // stays at -1 and the next wait does not end.
        using (var camp = AttrComponentUtil.GetWriter<CampWithPlayerComponent>(ZEntityMgr.Instance.GetEntity(fallen.Uuid)!))
            camp.Value.Value = ECampRelation.Team;
        world.StepUntil(() => HealthOf(fallen.Uuid) > 0);
        // Twice his full health is enough whatever he has left.
        fallen.Suffer(fallen, new(0, fallen.MaxHealth * 2, 0, default, [], null), default, 0, 0, 0, 0, null);
        world.StepUntil(() => HudReviveRender.Instance.GetRevive(fallen.Uuid) is { State: EHudReviveState.ERed });
        world.StepUntil(() => HasName(fallen.Uuid) && HudTitleRender.Instance.Get(fallen.Uuid)!.Alpha > 0 && HealthOf(fallen.Uuid) < 0.5f);
        world.StepUntil(() => HudReviveRender.Instance.GetRevive(fallen.Uuid) == null && HealthOf(fallen.Uuid) > 0.5f);

        // Collected beforehand, because the query in Heads allocates and would spoil the
        // measurement.
        var heads = Heads().ToArray();
        Assert.Equal(0, Garbage.Of(Look));

        void Look()
        {
            for (var i = 0; i < 100; i++)
                foreach (var head in heads)
                    head.LateUpdate(world.Frame);
        }
    }

    /// <summary>
    /// OfType also drops the nulls of entities without a model or HUD.
    /// </summary>
    static IEnumerable<HudComp> Heads() => ZEntityMgr.Instance.EntityDict.Values.Select(one => one.Model?.GetZModelComp<HudComp>()).OfType<HudComp>();

    static bool HasName(long uuid) => HudTitleRender.Instance.Get(uuid)?.ContainsTitle(EHudTitleType.EPlayerName) == true;

    static float HealthOf(long uuid) => HudTitleRender.Instance.Get(uuid) is { } title && title.ContainsTitle(EHudTitleType.ETeamBlood) ? title.CurBloodPercent : -1;

    /// <summary>
    /// Refreshes the HUD in the same call, so the name can be checked without another frame.
    /// </summary>
    static void Choose(string shown)
    {
        ZSettingUtility.SetSettingValueString((int)EnumSettingID.PlayerHeadInformation, shown);
        HudMgr.Instance.RefreshLoadHudSetting(false);
    }
}
