/*
 * Plays short generated videos through MovieImage and checks its callbacks, its colour and its
 * playing state. The callbacks append to one shared list, and the waits go by its length or last
 * entry, so the steps depend on their order.
 */
using Data.Tests;
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class MovieTests : WidgetStage
{
    [Fact]
    public void A_film_tells_of_its_beginning_and_end_and_when_it_cannot_be_read()
    {
        var (film, heard) = (Make<MovieImage>(canvas, "film"), new List<string>());
        film.AddListener(() => heard.Add("started"), () => heard.Add("completed"), _ => heard.Add("broken"));
        film.Prepare("file://" + VideoSample.Write(500, new Color32(255, 0, 0, 255), new Color32(0, 0, 255, 255)), false, true);
        Until(() => heard.Count == 2);
        Assert.Equal(["started", "completed"], heard);
        // Its last picture stays until somebody stops it.
        var picture = film.GetComponent<RawImage>()!;
        Assert.Equal(Color.White, picture.color);
        // Stop takes the colour from white to all zeros, which hides the last picture.
        film.Stop();
        Assert.Equal(default, picture.color);
        var errors = LoggedErrors.During(() =>
        {
            film.Prepare("file:///nowhere.mp4", false, true);
            Until(() => heard.Count == 3);
            // The empty path has to come last, because errors[^1] is checked for its message while
            // heard still ends with "broken" from the missing file.
            film.Prepare("", false, true);
        });
        Assert.Equal("broken", heard[^1]);
        Assert.Contains("[VideoPlayer]path is empty", errors[^1]);
        film.Scenode.SetActive(false);
        Assert.False(film.isPlaying);
        // One that its template names plays when it is asked to, without having been prepared.
        var named = Make<MovieImage>(canvas, "named", ("RelativePath", "file://" + VideoSample.Write(500, new Color32(255, 0, 0, 255))));
        // Five frames give the film the chance to start by itself, which it must not do.
        Frames(5);
        Assert.False(named.isPlaying);
        named.AddListener(() => heard.Add("named"), null, null);
        named.PlayCurrent(true);
        Until(() => heard[^1] == "named");
    }
}
