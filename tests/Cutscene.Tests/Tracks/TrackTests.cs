using Orvex.ZGame.Timeline;
using VeltEngine.Timeline;

namespace Cutscene.Tests.Tracks;

/// <summary>What each kind of track changes while its clip runs, and whether that is back afterwards.</summary>
[Collection(nameof(RunningGame))]
public sealed partial class TrackTests
{
    /// <summary>Sounds fade out.</summary>
    const float Fade = 0.7f;

    /// <param name="See">something that the clip changes; what the whole game has needs no stage</param>
    /// <param name="Stays">the change outlives the clip, as a way does that somebody has gone</param>
    sealed record Kind(Type Track, Func<TrackStage, object?> See, bool Stays = false);

    static IEnumerable<Kind> Kinds => [.. actors, .. screens, .. pictures];

    [Fact]
    public void Every_kind_of_track_has_its_line() =>
        Assert.Equal(typeof(ActorFaceTrack).Assembly.GetTypes().Where(type => type is { Namespace: "Cutscene", IsAbstract: false } && type.IsAssignableTo(typeof(TrackAsset))).Select(type => type.Name).Order(),
            Kinds.Select(kind => kind.Track.Name).Append(nameof(TTSTrack)).Order());

    /// <summary>The second viewing begins as the first did.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Tracks_give_back_what_they_changed(bool isSkipped)
    {
        using var stage = new TrackStage();
        var kinds = Kinds.ToArray();
        stage.PassTo(TrackStage.Before);
        var before = Look();
        stage.PassTo(TrackStage.Within);
        Check(false);
        if (isSkipped)
        {
            Run("Z.UIMgr:Back()");
            stage.Stage.Frames(2);
            Assert.True(stage.Controller.director!.Time >= 4);
        }
        else
            stage.PassTo(TrackStage.After);
        stage.Stage.Pass(Fade);
        Check(true);

        object?[] Look() => Array.ConvertAll(kinds, kind => kind.See(stage));

        void Check(bool isOver)
        {
            var wrong = string.Join(", ", kinds.Zip(before, Look()).Where(each => Equals(each.Second, each.Third) != (isOver && !each.First.Stays)).Select(each => $"{each.First.Track.Name}: {each.Second} {each.Third}"));
            Assert.True(wrong == "", wrong);
        }
    }

    [Fact]
    public void Who_leaves_in_the_middle_hears_and_sees_nothing_of_it_any_more()
    {
        var before = Look();
        using var stage = new TrackStage();
        stage.PassTo(TrackStage.Within);
        Assert.NotEqual(before, Look());
        CutsceneManager.Instance.StopCutscene(TrackStage.Row, false);
        stage.Stage.Pass(Fade);
        Assert.Equal(before, Look());

        object?[] Look() => Array.ConvertAll(screens, kind => kind.See(null!));
    }
}
