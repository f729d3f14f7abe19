/*
 * Name plates, health bars and bubbles are drawn through HudStage, and the tests read back the
 * quads to learn who is drawn, in which order and how far a bar reaches. Plate and Draw wrap
 * HudStage for fixed places and several frames at once. Order lists the slots as they are drawn,
 * and Shown turns them into the numbers of the plates. The state lies in the manager singletons,
 * which Run sets up and takes down around each test.
 */
using Data.Tests;
using Orvex;
using Orvex.Hud;
using VeltEngine;

namespace World.Tests.Heads;

/// <summary>Plates, bubbles and numbers as they are drawn, with the game's own settings.</summary>
[Collection(nameof(TableFiles))]
public class PlateTests
{
    const float Frame = 0.05f;

    [Fact]
    public void Whoever_stands_behind_is_drawn_first_and_gives_way() => Run(running =>
    {
        var near = Plate(1, new(0, 0, 5), "Mia");
        var far = Plate(2, new(0, 0, 6), "Bruno");
        var aside = Plate(3, new(2, 0, 6), "Rosa");
        Assert.Equal(3, HudTitleRender.Instance.Count);

        Draw(10);
        // Bruno stands straight behind Mia and is left out; Rosa stands aside and further back, so
        // she is drawn before Mia.
        Assert.Equal([3, 1], Shown());
        near.IsFront = true;
        far.IsKept = true;
        Draw(10);
        // Sorting drops the drawing order, so this proves only that all three are there; the next
        // line checks that Mia is drawn last.
        Assert.Equal([3, 2, 1], Shown().Order().Reverse());
        Assert.Equal(1, Shown()[^1]);
        HudTitleRender.Instance.Release(1);
        far.IsKept = false;
        Draw(10);
        // With Mia released nothing stands before Bruno, so he shows even without IsKept.
        Assert.Equal(2, Shown().Length);

        // The slot is what remains of quad.Source without its low 8 bits; one that belongs to
        // neither near nor far is taken for Rosa.
        int[] Shown() => [.. Order().Select(slot => slot == near.Slot ? 1 : slot == far.Slot ? 2 : 3)];
    });

    [Fact]
    public void All_is_as_before_when_a_crowd_has_gone() => Run(running =>
    {
        for (var round = 0; round < 10; round++)
        {
            for (var id = 1L; id <= 200; id++)
            {
                var place = new Vector3(id % 20 - 10, 0, 8 + id / 20);
                var title = Plate(id, place, $"Wanderer {id}");
                var root = HudLayoutCacheMgr.Instance.Create(id);
                title.PushBlood(EHudTitleType.ETeamBlood, new(50, 100, 0, 0, false), root.AddGroup(), true);
                HudBubbleRender.Instance.ShowTalk(id, "Good morning!", 0, 5, EHudTalkType.CharTalk, root.AddGroup(), () => place);
            }
            // Settings, scene and window change while all are there.
            if (round == 2)
                running.Finish(HudMgr.Instance.InitAsync());
            if (round == 4)
                HudMgr.Instance.OnLeaveScene();
            // Round 5 doubles the window and round 6 sets it back, so the later rounds run at the
            // first size.
            if (round is 5 or 6)
                Screen.SetResolution(round == 5 ? 3840 : 1920, round == 5 ? 2160 : 1080, false);
            running.Pass(0.3f);
            Draw(2);
            // Each id has two elements, the title with its blood bar and the bubble, so 200 ids
            // make 400. Create is called twice for an id but leaves one layout.
            Assert.Equal((400, 200), (HudRenderMgr.Instance.ElementCount, HudLayoutCacheMgr.Instance.Count));
            for (var id = 1L; id <= 200; id++)
            {
                // Title, bubble and layout are held by different singletons, so each has to be let
                // go by itself.
                HudTitleRender.Instance.Release(id);
                HudBubbleRender.Instance.EraseTalk(id);
                HudLayoutCacheMgr.Instance.Remove(id);
            }
            Draw(1);
            Assert.Equal((0, 0, 0), (HudRenderMgr.Instance.ElementCount, HudLayoutCacheMgr.Instance.Count, HudRenderMgr.Instance.Picture!.Quads.Length));
            // Ten rounds of 400 elements must get by with 400 places, so slots that were released
            // have to serve again.
            Assert.True(HudRenderMgr.Instance.Picture.Places.Length <= 400);
        }
    });

    [Fact]
    public void Health_falls_with_the_blow_and_what_was_lost_drains_after_it() => Run(running =>
    {
        var title = Plate(1, new(0, 0, 5), "Mia");
        title.PushBlood(EHudTitleType.EFriendBlood, new(100, 100, 0, 0, false), HudLayoutCacheMgr.Instance.Create(1), true);
        var full = Left();
        // A loss cuts the bar at once, while CurBloodPercent follows later. A gain from 50 to 100
        // leaves the bar at a half at first and lets it grow. That is why both rounds expect full
        // / 2 right after the call.
        foreach (var (blood, before) in new[] { (50, 1f), (100, 0.5f) })
        {
            title.SetBloodPos(new(blood, 100, 0, 0, false), true);
            Assert.Equal(full / 2, Left(), 1f);
            Assert.Equal(before, title.CurBloodPercent);
            running.Pass(1);
            Draw(60);
            Assert.Equal(full * blood / 100, Left(), 1f);
            Assert.Equal(blood / 100f, title.CurBloodPercent);
        }

        // Before the four quads of the glow.
        float Left() => title.Quads[^13..^4].ToArray().Max(quad => quad.VecRd.X);
    });

    [Fact]
    public void Odd_names_and_missing_sprites_are_left_out_or_shown_plainly()
    {
        var errors = LoggedErrors.During(() => Run(running =>
        {
            var title = Plate(1, new(0, 0, 5), new string('x', 1000) + "\n<b>\ud83d\ude00");
            var root = HudLayoutCacheMgr.Instance.Create(1);
            // Three pushes of the same missing sprite may log one error altogether, which the last
            // assertion counts.
            for (var i = 0; i < 3; i++)
                title.PushIcon(EHudTitleType.ENPCQuestFlag, "ui/nothing/like_this", root);
            title.PushBlood(EHudTitleType.EFriendBlood, new(0, 0, 0, 0, false), root, true);
            HudBubbleRender.Instance.ShowTalk(1, string.Concat(Enumerable.Repeat("\\n", 300)), 0, 5, EHudTalkType.CharTalk, root, () => new(0, 0, 5));
            Draw(20);
            // The name alone has 1000 letters, so staying within 300 quads means that long text is
            // cut.
            Assert.InRange(HudRenderMgr.Instance.Picture!.Quads.Length, 20, 300);
            // The sum is NaN as soon as one of the four values is, so one check serves for them
            // all.
            foreach (var quad in HudRenderMgr.Instance.Picture.Quads)
                Assert.False(float.IsNaN(quad.VecLu.X + quad.VecRd.Y + quad.Offset.X + quad.Offset.Y));
        }));
        Assert.Single(errors);
    }

    static HudTitle Plate(long id, Vector3 place, string name) => HudStage.Plate(id, () => place, name);

    static void Draw(int frames)
    {
        for (var i = 0; i < frames; i++)
            HudStage.Draw(Frame);
    }

    /// <summary>The places of what is drawn, from the first to the last.</summary>
    static uint[] Order() => [.. HudRenderMgr.Instance.Picture!.Quads.ToArray().Select(quad => quad.Source >> 8).Distinct()];

    static void Run(Action<RunningLoader> test) => HudStage.Run((_, running) => test(running));
}
