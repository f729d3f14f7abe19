/*
 * Follows one template from loading to unloading: it comes with mesh, sprite and texture, and
 * after its release all of them go once their waiting times are over. The test moves the time
 * itself through RunningLoader, so no real waiting is needed.
 */
using DAraz;
using VeltEngine;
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
        var image = crate.Transform.GetChild(0).GetComponent<Image>()!;
        Assert.True(mesh.VertexCount > 0);
        Assert.NotNull(image.Sprite!.Texture);
        Assert.NotNull(image.material.GetTexture("_MainTex"));
        Assert.True(crate.ActiveInHierarchy);

        // Releasing sets the variable to null, so the mesh was kept in its own variable to watch
        // it.
        Assert.True(Loader.ReleaseInstance(ref crate));
        Assert.Null(crate);
        // The template waits for 30 seconds, its asset for 5 and the bundle for 2.
        game.Pass(29);
        Assert.True(mesh);
        // This makes 39 seconds, more than the 30 + 5 + 2 that the three stages take together.
        game.Pass(10);
        game.Until(() => ResourceManager.UnloadQueueLength == 0);
        Assert.False(mesh);
        Assert.Empty(ResourceManager.AssetCache);
        Assert.Equal([0u], ResourceManager.BundleCache.Keys);
    }
}
