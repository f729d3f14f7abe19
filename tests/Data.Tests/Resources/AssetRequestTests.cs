/*
 * Tests how assets are requested, shared, held, released and replaced by updates. For each test
 * the constructor packs a small set of files and then starts a RunningLoader on them; Dispose ends
 * both in reverse order. Nothing moves on by itself: Finish, Step, Pass and Until drive the frames
 * and the time. The results are read from the reference counts and caches of ResourceManager,
 * which are static, so the class runs in a collection that keeps it from running beside others of
 * the same collection.
 */
using System.Text;
using DAraz;
using VeltEngine;
using VeltEngine.Files;
using ZResource;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public sealed class AssetRequestTests : IDisposable
{
    const string Atlas = """{ "atlas": "icons/all" }""";

    readonly PackedContent content;
    readonly RunningLoader game;

    public AssetRequestTests()
    {
        var picture = PackedContent.FileOfProgram("content/assets/samples/crate.png");
        using var blacklist = new MemoryStream();
        // The inner using closes the writer before ToArray is called, so all numbers have arrived;
        // a closed MemoryStream still gives its bytes. The list forbids the asset texts/secret and
        // the data file secret.txt, both of which are packed below.
        using (var writer = new BinaryWriter(blacklist))
            foreach (var number in (uint[])[1, ZMisc.Hash33("texts/secret"), 1, ZMisc.Hash33("secret.txt")])
                writer.Write(number);
        content = new(
            ("assets/texts/note.txt", "hello"u8.ToArray()), ("assets/texts/secret.txt", "no"u8.ToArray()), ("assets/other/far.txt", "far"u8.ToArray()),
            ("assets/icons/a.png", picture), ("assets/icons/b.png", picture), ("assets/icons/folder.tex.json", Encoding.UTF8.GetBytes(Atlas)),
            ("data/env_blacklist.fd", blacklist.ToArray()), ("data/secret.txt", "no"u8.ToArray()));
        game = new(isDownloaded: true);
    }

    ZResLoader Loader => game.Loader;

    static uint Token => ZCancelSource.NeverCancelToken;

    public void Dispose()
    {
        game.Dispose();
        content.Dispose();
    }

    /// <summary>
    /// Runs the game until the request is done. Each object loaded this way counts as one reference
    /// that the test has to give back.
    /// </summary>
    T? Load<T>(string address) where T : VeltObject => game.Finish(Loader.LoadAssetAsync<T>(address, Token));

    /// <summary>
    /// Single also checks that the asset is in the cache exactly once; it throws otherwise.
    /// </summary>
    static Asset AssetOf(string address) => ResourceManager.AssetCache.Values.Single(asset => asset.Hash == ResourceManager.GetAddressRealHash(address));

    [Fact]
    public void Requests_share_an_object_and_hold_it_until_the_last_release()
    {
        var first = Loader.LoadAssetAsync<LoadedText>("texts/note", Token);
        var second = Loader.LoadAssetAsync<LoadedText>("texts/note", Token);
        var (note, same) = (game.Finish(first), game.Finish(second));
        Assert.Equal("hello", note!.Text);
        Assert.Same(note, same);
        // The object is loaded by now, so this request is complete at once. It still counts as the
        // third reference, though its result is not used.
        Assert.True(Loader.LoadAssetAsync<LoadedText>("texts/note", Token).IsReadyMade);
        Assert.Equal(3, AssetOf("texts/note").RefCount);

        // Releasing clears the variable it is given, so three variables serve for the three
        // references, and held stays behind to show when the object is destroyed.
        var (held, third) = (note, note);
        Assert.True(Loader.ReleaseAsset(ref same) && Loader.ReleaseAsset(ref third) && Loader.ReleaseAsset(ref note));
        Assert.Null(note);
        Assert.False(Loader.ReleaseAsset(ref note));
        // An unused asset waits 5 seconds: after 4.5 it is still alive, after 7.5 it may go.
        game.Pass(4.5f);
        Assert.True(held);
        game.Pass(3);
        game.Until(() => !held);
        Assert.Equal("hello", Load<LoadedText>("texts/note")!.Text);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(5)]
    public void A_bundle_can_be_asked_for_again_while_it_goes(int frames)
    {
        for (var round = 0; round < 3; round++)
        {
            var note = Load<LoadedText>("texts/note");
            Assert.Equal("hello", note!.Text);
            Loader.ReleaseAsset(ref note);
            // Waits until the bundle is in the unload queue or already gone, with one bundle left
            // in the cache. The frames that follow let the next round ask at different stages of
            // the unloading.
            game.Until(() => ResourceManager.UnloadQueueLength > 0 || ResourceManager.BundleCache.Count == 1);
            for (var i = 0; i < frames; i++)
                game.Step();
        }
    }

    [Fact]
    public void A_cancelled_request_takes_nothing()
    {
        var source = ZCancelSource.Rent();
        var cancelled = Loader.LoadAssetAsync<LoadedText>("texts/note", source.CreateToken());
        var kept = Loader.LoadAssetAsync<LoadedText>("texts/note", Token);
        // Returning the source cancels its token while both requests are under way. Only the first
        // request may fail, and the asset must count only the second.
        ZCancelSource.Return(ref source!);
        Assert.Throws<ZCancelException>(() => game.Finish(cancelled));
        Assert.NotNull(game.Finish(kept));
        Assert.Equal(1, AssetOf("texts/note").RefCount);
    }

    /// <summary>
    /// The number is how many errors are logged. Null stands for a priority out of range, which
    /// logs nothing but makes the request throw when it is awaited.
    /// </summary>
    [Theory]
    [InlineData("", 0, 1)]
    [InlineData("texts/none", 0, 1)]
    [InlineData("texts/secret", 0, 0)]   // the environment forbids it
    [InlineData("icons/all", 0, 2)]      // not a text: the asset fails, and so does the request
    [InlineData("texts/note", -1, null)]
    [InlineData("texts/note", 100_001, null)]
    public void A_request_that_fails_ends_its_token_and_keeps_nothing(string address, int priority, int? errors)
    {
        var token = Token;
        VeltTask<LoadedText?> request = default;
        var logged = LoggedErrors.During(() =>
        {
            request = Loader.LoadAssetAsync<LoadedText>(address, token, priority);
            game.Until(() => request.Status != VeltTaskStatus.Pending);
        });
        if (errors == null)
            Assert.Throws<ArgumentException>(() => game.Finish(request));
        else
            Assert.Null(game.Finish(request));
        Assert.Equal(errors ?? 0, logged.Length);
        Assert.True(ZCancelSource.IsCanceled(token));
        // The asset may remain in the cache for its waiting time, but nothing may refer to it.
        Assert.DoesNotContain(ResourceManager.AssetCache.Values, asset => !asset.Unused);
        // A token serves one request.
        Assert.Throws<ArgumentException>(() => game.Finish(Loader.LoadAssetAsync<LoadedText>("texts/note", token)));
    }

    [Fact]
    public void An_object_of_another_kind_than_was_asked_for_is_not_kept()
    {
        var note = Load<LoadedText>("texts/note");
        Assert.NotEmpty(LoggedErrors.During(() => Assert.Null(Load<Texture2D>("texts/note"))));
        // The one reference is that of the note; the request for a texture must have given back
        // its own.
        Assert.Equal(1, AssetOf("texts/note").RefCount);

        var lost = ResourceManager.GetAddressRealHash("icons/lost");
        // Enters a sprite that its atlas does not contain. The atlas itself loads, then the sprite
        // is not found, and the reference to the atlas must be dropped again.
        ResourceManager.Sprite2Atlas[lost] = new(ResourceManager.GetAddressRealHash("icons/all"), "lost");
        Assert.Single(LoggedErrors.During(() => Assert.Null(Load<Sprite>("icons/lost"))));
        Assert.Equal(0, AssetOf("icons/all").RefCount);
        Loader.ReleaseAsset(ref note);
    }

    [Fact]
    public void Forbidden_files_are_not_read() => Assert.Null(Loader.ReadStream("secret.txt"));

    [Fact]
    public void Sprites_of_an_atlas_hold_the_atlas()
    {
        var sprite = Load<Sprite>("icons/a");
        var other = Load<Sprite>("icons/b");
        // Works without waiting because the atlas is already loaded, and it counts as a reference
        // like the other two.
        var again = Loader.LoadSpriteDirect(ResourceManager.GetAddressRealHash("icons/a"));
        Assert.Same(sprite, again);
        // Sprites are not counted themselves: each one handed out adds a reference to the atlas.
        Assert.Equal(3, AssetOf("icons/all").RefCount);
        Assert.Same(sprite!.Texture, other!.Texture);
        Assert.True(Loader.ReleaseAsset(ref again) && Loader.ReleaseAsset(ref other));
        var last = sprite;
        Assert.True(Loader.ReleaseAsset(ref sprite));
        Assert.Equal(0, AssetOf("icons/all").RefCount);
        // Longer than the 5 seconds of the asset and the 2 of its bundle, so the sprite is
        // destroyed, and the direct way, which needs a loaded atlas, throws.
        game.Pass(8);
        Assert.False(last);
        Assert.Throws<ArgumentException>(() => Loader.LoadSpriteDirect(ResourceManager.GetAddressRealHash("icons/a")));
    }

    [Fact]
    public void Holds_keep_an_asset_until_as_many_were_dropped()
    {
        // Holds are counted apart from references: three holds make one reference, and it goes
        // with the third UnHoldAsset. A hold on something already held ends its token too.
        var first = Loader.HoldAsset<LoadedText>("texts/note", Token);
        game.Finish(Loader.HoldAsset<LoadedText>("texts/note", Token));
        game.Finish(first);
        var token = Token;
        game.Finish(Loader.HoldAsset<LoadedText>("texts/note", token));
        Assert.True(ZCancelSource.IsCanceled(token));
        Assert.Equal(1, AssetOf("texts/note").RefCount);
        Loader.UnHoldAsset("texts/note");
        Loader.UnHoldAsset("texts/note");
        Assert.Equal(1, AssetOf("texts/note").RefCount);
        Loader.UnHoldAsset("texts/note");
        Assert.Equal(0, AssetOf("texts/note").RefCount);

        // The hold is dropped before loading has finished, so the asset that arrives later must
        // not keep a reference.
        var dropped = Loader.HoldAsset<LoadedText>("other/far", Token);
        Loader.UnHoldAsset("other/far");
        game.Finish(dropped);
        Assert.Equal(0, AssetOf("other/far").RefCount);
    }

    [Fact]
    public void Hot_updates_replace_bundles()
    {
        var bundle = PackedContent.Index.Bundles.Single(bundle => bundle.Name == NameHash.Of("texts"));
        // Puts a file that is no bundle in place of the packed one; once registered, it is used
        // first.
        File.WriteAllBytes($"{PackedContent.Resources}Patch/{bundle.Name}.bundle", "damaged"u8.ToArray());
        ResourceManager.RegisterHotUpdateFile($"Patch/{bundle.Name}.bundle");
        // This name is not the hash of a bundle, and registering it must not disturb the rest.
        ResourceManager.RegisterHotUpdateFile("Patch/readme.bundle");
        File.WriteAllText($"{PackedContent.Resources}Patch/{ZMisc.Hash33("env_blacklist.fd")}.bytes", "patched");
        ResourceManager.RegisterHotUpdateFile($"{ZMisc.Hash33("env_blacklist.fd")}.bytes");   // lies in no folder of updates
        Assert.NotEqual("patched", Loader.GetString("env_blacklist.fd"));
        ResourceManager.RegisterHotUpdateFile($"Patch/{ZMisc.Hash33("env_blacklist.fd")}.bytes");
        Assert.Equal("patched", Loader.GetString("env_blacklist.fd"));
        // The damaged bundle makes the request fail, and its name is noted in the preferences for
        // a later check of its integrity.
        Assert.Null(Load<LoadedText>("texts/note"));
        Assert.Equal($"{bundle.Name}", Preferences.GetString(ResourceManager.ResourcesNeedCheckBundleIntegrityKey));
        // With the updates forgotten, the packed bundle serves again after the time has passed.
        ResourceManager.ClearHotUpdateFiles();
        game.Pass(10);
        Assert.NotNull(Load<LoadedText>("texts/note"));
    }
}
