/*
 * Part bars, tips, combat tags, plot signs and developer lines are added through their render
 * singletons, and the tests count what is left or which quads are drawn. Where time matters, Pass
 * draws frames of 0.1 s before the local functions read the result. HudStage.Run surrounds each
 * test and takes the HUD down after it.
 */
using Data.Tests;
using Orvex;
using Orvex.Hud;
using Orvex.ZGame.Home;
using VeltEngine;
using Zproto;

namespace World.Tests.Heads;

/// <summary>Bars, tags, tips and markers beside the names.</summary>
[Collection(nameof(TableFiles))]
public class MarkTests
{
    const float Frame = 0.1f;

    static readonly Func<Vector3> place = () => new(0, 0, 5);

    [Fact]
    public void What_is_over_goes_by_itself() => HudStage.Run(_ =>
    {
        var root = HudLayoutCacheMgr.Instance.Create(1);
        HudPartBloodRender.Instance.AddShowPartBlood("tail", 50, 100, 0, 1, _ => place());
        HudBuffTipsRender.Instance.AddHudBuffTips(true, "skill_heal", "Regeneration", place(), true);
        HudCombatTagRender.Instance.AddCombatTag(1, root, ECombatTag.Alert, place, () => 150);
        Pass(1);
        Assert.Equal((1, 1, 1), Counts());

        // A fight takes the place of the alert, and its burst is short, as is the tip.
        HudCombatTagRender.Instance.AddCombatTag(1, root, ECombatTag.Fight, place, null);
        // By the end of this the tip is 2.3 s old and the fight tag 1.3 s, and both must have
        // gone.
        Pass(1.3f);
        Assert.Equal((1, 0, 0), Counts());
        HudCombatTagRender.Instance.AddCombatTag(1, root, ECombatTag.Alert, place, () => 50);
        LoseSight();
        // Noticed again while the last tag fades.
        HudCombatTagRender.Instance.AddCombatTag(1, root, ECombatTag.Alert, place, () => 50);
        // SetEnd had begun to end the tag, and the second alert must keep it alive: without that
        // it would be gone after this second, as it is after the next.
        Pass(1);
        Assert.Equal((1, 0, 1), Counts());
        LoseSight();
        Pass(1);
        Assert.Equal((1, 0, 0), Counts());
        // What is destroyed stays so.
        HudPartBloodRender.Instance.AddShowPartBlood("tail", 0, 100, 0, 1, _ => place());
        HudPartBloodRender.Instance.AddShowPartBlood("tail", 100, 100, 0, 1, _ => place());
        // The part was set to 0 first, so the later 100 must not bring it back, and its bar has to
        // be gone within 6 s.
        Pass(6);
        Assert.Equal((0, 0, 0), Counts());
        Assert.Equal(0, HudRenderMgr.Instance.ElementCount);

        // The cast demands that the current tag is an alert, so this cannot be called while a
        // fight tag stands.
        static void LoseSight() => ((HudCombatAlertTag)HudCombatTagRender.Instance.GetCombatTag(1)!).SetEnd();

        static (int Parts, int Tips, int Tags) Counts() => (HudPartBloodRender.Instance.Count, HudBuffTipsRender.Instance.Count, HudCombatTagRender.Instance.Count);
    });

    [Fact]
    public void Plots_at_home_tell_how_far_they_are() => HudStage.Run(_ =>
    {
        HudHouseItemAttr look = new() { IconSprite = "bar", ProgressSprite = "target_marker", BgSize = new(40, 40), Size = new(30, 30) };
        var settings = new Scenode("settings").AddComponent<HudAniSetting>();
        settings.HouseItemConfig = new() { InitSize = new(40, 40) };
        foreach (var state in new[] { EFarmlandHudState.EFarmlandHudStateEmpty, EFarmlandHudState.EFarmlandHudStateGrow })
            settings.HouseItemConfig.HouseItemDictionary[state] = look;
        HudSetting.ApplySetting(settings);

        Show(EFarmlandHudState.EFarmlandHudStateGrow, 30, 60);
        Pass(Frame);
        // 30 of 60 and the 0.1 s of one frame are just over a half: two full quarters and a third
        // that has begun. After 31 s more the 60 are reached and all four show.
        Assert.Equal(3, Quarters());
        Pass(31);
        Assert.Equal(4, Quarters());
        // Showing id 1 again changes the same sign, which is why the single release below leaves
        // no element.
        Show(EFarmlandHudState.EFarmlandHudStateEmpty, 0, 0);
        Pass(Frame);
        Assert.Equal(0, Quarters());
        HudHouseItemRender.Instance.ReleaseHouseItem(1);
        Assert.Equal(0, HudRenderMgr.Instance.ElementCount);
        VeltObject.DestroyImmediate(settings.Scenode);

        static void Show(EFarmlandHudState state, float value, float most) =>
            HudHouseItemRender.Instance.AddHouseItem(1, HudLayoutCacheMgr.Instance.Create(1), place, state, value, most);

        // Behind the nine quads of the sign. One that has just begun counts.
        static int Quarters() => HudHouseItemRender.Instance.Get(1)!.Quads[9..].ToArray().Count(quad => quad.VecLu != quad.VecRd);
    });

    [Fact]
    public void Developers_see_only_what_a_monster_has() => HudStage.Run(_ =>
    {
        // Zeros and an empty list still leave two lines; more appear only as values are filled in.
        Assert.Equal(2, LinesOf(new(EActorState.ActorStateDefault, 0, 0, 0, 0, [])));
        Assert.Equal(4, LinesOf(new(EActorState.ActorStateDefault, 0, 0, 5, 1, [11, 22])));
        Assert.Equal(5, LinesOf(new(EActorState.ActorStateDead, 100, 0, 5, 1, [11])));

        // Each has its shadows, a little lower.
        static int LinesOf(HudGmData data)
        {
            HudGmRender.Instance.RefreshGm(1, data, 40, place);
            // Text and shadow lie at different heights, so two lines give four offsets, halved to
            // 2.
            return HudGmRender.Instance.Get(1)!.Quads.ToArray().Select(quad => quad.Offset.Y).Distinct().Count() / 2;
        }
    });

    static void Pass(float seconds)
    {
        // A rest shorter than a frame still takes a whole one: 0.25 draws three frames, 0 draws
        // none.
        for (; seconds > 0; seconds -= Frame)
            HudStage.Draw(Frame);
    }
}
