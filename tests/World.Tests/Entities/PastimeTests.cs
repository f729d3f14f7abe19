/*
 * Drives the component that gives a standing NPC its random animations by hand, with chosen
 * lengths of time. The clip now playing is read from the attribute that overrides the animation,
 * where an empty name means rest.
 */
using Orvex.ZGame;
using Zproto;

namespace World.Tests;

/// <summary>People who stand about.</summary>
public sealed class PastimeTests : IDisposable
{
    const int Gardener = 7;

    /// <summary>Clips that nobody knows take a second; the table says for how long people rest after one.</summary>
    const float Length = 1, Rest = 15;

    readonly Scene scene = new();

    public void Dispose() => scene.Dispose();

    [Fact]
    public void They_do_one_thing_after_the_other_with_rests_between_and_nothing_while_they_are_busy()
    {
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1, Gardener);
        npc.StateMachine.EnterState(EActorState.ActorStateDefault);
        var pastimes = npc.GetComponent<ZStateRandomAnimComp>()!;
        var done = new List<string>();
        for (var i = 0; i < 20; i++)
        {
            done.Add(Clip());
            // 1.1 seconds go just past the end of a clip, and the 15 after that bring the next
            // one.
            pastimes.Update(Length + 0.1f);
            Assert.Equal("", Clip());
            pastimes.Update(Rest);
        }
        Assert.Equal(["cheer", "wave"], done.Distinct().Order());
        // Pairs each clip with its successor, so cheer, wave, cheer gives two pairs, and none may
        // hold the same clip twice.
        Assert.All(done.Zip(done.Skip(1)), two => Assert.NotEqual(two.First, two.Second));

        var last = Clip();
        npc.StateMachine.EnterState(EActorState.ActorStateAction);
        Assert.Equal("", Clip());
        npc.StateMachine.EnterState(EActorState.ActorStateDefault);
        // An interrupted clip is taken up again on return, instead of a new one being drawn.
        Assert.Equal(last, Clip());

        string Clip() => npc.GetAttr<AnimBaseData>(EAttrModelType.EModelAnimOverrideByName)!.clipNames[0];
    }
}
