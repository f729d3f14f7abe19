using DAraz;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using VeltEngine;

namespace Cutscene.Tests.Tracks;

/// <summary>The cutscene that has one track of each kind, with clips from half a second to two.</summary>
sealed class TrackStage : IDisposable
{
    public const int Row = 201;
    public const float Before = 0.3f, Within = 1.5f, After = 2.5f;

    public TrackStage()
    {
        Stage = new Stage().Player();
        Stage.Until(() => Stage.Me.Model!.Loaded);
        var playing = CutsceneManager.Instance.PlayCutscene(new() { Id = Row, BeforeInit = controller => controller.Transform.Position = Stage.Me.GetAttrGoPosition() }, false);
        Stage.Until(() => playing.Status != VeltTaskStatus.Pending);
        Assert.True(playing.GetAwaiter().GetResult());
        Controller = VeltObject.FindFirst<TimelineController>()!;
        (Player, Woman) = (Find("演员_player"), Find("演员_woman"));
    }

    public Stage Stage { get; }
    public TimelineController Controller { get; }

    /// <summary>Who plays the player, and the one beside him.</summary>
    public ActorModelData Player { get; }
    /// <inheritdoc cref="Player"/>
    public ActorModelData Woman { get; }

    public void PassTo(float time) => Stage.Until(() => Controller.director!.Time >= time);

    public void Dispose()
    {
        CutsceneManager.Instance.StopAllCutscenes();
        Stage.Dispose();
    }

    ActorModelData Find(string name)
    {
        Assert.True(Controller.TryGetActorModelData(name, out var actor));
        return actor;
    }
}
