using Orvex.ZGame.Timeline;
using VeltEngine.Timeline;

namespace Cutscene.Tests.Tracks;

/// <summary>What each kind of track changes while its clip runs, and whether that is back afterwards.</summary>
[Collection(nameof(RunningGame))]
public sealed partial class TrackTests
{
    /// <summary>For how long a change stays: a way that somebody has gone lasts until the story is over.</summary>
    enum Lasting { Clip, Viewing, Longer }

    /// <param name="See">something that the clip changes</param>
    sealed record Kind(Type Track, Func<TrackStage, object?> See, Lasting Lasting = Lasting.Clip);

    static IEnumerable<Kind> Kinds => [.. actors, .. screens];

    [Fact]
    public void Every_kind_of_track_has_its_line() =>
        Assert.Equal(typeof(ActorFaceTrack).Assembly.GetTypes().Where(type => type is { Namespace: "Cutscene", IsAbstract: false } && type.IsAssignableTo(typeof(TrackAsset))).Select(type => type.Name).Order(),
            Kinds.Select(kind => kind.Track.Name).Append(nameof(TTSTrack)).Order());

    public enum Ending { Played, Skipped, Paused, Stopped }

    [Theory]
    [InlineData(Ending.Played)]
    [InlineData(Ending.Skipped)]
    [InlineData(Ending.Paused)]
    [InlineData(Ending.Stopped)]
    public void Tracks_give_back_what_they_changed(Ending ending)
    {
        using var stage = new TrackStage();
        var kinds = Kinds.ToArray();
        stage.PassTo(TrackStage.Before);
        var before = Look();
        stage.PassTo(TrackStage.Within);
        var within = Look();
        Check(within, false);
        if (ending == Ending.Skipped)
            CutsceneManager.Instance.Skip(TrackStage.Row);
        else if (ending == Ending.Paused)
            CutsceneManager.Instance.Pause(TrackStage.Row);
        else if (ending == Ending.Stopped)
            CutsceneManager.Instance.Stop(TrackStage.Row, false, false);
        else
            stage.PassTo(TrackStage.After);
        stage.Stage.Frames(3);
        Check(Look(), true);

        object?[] Look() => Array.ConvertAll(kinds, kind => kind.See(stage));

        void Check(object?[] now, bool isOver)
        {
            var wrong = string.Join(", ", kinds.Index().Where(each => Equals(before[each.Index], now[each.Index]) != (isOver && each.Item.Lasting <= (ending == Ending.Stopped ? Lasting.Viewing : Lasting.Clip)))
                .Select(each => $"{each.Item.Track.Name}: {before[each.Index]} {now[each.Index]}"));
            Assert.True(wrong == "", wrong);
        }
    }
}
