/*
 * Checks that a HeadIK turns a head to a point in the time it is given and then lets it go. The
 * test builds a body, neck and head, plays a looping clip that holds them still, and steps the
 * engine by hand while it measures the angle between the head's forward axis and the point. It
 * runs with the component on the body itself, and on a node of its own that is handed the body's
 * AnimPlayer.
 */
using Data.Tests;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Playback;

namespace World.Tests.Animation;

public class CreatureLookTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Heads_turn_to_a_point_and_back(bool isOnBody)
    {
        using var loader = new RunningLoader();
        var body = new Scenode("beast", typeof(Animator), typeof(AnimPlayer)).Transform;
        var neck = Child(body, "neck", new(0, 1, 0));
        var head = Child(neck, "head", new(0, 0.3f, 0.2f));
        body.GetComponent<Animator>()!.Rebind();
        body.GetComponent<AnimPlayer>()!.Play(new AnimationClip(new ClipData { Length = 1, IsLooping = true, Tracks = [Still("neck"), Still("neck/head")] }) { Name = "still" });
        var look = (isOnBody ? body.Scenode : new("look")).AddComponent<HeadIK>();
        look.AnimPlayer = isOnBody ? null : body.GetComponent<AnimPlayer>();
        (look.Head, look.AimAxis, look.LookAtHandle!.Position) = (head, HeadIK.EAxis.Forward, new(2, 1.3f, 2));

        look.ActiveInTime(0.5f);
        EngineHost.Step(0);   // time stands still
        Step();
        var halfway = Off();
        Step();
        Step();
        Assert.InRange(Off(), 0, 5);
        // The head starts about 48 degrees off (2 to the side, 1.8 ahead), so 5 to 44 means it is
        // under way.
        Assert.InRange(halfway, 5, 44);
        look.CloseInTime(0.5f);
        EngineHost.Step(0);
        Assert.True(look.Active);
        Step();
        Step();
        Step();
        Assert.Equal((false, 0), (look.Active, MathF.Round(Vector3.Angle(head.Forward, Vector3.Forward))));

        float Off() => Vector3.Angle(head.Forward, look.LookAtHandle!.Position - head.Position);
    }

    static void Step()
    {
        // A quarter of a second, half of the time given for a turn.
        for (var i = 0; i < 5; i++)
            EngineHost.Step(0.05f);
    }

    /// <summary>
    /// The curves are x, y, z and w; with w alone at 1 they give the identity rotation.
    /// </summary>
    static ClipTrack Still(string path) => new() { Path = path, Kind = TrackKind.Rotation, Curves = [[new()], [new()], [new()], [new() { Value = 1 }]] };

    static Transform Child(Transform parent, string name, Vector3 place)
    {
        var child = new Scenode(name).Transform;
        child.SetParent(parent, false);
        child.LocalPosition = place;
        return child;
    }
}
