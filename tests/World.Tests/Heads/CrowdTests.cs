/*
 * Crowds of name plates and bursts of damage numbers are drawn frame by frame inside HudStage.Run
 * and judged by garbage, cover, flicker and place. Each test sets its scene, calls HudStage.Draw
 * and only then reads HudRenderMgr, whose picture and meshes hold the state of the last draw.
 * AlphaOf and AreaOf look up an element's slot there to get its alpha and its area on the screen.
 * The random places come from fixed seeds, so the input is the same in each run.
 */
using DAraz.Pool;
using Data.Tests;
using Orvex;
using Orvex.Hud;
using Orvex.ZGame;
using VeltEngine;
using Xunit.Abstractions;

namespace World.Tests.Heads;

/// <summary>Many heads close together, and many blows.</summary>
[Collection(nameof(TableFiles))]
public class CrowdTests(ITestOutputHelper output)
{
    const float Frame = 1 / 60f;

    /// <summary>People who walk about, and a camera that turns.</summary>
    [Fact]
    public void A_crowd_that_moves_leaves_no_garbage() => HudStage.Run(eye =>
    {
        const int people = 400;
        // Shared by the place functions below and by Pass: raising it moves all the people at
        // once, without registering anything anew.
        var time = 0f;
        for (var id = 0; id < people; id++)
        {
            // Ids 0 to 399 fill x from -20 to 19, three heights and z from 20 to 59; id 85 has its
            // home at (-15, 2, 28).
            var home = new Vector3(id % 40 - 20, id / 40 % 3, 20 + id / 10);
            HudStage.Plate(id + 1, () => home + new Vector3(MathF.Sin(time), 0, MathF.Cos(time)), $"Wanderer {id}");
        }
        Assert.Equal(0, Garbage.Of(() => Pass(60)));
        Assert.True(HudRenderMgr.Instance.Picture!.Quads.Length > people);

        void Pass(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                time += Frame;
                eye.Rotation = Quaternion.Euler(0, 10 * MathF.Sin(time), 0);
                HudStage.Draw(Frame);
            }
        }
    });

    /// <summary>Whoever is shown is wholly to be seen, and stays for a while.</summary>
    [Fact]
    public void Names_in_a_throng_neither_run_through_each_other_nor_flicker() => HudStage.Run(eye =>
    {
        const int people = 30;
        var random = new Random(5);
        var titles = Enumerable.Range(1, people).Select(id =>
        {
            var place = new Vector3(random.NextSingle() * 4 - 2, 1.7f + random.NextSingle() * 0.3f, random.NextSingle() * 4 - 2);
            return HudStage.Plate(id, () => place, $"Wanderer {id}");
        }).ToArray();
        // A changedAt of 0 counts as no change yet, so a change in frame 0 starts no stretch, and
        // the first later one only sets the start.
        var (shownOf, changedAt, coveredFor) = (new bool[people], new float[people], new float[people]);
        var (longest, stays) = (0f, new List<float>());
        const int seconds = 20;
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            // One full turn in 20 seconds: frame 600 is second 10 and 180 degrees.
            var (now, angle) = (frame * Frame, frame * Frame / seconds * 360);
            eye.Rotation = Quaternion.Euler(8, angle, 0);
            // Forward follows from the rotation, so that is set first; the eye then circles 7 away
            // from the point at height 2.6 and keeps looking at it.
            eye.Position = new Vector3(0, 2.6f, 0) - eye.Forward * 7;
            HudStage.Draw(Frame);
            var view = HudStage.View;
            var shown = titles.Select(title => AlphaOf(title) > 0.5f).ToArray();
            for (var i = 0; i < people; i++)
            {
                // Time adds up only over frames in a row: being hidden, or covered by 5 per cent
                // or less, sets it back to 0.
                coveredFor[i] = shown[i] && CoveredShare(i, shown, view) > 0.05f ? coveredFor[i] + Frame : 0;
                longest = MathF.Max(longest, coveredFor[i]);
                if (shown[i] == shownOf[i])
                    continue;
                // Both kinds of stretch go in here, being shown and being hidden.
                if (changedAt[i] > 0)
                    stays.Add(now - changedAt[i]);
                changedAt[i] = now;
            }
            shownOf = shown;
        }
        output.WriteLine($"covered for {longest:0.00} s at most; {stays.Count} came or went, the shortest time between was {stays.Min():0.00} s; shown at the end: {shownOf.Count(one => one)}");
        Assert.True(longest < 0.25f, "Somebody who is shown is hidden by others for longer than it takes to make way");
        Assert.InRange(shownOf.Count(one => one), 8, people);
        // Fewer than one stretch in twenty may be shorter than 0.35 s: of 100, four pass and five
        // fail.
        Assert.True(stays.Count(one => one < 0.35f) * 20 < stays.Count, "Names flash up");

        // Tries the middles of 12 by 12 cells of the title's area. A point counts once, however
        // many titles lie over it, and only titles that are shown and nearer to the eye can cover
        // it. Of 144 points, 8 make 0.056, the first share above the 5 per cent allowed.
        float CoveredShare(int of, bool[] shown, in HudView view)
        {
            var area = AreaOf(titles[of], view);
            const int steps = 12;
            var covered = 0;
            for (var x = 0; x < steps; x++)
                for (var y = 0; y < steps; y++)
                {
                    var point = new Vector2(area.X + area.Width * (x + 0.5f) / steps, area.Y + area.Height * (y + 0.5f) / steps);
                    for (var i = 0; i < people; i++)
                        if (i != of && shown[i] && (titles[i].WorldPos - view.Eye).Length < (titles[of].WorldPos - view.Eye).Length && AreaOf(titles[i], view).Contains(point))
                        {
                            covered++;
                            break;
                        }
                }
            return covered / (float)(steps * steps);
        }
    });

    /// <summary>Five players strike one monster: for a second, each number that matters can be read.</summary>
    [Fact]
    public void Sixty_blows_a_second_hide_no_number_by_more_than_half() => HudStage.Run(eye =>
    {
        eye.Position = new(0, 2.5f, -9);
        var random = new Random(7);
        var (worst, bad, seen, most) = (0f, 0, 0, 0);
        for (var frame = 0; frame < 5 * 60; frame++)
        {
            // Of twenty frames four are own blows: frame 0 is critical, 5, 10 and 15 are plain,
            // and the other sixteen carry ENone.
            var isOwn = frame % 5 == 0;
            var request = ZObjectPool<HudNumberAddParam>.Shared.Rent();
            request.HudParam = new() { Number = 100 + random.Next(900), Pos = new(random.NextSingle() * 1.6f - 0.8f, 1 + random.NextSingle() * 1.6f, 0) };
            request.EffectType = !isOwn ? EHudNumberEffectType.ENone : frame % 20 == 0 ? EHudNumberEffectType.EPhysicalCritDamage : EHudNumberEffectType.EPhysicalDamage;
            HudNumberRender.Instance.AddHudNumber(request).Forget();
            HudStage.Draw(Frame);
            var view = HudStage.View;
            // Numbers with an alpha of 180 or less are left out, so faint ones neither hide others
            // nor count as hidden.
            var numbers = HudRenderMgr.Instance.GetMesh(EHudClass.ENumber).Elements.ToArray().Where(one => one.Alpha > 180).Select(one => AreaOf(one, view)).ToArray();
            most = Math.Max(most, HudNumberRender.Instance.Count);
            for (var i = 0; i < numbers.Length; i++)
                for (var j = 0; j < i; j++)
                {
                    // j stays below i, so each pair is measured once: four numbers give six pairs.
                    // The last assertion wants fewer than one pair in 500 above a half.
                    var hidden = numbers[i].SharedWith(numbers[j]);
                    worst = MathF.Max(worst, hidden);
                    bad += hidden > 0.5f ? 1 : 0;
                    seen++;
                }
        }
        output.WriteLine($"worst {worst:0.00}, {bad} of {seen} pairs above a half, {most} numbers at once");
        // Two seconds without new blows must be enough for the numbers to go and give back their
        // elements.
        for (var i = 0; i < 120; i++)
            HudStage.Draw(Frame);
        Assert.Equal((0, 0), (HudNumberRender.Instance.Count, HudRenderMgr.Instance.ElementCount));
        // Places are looked for by chance.
        Assert.True(bad * 500 < seen, $"{bad} of {seen}, {worst}");
    });

    [Fact]
    public void Blows_of_one_skill_add_up_where_the_first_was_and_others_stand_beside() => HudStage.Run(_ =>
    {
        // The first skill makes one place and the second adds another. Striking with the first
        // again must give the same set, so that blow has joined its number and not taken a third
        // place. Sorting keeps the order of the elements out of the comparison.
        Assert.Single(Strike(1));
        var both = Strike(2);
        Assert.Equal(2, both.Distinct().Count());
        Assert.Equal(both.Order(), Strike(1).Order());

        static string[] Strike(int skill)
        {
            var request = ZObjectPool<HudNumberAddParam>.Shared.Rent();
            request.HudParam = new() { Number = 100, Pos = new(0, 1, 5) };
            (request.EffectType, request.DamageType, request.Param1) = (EHudNumberEffectType.EPhysicalAddUp, EDamageHudType.EAddUp, skill);
            HudNumberRender.Instance.AddHudNumber(request).Forget();
            HudStage.Draw(Frame);
            return [.. HudRenderMgr.Instance.GetMesh(EHudClass.ENumber).Elements.ToArray().Select(one => $"{one.WorldPos}")];
        }
    });

    static float AlphaOf(HudTextBase element) => HudRenderMgr.Instance.Picture!.Places[element.Slot].Alpha;

    static Rect AreaOf(HudTextBase element, in HudView view)
    {
        // The element's own bounds are shifted by place.Move before they go to the view, so the
        // area follows an element that has made way.
        var (place, bounds) = (HudRenderMgr.Instance.Picture!.Places[element.Slot], element.Bounds);
        return view.AreaOf(place.Position, new(bounds.X + place.Move.X, bounds.Y + place.Move.Y, bounds.Width, bounds.Height), place.Scale);
    }
}
