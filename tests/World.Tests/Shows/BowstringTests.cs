/*
 * Steps a bow by hand at 30 frames a second and reads the string from its line renderer. The
 * string is first at rest, then pulled to a hand, then let go. A static engine is started and
 * stopped around each test.
 */
using System.Reflection;
using Orvex.ZGame;
using VeltEngine;

namespace World.Tests.Shows;

public sealed class BowstringTests : IDisposable
{
    const float Frame = 1 / 30f;

    public BowstringTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose() => EngineHost.Stop();

    [Fact]
    public void A_string_follows_the_hand_and_springs_back()
    {
        var bow = new Scenode("bow");
        bow.Transform.Position = new(5, 0, 0);
        var line = bow.AddComponent<LineRenderer>();
        // Three points at the heights -1, 0 and 1; the middle one is what the hand pulls.
        var points = Enumerable.Range(-1, 3).Select(height =>
        {
            var point = new Scenode("point").Transform;
            point.SetParent(bow.Transform, false);
            point.LocalPosition = new(0, height, 0);
            return point;
        }).ToArray();
        var bowstring = bow.AddComponent<ZWeaponBowstringMono>();
        // The field is private, so it is filled by reflection, and before the first step, in which
        // the string is first drawn.
        typeof(ZWeaponBowstringMono).GetField("linePoints_", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(bowstring, points);
        EngineHost.Step(Frame);
        Assert.Equal([new(0, -1, 0), default, new(0, 1, 0)], [line.GetPosition(0), line.GetPosition(1), line.GetPosition(2)]);

        // In world space. The bow stands at x = 5, so in the bow's own space the hand is at (0, 0,
        // -1).
        var hand = new Vector3(5, 0, -1);
        bowstring.SetSyncPosition(() => hand);
        EngineHost.Step(Frame);
        Assert.Equal(-1, line.GetPosition(1).Z, 0.001f);
        // A hand that is gone holds the string where it was.
        hand = default;
        EngineHost.Step(Frame);
        Assert.Equal(-1, line.GetPosition(1).Z, 0.001f);

        bowstring.Reset();
        EngineHost.Step(Frame);
        // One frame after the release the string is still 0.382 away from rest. Ten more frames, a
        // third of a second, bring it exactly to zero.
        Assert.Equal(-0.382f, line.GetPosition(1).Z, 0.001f);
        for (var i = 0; i < 10; i++)
            EngineHost.Step(Frame);
        Assert.Equal(default, line.GetPosition(1));
    }
}
