/*
 * Tests scene loading through the loader: single and additive scenes, failed requests, and
 * requests cancelled at different moments. Load drives a request to its end and returns the
 * scene's token, or -1 if it could not be loaded, while Find asks the engine itself, so the
 * loader's view and the engine's are checked apart. Two small scenes are packed for each test. The
 * tests that cancel start the request by hand and step the frames themselves, so the cancellation
 * falls in the middle of the work.
 */
using DAraz;
using VeltEngine;
using ZResource;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public sealed class SceneRequestTests : IDisposable
{
    static readonly byte[] Scene = """{ "objects": [ { "name": "ground" } ] }"""u8.ToArray();

    readonly PackedContent content = new(("assets/scenes/town.scene.json", Scene), ("assets/scenes/cave.scene.json", Scene));
    /// <summary>
    /// Not readonly, because one test ends the game and starts another.
    /// </summary>
    RunningLoader game = new(isDownloaded: true);

    ZResLoader Loader => game.Loader;

    static uint Token => ZCancelSource.NeverCancelToken;

    public void Dispose()
    {
        game.Dispose();
        content.Dispose();
    }

    int Load(string address, LoadSceneMode mode, bool activate = false) => game.Finish(Loader.LoadSceneAsync(address, Token, mode, activate));

    /// <summary>
    /// The engine knows a scene by the hash of its address written as a number, while the loader's
    /// SceneName is the last part of the address.
    /// </summary>
    static VeltEngine.Scene Find(string address) => SceneManager.GetSceneByName($"{ResourceManager.GetAddressRealHash(address)}");

    [Fact]
    public void An_additive_scene_comes_beside_the_others_and_goes_with_one_release()
    {
        var town = Load("scenes/town", LoadSceneMode.Single);
        Assert.Equal("town", Loader.GetMainSceneName());
        var cave = Load("scenes/cave", LoadSceneMode.Additive, activate: true);
        // Activating an additive scene makes it the active one but leaves the main scene as it
        // was.
        Assert.Equal(("cave", "town"), (Loader.GetActiveScene()!.SceneName, Loader.GetMainScene()!.SceneName));
        Assert.Equal("ground", Assert.Single(Find("scenes/cave").Roots).Name);
        // Asking again for a loaded additive scene gives the same token and no second copy, so one
        // release is enough to remove it.
        Assert.Equal(cave, Load("scenes/cave", LoadSceneMode.Additive));
        Assert.Equal(cave, Assert.Single(Loader.GetAdditiveScene()).Token);

        Loader.ReleaseScene(cave);
        game.Until(() => !Find("scenes/cave").IsValid);
        Assert.True(Find("scenes/town").IsLoaded);
        // Releasing a token that is already gone must not touch the scene or bundles that remain.
        Loader.ReleaseScene(cave);
        game.Pass(3);
        game.Until(() => ResourceManager.UnloadQueueLength == 0);
        Assert.Equal(2, ResourceManager.BundleCache.Count);
        Assert.NotEqual(town, cave);
    }

    [Fact]
    public void A_single_scene_replaces_all()
    {
        Load("scenes/town", LoadSceneMode.Single);
        Load("scenes/cave", LoadSceneMode.Additive);
        // Cave is already there as an additive scene; loading it as single must leave one copy,
        // now the main scene.
        Load("scenes/cave", LoadSceneMode.Single);
        Assert.False(Find("scenes/town").IsValid);
        Assert.Single(Find("scenes/cave").Roots);
        Assert.Equal("cave", Loader.GetMainScene()!.SceneName);
        Assert.Empty(Loader.GetAdditiveScene());
    }

    [Fact]
    public void The_present_scene_keeps_its_resources_when_the_next_one_cannot_be_loaded()
    {
        var town = Load("scenes/town", LoadSceneMode.Single);
        Assert.Equal(-1, Load("scenes/none", LoadSceneMode.Single));
        // Long enough for unused bundles to be unloaded, so the count shows that town still holds
        // its own.
        game.Pass(5);
        Assert.Equal((town, 2), (Loader.GetMainScene()!.Token, ResourceManager.BundleCache.Count));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void A_scene_asked_for_again_while_a_cancelled_request_dies_is_one_of_its_own(int frames)
    {
        var source = ZCancelSource.Rent();
        var request = Loader.LoadSceneAsync("scenes/town", source.CreateToken(), LoadSceneMode.Additive);
        // The number of frames picks the stage at which the request is cancelled. The loop ends
        // early if the request is done.
        for (var i = 0; i < frames && request.Status == VeltTaskStatus.Pending; i++)
            game.Step();
        // Returning the source cancels the tokens it created.
        ZCancelSource.Return(ref source!);
        var again = Load("scenes/town", LoadSceneMode.Additive);
        game.Pass(1);
        // The dying request must not take the new scene down with it.
        Assert.True(Find("scenes/town").IsLoaded);
        Loader.ReleaseScene(again);
        game.Pass(1);
        // One release removes the scene, so the cancelled request has left no hold on it.
        Assert.False(Find("scenes/town").IsValid);
    }

    [Fact]
    public void A_scene_that_does_not_exist_lets_the_next_one_load()
    {
        var (token, waiting) = (Token, Token);
        var failing = Loader.LoadSceneAsync("scenes/none", token, LoadSceneMode.Additive);
        // Starts while the failing request is still open, so a failure that did not free its turn
        // would block it forever.
        var next = Loader.LoadSceneAsync("scenes/town", waiting, LoadSceneMode.Additive);
        Assert.Equal(-1, game.Finish(failing));
        Assert.NotEqual(-1, game.Finish(next));
        // Both tokens count as cancelled once their requests are over, whether these failed or
        // succeeded.
        Assert.True(ZCancelSource.IsCanceled(token) && ZCancelSource.IsCanceled(waiting));
    }

    [Fact]
    public void A_game_that_ends_while_a_scene_loads_leaves_nothing_to_wait_for()
    {
        Loader.LoadSceneAsync("scenes/town", Token, LoadSceneMode.Additive).Forget();
        // The game ends with the request unfinished. The load in the new game would hang if static
        // state still waited for the old one.
        game.Dispose();
        EngineHost.Start(new HostOptions { Headless = true });
        game = new(isDownloaded: true);
        Assert.NotEqual(-1, Load("scenes/town", LoadSceneMode.Additive));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(6)]
    public void A_cancelled_scene_does_not_stay(int frames)
    {
        var source = ZCancelSource.Rent();
        var request = Loader.LoadSceneAsync("scenes/town", source.CreateToken(), LoadSceneMode.Additive);
        for (var i = 0; i < frames && request.Status == VeltTaskStatus.Pending; i++)
            game.Step();
        // A request that ended within these frames can no longer be cancelled, so there is nothing
        // to check.
        if (request.Status != VeltTaskStatus.Pending)
            return;
        ZCancelSource.Return(ref source!);
        CheckGone(request);
    }

    [Fact]
    public void A_scene_that_comes_when_it_is_cancelled_does_not_stay()
    {
        var source = ZCancelSource.Rent();
        // Cancels from inside the engine's event, when the scene has arrived but the request has
        // not yet returned.
        SceneManager.SceneLoaded += (_, _) => ZCancelSource.Return(ref source);
        CheckGone(Loader.LoadSceneAsync("scenes/town", source.CreateToken(), LoadSceneMode.Additive));
    }

    /// <summary>
    /// Expects the request to end with ZCancelException and its scene to disappear, then loads the
    /// same scene again to show that no leftover blocks it.
    /// </summary>
    void CheckGone(VeltTask<int> request)
    {
        Assert.Throws<ZCancelException>(() => game.Finish(request));
        game.Pass(2);
        Assert.False(Find("scenes/town").IsValid);
        Assert.NotEqual(-1, Load("scenes/town", LoadSceneMode.Additive));
    }
}
