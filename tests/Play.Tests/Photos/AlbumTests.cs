/*
 * Checks the photo album, the loading of pictures from the web and the choice of a filter. Album
 * tests go through the script module, with a small native texture as the photo and user data of a
 * made-up character, which Dispose clears. For web pictures a local listener answers in the
 * background by the last part of the address, while the game runs frames until the client is done.
 */
using System.Net;
using Orvex.Utility;
using Orvex.Utility.Native;
using Orvex.ZGame;
using VeltEngine;
using static Play.Tests.Scripts;

namespace Play.Tests.Photos;

/// <summary>Photos that are kept, and pictures that something is wrong with.</summary>
[Collection(nameof(RunningGame))]
public sealed class AlbumTests : IDisposable
{
    const uint Character = 41;
    /// <summary>
    /// Put before each script, as every one of them needs the module in a local of its own.
    /// </summary>
    const string Album = "local Album = require('play.album') ";

    readonly RunningGame game;
    readonly NativeTexture drawn = NativeTextureManager.Instance.Get(new Texture2D(4, 2, TextureFormat.RGBA32, false), 0)!;

    public AlbumTests(RunningGame game)
    {
        this.game = game;
        LocalUserDataManager.InitAccountLocalUserData("album");
        LocalUserDataManager.InitCharacterLocalUserData(Character);
    }

    public void Dispose()
    {
        NativeTextureManager.Instance.Remove(drawn);
        LocalUserDataManager.ClearCharacterSaveInfo();
        LocalUserDataManager.UnInitCharacterLocalUserData();
        LocalUserDataManager.UnInitAccountLocalUserData();
    }

    [Fact]
    public void A_photo_is_found_again_as_it_was_edited()
    {
        Run($"{Album} assert(Album.Add({drawn.Id}, 4, 2)) local photos = Album.Photos() photos[1].light, photos[1].filter = 20, 'warm' Album.Save(photos)");
        // Closing and opening the user data makes the album come from what was stored and not from
        // memory.
        LocalUserDataManager.UnInitCharacterLocalUserData();
        LocalUserDataManager.InitCharacterLocalUserData(Character);
        // A stored number may come back as a float, which Lua would write as 20.0; tointeger makes
        // it 20 again.
        Assert.Equal("20 warm", Eval<string>($"{Album} local photo = Album.Photos()[1] return math.tointeger(photo.light) .. ' ' .. photo.filter"));

        // The path is fetched before the deletion, as the list is empty afterwards.
        var path = Eval<string>($"{Album} return Album.Photos()[1].path");
        Assert.True(File.Exists(path));
        Run($"{Album} local photos = Album.Photos() Album.Delete(photos, photos[1]) assert(#Album.Photos() == 0)");
        Assert.False(File.Exists(path));
    }

    [Fact]
    public void A_photo_that_there_is_no_room_for_leaves_nothing_behind()
    {
        string originals = ZPath.PersistentDataPath + "/OriginalPhoto", small = ZPath.PersistentDataPath + "/ThumbnailPhoto";
        if (Directory.Exists(small))
            Directory.Delete(small, true);
        // A plain file where the folder of small pictures belongs makes saving the small one fail,
        // and the original must then not stay behind either.
        File.WriteAllText(small, "no folder");
        // Other originals may lie in the folder already, so only the count before and after is
        // compared.
        var before = Count();
        Assert.False(Eval<bool>($"{Album} return Album.Add({drawn.Id}, 4, 2)"));
        File.Delete(small);
        Assert.Equal((before, 0), (Count(), Eval<int>($"{Album} return #Album.Photos()")));

        int Count() => Directory.Exists(originals) ? Directory.GetFiles(originals).Length : 0;
    }

    [Theory]
    [InlineData("whole", true)]
    [InlineData("cut", false)]
    [InlineData("wide", false)]
    [InlineData("text", false)]
    [InlineData("missing", false)]
    [InlineData("http://example.com/whole", false)]   // others could read it on its way
    public void Pictures_of_others_are_shown_when_they_are_pictures(string name, bool isShown)
    {
        using var listener = WebListener.Start(out var address);
        // Not awaited: it answers for as long as the listener lives, and ends with the exception
        // that the closed listener throws.
        _ = Answer(listener);
        var frames = CameraFrameCtrl.Instance;
        var picture = frames.ReadPhotoToHttp(name.StartsWith("http") ? name : address + name, DAraz.ZCancelSource.NeverCancelToken).AsTask();
        game.Until(() => picture.IsCompleted);
        // A positive result is the id of a native texture, which the test must remove itself;
        // anything else means that no picture came.
        Assert.Equal(isShown, picture.Result > 0);
        if (isShown)
            NativeTextureManager.Instance.Remove(picture.Result);
    }

    [Fact]
    public void Filters_that_nobody_knows_leave_a_photo_as_it_is()
    {
        var change = CameraFrameCtrl.Instance.SetAlbumSecondFilter("no such filter").AsTask();
        game.Until(() => change.IsCompleted);
        Assert.True(change.IsCompletedSuccessfully);
        Assert.Null(Halvor.Rendering.ZPhotoPass.Instance?.filter);
    }

    async Task Answer(HttpListener listener)
    {
        // For a picture that it doesn't get the client asks again.
        while (true)
        {
            var context = await listener.GetContextAsync();
            var picture = ImageCodec.Png(drawn.MainTexture!);
            // Only the last part of the path decides. The cut picture lacks its final 20 bytes,
            // and names without a case, such as missing, become a 404.
            var body = context.Request.Url!.Segments[^1] switch
            {
                "whole" => picture,
                "cut" => picture[..^20],
                "wide" => Wide(),
                "text" => "no picture"u8.ToArray(),
                _ => null,
            };
            if (body == null)
                context.Response.StatusCode = 404;
            else
                context.Response.OutputStream.Write(body);
            context.Response.Close();
        }
    }

    static byte[] Wide()
    {
        // This is a whole PNG, refused although nothing in it is damaged: 5000 pixels wide and 1
        // high.
        var picture = new Texture2D(5000, 1, TextureFormat.RGBA32, false);
        return ImageCodec.Png(picture);
    }
}
