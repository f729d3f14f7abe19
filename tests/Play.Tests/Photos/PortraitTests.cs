/*
 * Checks how portraits are fetched over HTTP, kept as files and released as textures. Listen runs
 * beside the test and stores each request in asked without answering, so the test decides with
 * Answer when a download ends. What the manager reports goes through a Lua callback into the table
 * portraits, where Heard reads it. The constructor must have created that table before the first
 * Load.
 */
using System.Collections.Concurrent;
using System.Net;
using Orvex.Utility;
using Orvex.Utility.Native;
using Orvex.ZGame;
using VeltEngine;

namespace Play.Tests.Photos;

/// <summary>Portraits on a web server of this machine, which answers when it is told to.</summary>
[Collection(nameof(RunningGame))]
public sealed class PortraitTests : IDisposable
{
    const int Source = 7, Missing = 4;

    readonly RunningGame game;
    /// <summary>
    /// Starting the listener also fills the static address, from which Load builds its URLs.
    /// </summary>
    readonly HttpListener listener = WebListener.Start(out address);
    readonly ConcurrentDictionary<int, HttpListenerContext> asked = [];
    readonly byte[] picture;

    static string address = "";

    public PortraitTests(RunningGame game)
    {
        this.game = game;
        var drawn = new Texture2D(4, 2, TextureFormat.RGBA32);
        picture = ImageCodec.Png(drawn);
        VeltObject.Destroy(drawn);
        Scripts.Run("portraits = {}");
        _ = Listen();
    }

    static SnapShotMgr Portraits => SnapShotMgr.Instance;

    async Task Listen()
    {
        while (listener.IsListening)
        {
            try
            {
                var context = await listener.GetContextAsync();
                // The number is the file name without its ending: a path ending in 25.png gives
                // 25.
                var id = int.Parse(context.Request.Url!.Segments[^1].Split('.')[0]);
                if (id == Missing)
                    (context.Response.StatusCode, _) = (404, asked.TryAdd(id, context));
                else
                    asked[id] = context;
                // Closed only after it was recorded, so whoever sees the failure also finds it in
                // asked.
                if (id == Missing)
                    context.Response.Close();
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                // Closing the listener in Dispose makes the pending wait throw, which is how the
                // loop normally ends.
                return;
            }
        }
    }

    public void Dispose()
    {
        listener.Close();
        Wait.Until(() =>
        {
            try
            {
                if (Directory.Exists(ZPath.PersistentDataPath + "/Portraits"))
                    Directory.Delete(ZPath.PersistentDataPath + "/Portraits", true);
                return true;
            }
            catch (IOException)
            {
                // A picture is still being written.
                return false;
            }
        });
    }

    [Fact]
    public void Twenty_are_fetched_at_once_and_who_was_asked_for_last_comes_first()
    {
        for (var id = 1; id <= 25; id++)
            Load(id);
        // Only the last wish for one who waits counts, and moves him to the front.
        Load(22, 1022);
        game.Until(() => asked.Count == 20);
        Assert.Equal(Enumerable.Range(1, 20), asked.Keys.Order());
        Answer(3);
        // The failure of 4 and the answer to 3 each free a place. Among those waiting, 22 was
        // wished for last and 25 before it, so these two are next, ahead of 21, 23 and 24.
        game.Until(() => asked.ContainsKey(22) && asked.ContainsKey(25));
        Assert.Equal((true, -1), (Heard(3) > 0, Heard(Missing)));
        Answer(22);
        game.Until(() => Heard(1022) != 0);
        // The second wish for 22 replaced the first, so only its callback is called.
        Assert.Equal(0, Heard(22));
        // The size is that of the PNG as it was sent, not of its pixels.
        Assert.Equal(picture.Length, Portraits.GetTextureSize(Heard(3)));

        // One never ends; the manager does.
        Portraits.UnInit();
        Portraits.Init();
        // These answers belong to requests from before the restart and must reach no callback. 3,
        // 4 and 22 are left out because their responses are already closed.
        foreach (var id in asked.Keys.Except([3, Missing, 22]))
            Answer(id);
        Load(40);
        game.Until(() => asked.ContainsKey(40));
        Answer(40);
        game.Until(() => Heard(40) != 0);
        // Exactly 3, 4, 1022 and 40 were heard; a late answer would add a fifth entry.
        Assert.Equal(4, Scripts.Eval<int>("local count = 0 for _ in pairs(portraits) do count = count + 1 end return count"));
        Portraits.RemoveTexture(Heard(40));
        // Removing the same texture twice must do no harm.
        Portraits.RemoveTexture(Heard(40));
    }

    [Fact]
    public void A_new_portrait_takes_the_place_of_all_others()
    {
        var texture = NativeTextureManager.Instance.Get(new Texture2D(4, 2, TextureFormat.RGBA32), Source)!;
        Portraits.SavePortraitToLoacl("Portraits", "first", texture);
        // The false keeps the other files, so two lie there before the third replaces them.
        Portraits.SavePortraitToLoacl("Portraits", "second", texture, false);
        var id = Portraits.GetFilePathTextureId("Portraits", "first", 0, Source);
        Assert.Equal(0, Portraits.GetFilePathTextureId("Portraits", "first", 5, Source));
        // Its own file is among those that go.
        Portraits.SavePortraitToLoacl("Portraits", "third", id);
        Assert.Equal(["third.png"], Directory.GetFiles(Path.Combine(ZPath.PersistentDataPath, "Portraits")).Select(Path.GetFileName));
        Portraits.RemoveTexture(id);
        Assert.Null(NativeTextureManager.Instance.Get(id));
        NativeTextureManager.Instance.Remove(texture);
        // Both names lead out of the folder, the second only after going into it first.
        foreach (var name in (string[])["../outside", "a/../../b"])
            Assert.Throws<IOException>(() => Portraits.DeleLocalPortrait("Portraits", name));
    }

    static void Load(int id, int hearsAs = 0)
    {
        var request = HttpRequest.Rent();
        (request.Url, request.FileName, request.UploadFilePath) = ($"{address}{id}.png", $"{id}.png", ZPath.PersistentDataPath + "/Portraits");
        Scripts.Run($"function hear(picture) portraits[{(hearsAs == 0 ? id : hearsAs)}] = picture end");
        // The global is overwritten by the next Load, so the function itself is fetched now. This
        // handle is disposed on return, although the callback is due later.
        using var function = Orvex.LuaClient.GetMainState().GetFunction("hear");
        Portraits.Load(id, request, function);
    }

    /// <summary>What a script was told; 0 for nothing.</summary>
    static int Heard(int id) => Scripts.Eval<int>($"return portraits[{id}] or 0");

    void Answer(int id)
    {
        // Needs a request that has arrived, otherwise the lookup throws; and each can be answered
        // only once.
        var response = asked[id].Response;
        response.OutputStream.Write(picture);
        response.Close();
    }
}
