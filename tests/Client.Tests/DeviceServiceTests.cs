/*
 * Runs the Android platform code on a desktop, with Albums answering for Android's Environment
 * class, and checks how permission requests are answered. Pictures land in a temporary folder that
 * the constructor makes and Dispose deletes.
 */
using Halvor.Plugins;
using Orvex.SDK;
using VeltEngine;

namespace Client.Tests;

public sealed class DeviceServiceTests : IDisposable
{
    /// <summary>
    /// Static because Albums and Album are reached without the test's instance; each test sets a
    /// new folder.
    /// </summary>
    static string? album;

    readonly PlatformStandIn folders = new("android.os.Environment", typeof(Albums));

    public DeviceServiceTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        album = Directory.CreateTempSubdirectory("album").FullName;
    }

    public void Dispose()
    {
        folders.Dispose();
        Directory.Delete(album!, true);
        EngineHost.Stop();
    }

    /// <summary>
    /// Method names are spelled as in Android's Environment and File, whose calls they answer. The
    /// kind is ignored.
    /// </summary>
    static class Albums
    {
        public static Album getExternalStoragePublicDirectory(string kind) => new();
    }

    sealed class Album
    {
        public string getAbsolutePath() => album!;
    }

    [Fact]
    public void Pictures_go_into_the_programs_folder_of_the_album()
    {
        IPlatform platform = new AndroidPlatform();
        byte[] picture = [1, 2, 3];
        Assert.True(platform.SaveImageToAlbum(picture, "trips"));
        var saved = Assert.Single(Directory.GetFiles(Path.Combine(album!, Application.Product, "trips"), "*.png"));
        Assert.Equal(picture, File.ReadAllBytes(saved));
        // With a path and no folder name the picture goes directly into the program's folder.
        // GetFiles doesn't look into "trips", so the first picture isn't counted here.
        Assert.True(platform.SaveImageToAlbum(saved, null));
        Assert.Equal(picture, File.ReadAllBytes(Assert.Single(Directory.GetFiles(Path.Combine(album!, Application.Product)))));

        // A source file that doesn't exist gives false, not an exception.
        Assert.False(platform.SaveImageToAlbum(saved + ".none", null));
    }

    [Fact]
    public void A_permission_is_answered_once_and_an_unknown_one_refused_at_once()
    {
        var answers = new List<bool>();
        // Neither 7 nor -1 is a known permission, and both callbacks have run before any frame is
        // stepped.
        ZDevices.RequestPermission((PlatformPermission)7, answers.Add);
        ZDevices.RequestPermission((PlatformPermission)(-1), answers.Add);
        Assert.Equal([false, false], answers);
        ZDevices.RequestPermission(PlatformPermission.Camera, answers.Add);
        // Five frames leave time for a second answer, which would show as a fourth entry.
        for (var frame = 0; frame < 5; frame++)
            EngineHost.Step(0.02f);
        Assert.Equal([false, false, true], answers);
    }
}
