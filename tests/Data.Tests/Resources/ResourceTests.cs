/*
 * Follows assets, bundles and instances through loading, sharing, waiting and unloading. The tests
 * create instances through the loader of a RunningLoader, release them and let game time pass,
 * then look at whether the engine objects still live and what the caches of ResourceManager hold.
 * Two more tests look at the list of bundles behind an asset and at the place of the loader's
 * timing steps in the frame loop.
 */
using DAraz;
using DAraz.Pool.Collections;
using DAraz.Timer;
using VeltEngine;
using VeltEngine.Files;
using VeltEngine.UI;
using ZResource;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public sealed class ResourceTests : IDisposable
{
    readonly RunningLoader game = new();

    ZResLoader Loader => game.Loader;

    static uint Token => ZCancelSource.NeverCancelToken;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_template_comes_with_its_assets_and_all_go_after_their_time()
    {
        var crate = game.Finish(Loader.CreateInstanceAsync("samples/crate", Token));
        var mesh = crate!.GetComponent<MeshFilter>()!.SharedMesh!;
        var material = crate.GetComponent<MeshRenderer>()!.SharedMaterial!;
        var texture = material.GetTexture("_MainTex")!;
        Assert.True(crate.ActiveInHierarchy && mesh.VertexCount > 0 && texture.Width > 0);
        // The material and the child's sprite reach the texture by different ways and must share
        // one loaded object.
        Assert.Same(texture, crate.Transform.GetChild(0).GetComponent<Image>()!.Sprite!.Texture);
        // ReleaseInstance sets the variable it is given to null, so a second reference is needed
        // to see when the object dies.
        var gone = crate;

        Assert.True(Loader.ReleaseInstance(ref crate));
        Assert.Null(crate);
        // The template waits for 30 seconds, its asset for 5 and the bundle for 2.
        game.Pass(29);
        Assert.True(gone && mesh && material && texture);
        // This makes 39 seconds, past the 30 + 5 + 2 = 37 that the three waits add up to.
        game.Pass(10);
        // Unloading goes through a queue, so the frames must run until it is empty.
        game.Until(() => ResourceManager.UnloadQueueLength == 0);
        Assert.False(gone || mesh || material || texture);
        Assert.Empty(ResourceManager.AssetCache);
        // Bundle 0 stays loaded when nothing uses it any more.
        Assert.Equal([0u], ResourceManager.BundleCache.Keys);
    }

    [Fact]
    public void Trimming_leaves_only_what_is_in_use()
    {
        var (kept, released) = (game.Finish(Loader.CreateInstanceAsync("samples/crate", Token)), game.Finish(Loader.CreateInstanceAsync("samples/crate", Token)));
        var mesh = kept!.GetComponent<MeshFilter>()!.SharedMesh;
        var gone = released;
        Loader.ReleaseInstance(ref released);
        game.Finish(Loader.Trim());
        // The kept instance still uses the mesh, so trimming takes only the released one, without
        // its usual wait.
        Assert.True(mesh);
        Assert.False(gone);
        Loader.ReleaseInstance(ref kept);
        game.Finish(Loader.Trim());
        Assert.False(mesh);
    }

    [Fact]
    public void Low_memory_lets_everything_go_for_half_a_minute()
    {
        var crate = game.Finish(Loader.CreateInstanceAsync("samples/crate", Token));
        var mesh = crate!.GetComponent<MeshFilter>()!.SharedMesh;
        Loader.ReleaseInstance(ref crate);
        VeltEngine.Application.RaiseLowMemory();
        game.Pass(1);
        // The mesh goes long before the usual waits are over.
        game.Until(() => !mesh);
        // The timer counts milliseconds: 29,999 leave the flag set and one more, 30,000 in all,
        // clears it.
        ZTimer.GloabalTimer.Update(29_999);
        Assert.True(ResourceManager.OnLowMemory);
        ZTimer.GloabalTimer.Update(1);
        Assert.False(ResourceManager.OnLowMemory);
    }

    [Fact]
    public void Bundles_of_an_asset_are_listed_once_with_all_they_need()
    {
        var bundles = ZList<uint>.Rent();
        ResourceManager.GetAssetBundleList(ResourceManager.GetAddressRealHash("samples/yard"), bundles);
        Assert.Equal(2, bundles.Count);
        Assert.Equal(NameHash.Of("samples"), bundles[1]);
        // The list is rented from a pool and has to be given back.
        ZList<uint>.Return(ref bundles!);
    }

    [Fact]
    public void The_engine_is_timed_while_it_takes_in_what_it_loaded()
    {
        var steps = FrameLoop.Get().Steps.Single(phase => phase.Type == typeof(EarlyUpdate)).Steps.Select(step => step.Type.Name).ToArray();
        var at = Array.IndexOf(steps, nameof(EarlyUpdate.LoadIntegration));
        // The two timing steps must be direct neighbours of LoadIntegration, or they would measure
        // other work too.
        Assert.Equal(["BeforeUpdatePreloading", "AfterUpdatePreloading"], [steps[at - 1], steps[at + 1]]);
    }
}
