/*
 * Signs a player in to a local world and follows photos from the server's list to the screen that
 * shows them. The first test works on the shared screen manager: it counts photos per screen,
 * takes addresses in turn and then replaces the list by hand. The second puts a billboard on a
 * bare node and swaps the static download delegate for a queue of open tasks, so that the test
 * decides when each photo arrives. Both begin only when screen 1 has its two photos.
 */
using Orvex;
using Orvex.Utility.Native;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Lake;

/// <summary>Photos on the screens by the lake.</summary>
[Collection(nameof(RunningGame))]
public sealed class ScreenTests
{
    [Fact]
    public void Photos_of_the_server_take_turns_and_those_from_elsewhere_are_left_out()
    {
        using var world = new LocalWorld();
        var screens = ZUnionElectronicScreenMgr.Instance;
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        world.Until(() => screens.GetPhotoCount(1) == 2);
        // With two photos the turn starts over at the third call, so the addresses come as a, b,
        // a.
        string[] shown = [screens.GetNextTextureStovrUrl(2), screens.GetNextTextureStovrUrl(2), screens.GetNextTextureStovrUrl(2)];
        Assert.NotEqual(shown[0], shown[1]);
        Assert.Equal(shown[0], shown[2]);
        var photo = world.Await(screens.LoadNextImage(shown[0], DAraz.ZCancelSource.NeverCancelToken));
        Assert.NotNull(photo);
        NativeTextureManager.Instance.Remove(photo);

        var wall = UnionEScreenInfo.Rent();
        wall.PhotoGraphs = RepeatedField<PhotoGraphShow>.Rent();
        // Of these three only the last counts: the first has a foreign address, the second a known
        // address but the thumbnail type. That leaves one photo for screen 1.
        wall.PhotoGraphs.Add(PhotoOf(("https://elsewhere.example/a.png", EPictureType.ECameraRender), (shown[0], EPictureType.ECameraThumbnail), (shown[1], EPictureType.ECameraRender)));
        screens.UpdateElectronicScreenData(new Dictionary<int, UnionEScreenInfo> { [1] = wall, [7] = wall });
        Assert.Equal((1, 0, shown[1]), (screens.GetPhotoCount(1), screens.GetPhotoCount(7), screens.GetNextTextureStovrUrl(1)));
    }

    [Fact]
    public void A_screen_fades_from_photo_to_photo_and_keeps_none_that_comes_too_late()
    {
        using var world = new LocalWorld();
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        world.Until(() => ZUnionElectronicScreenMgr.Instance.GetPhotoCount(1) == 2);
        var (usual, asked, answers) = (ZBillboard.Download, new List<string>(), new Queue<VeltTaskSource<Texture2D?>>());
        ZBillboard.Download = (url, _) =>
        {
            asked.Add(url);
            answers.Enqueue(new());
            return answers.Last().Task;
        };
        var screen = new Scenode("screen");
        try
        {
            screen.AddComponent<MeshRenderer>().SharedMaterials = [new Material(Shader.Find("Farshore/Environment/LCD")!)];
            var board = screen.AddComponent<ZBillboard>();
            board.ElectronicScreenId = 1;
            board.OnChangeEvent();
            board.OnChangeEvent();
            // The same address again, while its photo is on its way.
            board.OnChangeEvent();
            // Three changes asked for a, b and a again; the third adds no request because a is
            // still awaited.
            Assert.Equal(2, asked.Count);
            Texture2D first = new(1, 1, TextureFormat.RGBA32), second = new(1, 1, TextureFormat.RGBA32);
            // Answers leave the queue in the order of the requests, so this one belongs to the
            // first address.
            answers.Dequeue().TrySetResult(first);
            world.Until(() => board.Shown == first);
            // The board has id 1, so a reset of screen 2 leaves its photo alone, while the reset
            // of screen 1 below clears it.
            board.OnResetEvent(2);
            Assert.Equal(first, board.Shown);
            board.OnResetEvent(1);
            answers.Dequeue().TrySetResult(second);
            // A destroyed engine object counts as false, so this waits until both textures are
            // destroyed: the one shown before the reset and the one that arrived after it.
            world.StepUntil(() => !first && !second);
            Assert.Null(board.Shown);
        }
        finally
        {
            VeltObject.Destroy(screen);
            // The delegate is static and would otherwise answer later tests from this queue.
            ZBillboard.Download = usual;
        }
    }

    static PhotoGraphShow PhotoOf(params (string Url, EPictureType Type)[] images)
    {
        var photo = PhotoGraphShow.Rent();
        photo.Images = RepeatedField<ImageInfo>.Rent();
        foreach (var (url, type) in images)
        {
            var image = ImageInfo.Rent();
            (image.StovrUrl, image.Type) = (url, type);
            photo.Images.Add(image);
        }
        return photo;
    }
}
