/*
 * Runs a small generated MP4 through the video classes in a headless engine and checks events, the
 * picture at a given time, damaged files and the place of the picture in its target. xUnit makes a
 * new instance for each case, so each has its own file, player and event list. The player's
 * callbacks fill that list while StepUntil steps the engine, and the assertions read it
 * afterwards.
 */
using System.Runtime.CompilerServices;
using VeltEngine;

namespace Engine.Tests;

public sealed class VideoTests : IDisposable
{
    static readonly Color32 red = new(255, 0, 0, 255), green = new(0, 255, 0, 255), blue = new(0, 0, 255, 255);

    /// <summary>
    /// Three pictures of 100 ms make 0.3 s. As a field initializer this runs before the constructor
    /// starts the engine.
    /// </summary>
    readonly string file = VideoSample.Write(100, red, green, blue);
    readonly List<string> events = [];
    readonly VideoPlayer player;

    public VideoTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        player = new Scenode("video").AddComponent<VideoPlayer>();
        player.Prepared += _ => events.Add("prepared");
        player.Started += _ => events.Add("started");
        player.LoopPointReached += _ => events.Add("end");
        player.Error += (_, message) => events.Add(message);
    }

    public void Dispose()
    {
        EngineHost.Stop();
        File.Delete(file);
    }

    /// <summary>Decoding takes real time, which the video does not feel in short frames.</summary>
    static void StepUntil(Func<bool> isDone, float dt = 0.001f, [CallerArgumentExpression(nameof(isDone))] string what = "") => Wait.Until(isDone, () =>
    {
        EngineHost.Step(dt);
        Thread.Sleep(1);
    }, what);

    [Theory]
    [InlineData(false, "prepared started end")]
    [InlineData(true, "prepared started end started end")]
    public void A_video_tells_where_it_is(bool loops, string expected)
    {
        player.Url = file;
        player.IsLooping = loops;
        player.SkipOnDrop = false;
        player.Play();
        // Waiting for the number of events also ends the looping case, where the player is still
        // playing after its second end.
        StepUntil(() => events.Count >= expected.Split(' ').Length, 0.05f);
        Assert.Equal(expected, string.Join(' ', events));
        Assert.Equal(loops, player.IsPlaying);
    }

    [Fact]
    public void A_display_shows_nothing_between_two_videos()
    {
        var media = new Scenode("media").AddComponent<MediaPlayer>();
        var display = new Scenode("canvas", typeof(Canvas)).AddComponent<VeltEngine.UI.MediaDisplay>();
        display.Player = media;
        // The second round makes a reopened player bring back the mesh that closing has emptied.
        for (var i = 0; i < 2; i++)
        {
            media.Open(file);
            EngineHost.Step(0.001f);
            StepUntil(() => display.Renderer.Mesh.Count > 0);
            media.Close();
            EngineHost.Step(0.001f);
            Assert.Equal(0, display.Renderer.Mesh.Count);
        }
    }

    [Fact]
    public void Each_picture_is_shown_at_its_time()
    {
        using var video = new VideoPlayback(file);
        StepUntil(video.TryOpen);
        // Red lasts until 0.1, green until 0.2 and blue until 0.3. The times try both sides of a
        // change (0.099 and 0.1), the very end, which keeps blue, and a jump backwards from 0.3 to
        // 0.05.
        foreach (var (time, color) in new[] { (0, red), (0.099, red), (0.1, green), (0.25, blue), (0.3, blue), (0.05, red) })
        {
            video.Time = time;
            StepUntil(() => video.Advance(0, true) || Near(video.Picture!.GetPixels<Color32>()[0], color));
            Assert.True(Near(video.Picture!.GetPixels<Color32>()[0], color), $"{time}: {video.Picture!.GetPixels<Color32>()[0]}");
        }
    }

    /// <summary>
    /// JPEG is lossy, so the differences in red, green and blue may add up to 19. Alpha is not
    /// compared.
    /// </summary>
    static bool Near(Color32 a, Color32 b) => Math.Abs(a.R - b.R) + Math.Abs(a.G - b.G) + Math.Abs(a.B - b.B) < 20;

    [Fact]
    public void Files_that_are_no_such_video_are_reported()
    {
        var whole = File.ReadAllBytes(file);
        var bad = new List<byte[]> { new byte[] { }, whole[..^20], "not a video at all"u8.ToArray() };
        // No damage to the index may do more than be reported.
        var index = whole.AsSpan().IndexOf("moov"u8);
        // Starts at the size of moov, 4 bytes before its name, and takes every third byte from
        // there to the end. Each copy has just one byte inverted, so a 0 becomes 255.
        for (var at = index - 4; at < whole.Length; at += 3)
            bad.Add([.. whole[..at], (byte)~whole[at], .. whole[(at + 1)..]]);
        foreach (var bytes in bad)
        {
            File.WriteAllBytes(file, bytes);
            events.Clear();
            player.Url = file;
            player.Prepare();
            StepUntil(() => events.Count > 0);
            // A changed byte may do no harm, so a lone "prepared" passes too. Otherwise the first
            // message must begin with the file's path and the player must not be prepared.
            Assert.True(events is ["prepared"] || events[0].StartsWith(file) && !player.IsPrepared);
            player.Stop();
        }
    }

    /// <summary>
    /// Filling the height scales 200 by 60 up to 333.33 by 100, and half of the surplus lies on
    /// each side: (200 - 333.33) / 2 = -66.67. Filling the width needs no scaling and leaves (100 -
    /// 60) / 2 = 20 above and below. FitInside takes the smaller of these scales, FitOutside the
    /// larger.
    /// </summary>
    [Theory]
    [InlineData(VideoAspect.None, 0, 20, 200, 60)]
    [InlineData(VideoAspect.FitVertically, -66.67f, 0, 333.33f, 100)]
    [InlineData(VideoAspect.FitHorizontally, 0, 20, 200, 60)]
    [InlineData(VideoAspect.FitInside, 0, 20, 200, 60)]
    [InlineData(VideoAspect.FitOutside, -66.67f, 0, 333.33f, 100)]
    [InlineData(VideoAspect.Stretch, 0, 0, 200, 100)]
    public void A_video_lies_in_the_middle_of_its_target(VideoAspect aspect, float x, float y, float width, float height)
    {
        var place = VideoPlayer.Place(new(200, 60), new(200, 100), aspect);
        Assert.Equal([x, y, width, height], new[] { place.X, place.Y, place.Width, place.Height }.Select(v => MathF.Round(v, 2)));
    }
}
