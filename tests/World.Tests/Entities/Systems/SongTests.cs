/*
 * Lets the bar of a song fill through engine steps and counts the events that report its end.
 * SingGuideSystem does the work; the test puts the component in place and listens on the world.
 */
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using VeltEngine;
using VeltEngine.Container;
using Zproto;

namespace World.Tests;

/// <summary>Bars that fill while somebody sings.</summary>
public sealed class SongTests : IDisposable
{
    readonly Scene scene = new(builder =>
    {
        builder.Register(typeof(ZPureEntityQuery<SingGuideComponent>), Lifetime.Singleton).AsInterfaces();
        builder.RegisterEntryPoint<SingGuideSystem>();
    });

    public void Dispose() => scene.Dispose();

    /// <summary>Also one whose time has passed when it begins.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(0.9f, 2)]
    public void A_song_ends_once_with_its_bar(float begun, int frames)
    {
        var player = Scene.Add<PlayerEnt>(EEntityType.EntChar, 1);
        Scene.Entities.PlayerUuid = player.Uuid;
        var ends = 0;
        var handler = new ZEventHandler<int>(_ => ends++);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.SkillStageBreakTiming_EStageTrigger_SingingEnd, handler);
        // Replaces the whole component in place, through the reference that Get returns.
        player.PureComponents.Get<SingGuideComponent>() = new() { Value = begun, MaxValue = 1 };
        for (var frame = 1; frame <= 4; frame++)
        {
            // From 0.9 the bar reaches 0.96 and then 1.02, so it ends in the second frame; one
            // that begins full ends in the first. The remaining frames must not end it again.
            EngineHost.Step(0.06f);
            Assert.Equal(frame < frames ? 0 : 1, ends);
        }
        // The world is a singleton and would keep the handler beyond this test.
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.SkillStageBreakTiming_EStageTrigger_SingingEnd, handler);
    }
}
