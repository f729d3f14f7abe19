using DAraz;
using DAraz.Pool;
using Halvor.Rendering;
using Orvex;
using Orvex.Core;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using VeltEngine;
using VeltEngine.Timeline;
using ZResource;

namespace Cutscene.Tests.Tracks;

/// <summary>The cutscene that has one track of each kind, with clips from half a second to two.</summary>
sealed class TrackStage : IDisposable
{
    public const int Row = 201;
    public const float Before = 0.3f, Within = 1.5f, After = 2.5f;

    readonly ZScriptableRendererPass[] passes = [new ZCompositionAfterLightingPass(), new ShadowCharacterPass(), new ZGlobalParamsPass()];
    readonly bool wasLow;
    readonly List<(TrackAsset Track, TimelineClip Clip)> added = [];
    Scenode? land;

    public TrackStage()
    {
        foreach (var pass in passes)
            pass.AfterInitialized();
        Stage = new Stage().Player();
        var making = ZResLoader.Instance.CreateInstanceAsync("environment/world", ZCancelSource.NeverCancelToken);
        Stage.Until(() => making.Status != VeltTaskStatus.Pending);
        land = making.GetAwaiter().GetResult()!;
        Stage.Until(() => Stage.Me.Model!.Loaded);
        Stage.Me.Model!.SetAttr(EAttrModelType.EModelPinchHeight, 1.1f);
        // The last viewing fades out, and the first would wait for the screen.
        Stage.Until(() => !TrackTests.IsPlaying(TrackTests.Voice));
        TrackTests.Run("Z.UIMgr:Open('cutscene')");
        Stage.Until(() => TrackTests.Ask<bool>("Z.UIMgr.open.cutscene.isReady == true"));
        TrackTests.Run("Z.UIMgr:Close('cutscene')");
        (GlobalParameters.SceneLowQuality, wasLow) = (false, GlobalParameters.SceneLowQuality);
        var playing = CutsceneManager.Instance.PlayCutscene(new() { Id = Row, BeforeInit = Prepare }, false);
        Stage.Until(() => playing.Status != VeltTaskStatus.Pending);
        Assert.True(playing.GetAwaiter().GetResult());
        Controller = VeltObject.FindFirst<TimelineController>()!;
        (Player, Woman) = (Find("演员_player"), Find("演员_woman"));
        Player.HumanIK!.IKType = EAnimIKType.EMove;
    }

    public Stage Stage { get; }
    public TimelineController Controller { get; }

    /// <summary>Who plays the player, and the one beside him.</summary>
    public ActorModelData Player { get; }
    /// <inheritdoc cref="Player"/>
    public ActorModelData Woman { get; }

    /// <summary>The scene goes on with one more clip.</summary>
    public void Add(TrackAsset track, double start, double end, PlayableAsset asset)
    {
        var clip = new TimelineClip { Start = start, Duration = end - start, Asset = asset };
        added.Add((track, clip));
        track.Clips.Add(clip);
        Controller.director!.RebuildGraph();
    }

    public void PassTo(float time) => Stage.Until(() => Controller.director!.Time >= time);

    public void Dispose()
    {
        GlobalParameters.SceneLowQuality = wasLow;
        CutsceneManager.Instance.StopAllCutscenes();
        foreach (var (track, clip) in added)
            track.Clips.Remove(clip);
        ZResLoader.Instance.ReleaseInstance(ref land!);
        foreach (var pass in passes)
            pass.AfterDisposed(true);
        Stage.Dispose();
    }

    void Prepare(TimelineController controller)
    {
        controller.Transform.Position = Stage.Me.GetAttrGoPosition();
        FarshoreEnvInterface.instance!.SetVirtualComp(controller.Scenode.GetComponentInChildren<FarshoreEnvVirtualCom>());
        var way = ZObjectPool<ZPathWayItem>.Shared.Rent();
        way.Points.Add(new ZPathWayPoint());
        way.Points.Add(new ZPathWayPoint { Position = new(3, 0, 0) });
        var walk = (ActorPathTrack)((TimelineAsset)controller.director!.Asset!).OutputTracks.First(track => track is ActorPathTrack);
        ((ActorPath)walk.Clips[0].Asset!).behaviour!.Data.Path = way;
    }

    ActorModelData Find(string name)
    {
        Assert.True(Controller.TryGetActorModelData(name, out var actor));
        return actor;
    }
}
