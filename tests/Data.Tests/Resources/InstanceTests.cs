/*
 * Checks how ZResLoader makes instances of a template, parks them in a pool and gives them out
 * again. Create requests one and lets RunningLoader step until it is there, while Box looks up the
 * container that counts the instances of props/box. In the container, TotalCount covers parked
 * instances too, whereas RefCount drops when one is parked and also rises for preloads and cache
 * levels. Several tests change static settings of ResourceManager, which Dispose sets back.
 */
using DAraz;
using Orvex;
using VeltEngine;
using ZResource;
using ZResource.Utility;

namespace Data.Tests;

[Collection(nameof(TableFiles))]
public sealed class InstanceTests : IDisposable
{
    /// <summary>
    /// Where a parked instance is expected to lie, without a parent.
    /// </summary>
    static readonly Vector3 Parking = new(0, -5000, 0);

    /// <summary>
    /// The picture and the template share the address props/box, and text.txt is an asset that
    /// cannot serve as a template.
    /// </summary>
    readonly PackedContent content = new(
        ("assets/props/box.tmplet.json", """{ "name": "box", "position": [1, 2, 3] }"""u8.ToArray()), ("assets/props/text.txt", "no box"u8.ToArray()),
        ("assets/props/box.png", PackedContent.FileOfProgram("content/assets/samples/crate.png")));
    readonly RunningLoader game = new(isDownloaded: true);

    ZResLoader Loader => game.Loader;

    static uint Token => ZCancelSource.NeverCancelToken;

    public void Dispose()
    {
        // These settings are static and would otherwise carry over into the next test.
        ResourceManager.ObjectCacheLevel.Clear();
        ResourceManager.UpdateCacheLevelTime(1800, 3600, short.MaxValue);
        ResourceManager.Priority = default;
        game.Dispose();
        content.Dispose();
    }

    Scenode Create(Transform? parent = null, bool posStay = true, bool asyncCreate = false) =>
        game.Finish(Loader.CreateInstanceAsync("props/box", Token, 0, false, asyncCreate, parent, posStay))!;

    /// <summary>
    /// Null when the pool has no container for the address.
    /// </summary>
    ZResGoContainer Box => Loader.GoPool!.TryGetObjContainer(ResourceManager.GetAddressRealHash("props/box"))!;

    [Fact]
    public void A_released_instance_is_parked_and_used_again()
    {
        var parent = new Scenode("parent").Transform;
        var box = Create(parent);
        Assert.Equal(new Vector3(1, 2, 3), box.Transform.LocalPosition);
        // ReleaseInstance takes the variable by ref, so a second one is needed to look at the
        // object afterwards.
        var same = box;
        Loader.ReleaseInstance(ref box!);
        Assert.Equal((false, null, Parking), (same.ActiveSelf, same.Transform.Parent, same.Transform.Position));
        Assert.True(Loader.CheckInPool(same));

        var again = Create(parent);
        Assert.Same(same, again);
        // With posStay the world position survives the change of parent, so the box is still at
        // the parking place and not at the template's position.
        Assert.Equal((true, parent, Parking), (again.ActiveSelf, again.Transform.Parent, again.Transform.Position));
        Assert.False(Loader.CheckInPool(again));

        // Without the cache the instance is destroyed, which shows after the next step, and both
        // counts fall to 0.
        Loader.ReleaseInstance(ref again!, useCache: false);
        game.Step();
        Assert.False(same);
        Assert.Equal((0, 0), (Box.TotalCount, Box.RefCount));
    }

    [Fact]
    public void Loading_goes_on_however_long_the_engine_works_in_each_frame()
    {
        // Uses up 4 ms in each frame, so a loader that waited for a frame with time to spare might
        // never finish.
        Action work = () => Thread.Sleep(4);
        FrameLoop.Attach<EarlyUpdate.LoadIntegration>(work);
        try
        {
            Assert.True(Create());
        }
        finally
        {
            // The frame loop is static and would keep delaying later tests.
            FrameLoop.Detach<EarlyUpdate.LoadIntegration>(work);
        }
    }

    sealed class PoolWatch : VeltBehaviour
    {
        public Scenode? Child;
        public bool? SawItInPool;

        /// <summary>
        /// Records whether the child counted as pooled at the moment the parent's children changed.
        /// A later call overwrites an earlier one, so the test sees the state at release.
        /// </summary>
        protected override void OnTransformChildrenChanged() => SawItInPool = ZResLoader.Instance.CheckInPool(Child);
    }

    [Fact]
    public void Others_can_tell_that_an_instance_leaves_for_the_pool()
    {
        var watch = new Scenode("parent").AddComponent<PoolWatch>();
        var box = watch.Child = Create(watch.Transform);
        Loader.ReleaseInstance(ref box!);
        Assert.True(watch.SawItInPool);
    }

    [Fact]
    public void What_was_destroyed_while_parked_is_not_handed_out()
    {
        var parent = new Scenode("parent");
        var box = Create(parent.Transform);
        // parentStay leaves the parked box under its parent, so it is destroyed along with the
        // parent while still in the pool. The next Create has to drop it and make a new one, which
        // keeps TotalCount at 1.
        Loader.ReleaseInstance(ref box!, parentStay: true);
        VeltObject.DestroyImmediate(parent);
        Assert.True(Create());
        Assert.Equal(1, Box.TotalCount);
    }

    [Theory]
    [InlineData(EResLoaderPriority.EDefault)]
    [InlineData(EResLoaderPriority.EHigh)]   // waits for nothing
    public void The_engine_may_make_instances_later(EResLoaderPriority priority)
    {
        // Loads the template beforehand, so the requests below have just the instantiation left to
        // wait for.
        var first = Create();
        ResourceManager.Priority = priority;
        // ToArray starts all 20 requests before the first one is finished. With EHigh they are
        // complete at once.
        var requests = Enumerable.Range(0, 20).Select(_ => Loader.CreateInstanceAsync("props/box", Token, asyncCreate: true)).ToArray();
        Assert.Equal(priority == EResLoaderPriority.EHigh, requests[0].IsReadyMade);
        Assert.Equal(20, requests.Select(game.Finish).Distinct().Count(box => box && box != first));
        // The first box and the 20 new ones are in use, and no instantiation is left pending.
        Assert.Equal((21, 21, 0), (Box.TotalCount, Box.RefCount, ResourceManager.InstantiateCount));
    }

    [Fact]
    public void An_instance_that_comes_too_late_goes_to_the_pool()
    {
        Create();
        var source = ZCancelSource.Rent();
        var request = Loader.CreateInstanceAsync("props/box", source.CreateToken(), asyncCreate: true);
        // Returning the source cancels its token while the instance is still being made. The
        // caller gets an exception, but the instance is parked: 2 exist and 1 is in use. The next
        // Create takes the parked one.
        ZCancelSource.Return(ref source!);
        Assert.Throws<ZCancelException>(() => game.Finish(request));
        Assert.Equal((2, 1), (Box.TotalCount, Box.RefCount));
        Create();
        Assert.Equal(2, Box.TotalCount);
    }

    [Theory]
    [InlineData("")]
    [InlineData("props/none")]
    [InlineData("props/text")]   // is there, but no template
    public void What_is_no_template_leaves_nothing_behind(string address)
    {
        var token = Token;
        Assert.Null(game.Finish(Loader.CreateInstanceAsync(address, token)));
        Assert.True(ZCancelSource.IsCanceled(token));
        // Gives the loader time to clean up, after which neither a container nor a cached asset
        // may remain.
        game.Pass(40);
        Assert.Null(Loader.GoPool!.TryGetObjContainer(ResourceManager.GetAddressRealHash(address)));
        Assert.Empty(ResourceManager.AssetCache);
    }

    [Fact]
    public void A_picture_and_a_template_may_share_an_address()
    {
        var picture = game.Finish(Loader.LoadAssetAsync<Texture2D>("props/box", Token));
        Assert.True(picture);
        Assert.True(Create());
        Assert.True(Loader.ReleaseAsset(ref picture));
    }

    [Fact]
    public void A_template_that_failed_is_tried_anew_by_the_next_who_asks()
    {
        var requests = 0;
        // The counter makes the first Provide return null and lets later ones through. If the
        // failure were remembered, the second Create would fail as well.
        ResourceManager.Provider = new FailingOnce(ResourceManager.Provider!, () => requests++ == 0);
        Assert.Null(game.Finish(Loader.CreateInstanceAsync("props/box", Token)));
        Assert.True(Create());
    }

    /// <summary>
    /// Passes calls on to the real provider, except that Provide returns null when fails says so.
    /// </summary>
    sealed class FailingOnce(IResourceProvider provider, Func<bool> fails) : IResourceProvider
    {
        public ICatalog Catalog => provider.Catalog;
        public VeltTask InitAsync() => provider.InitAsync();
        public bool Exist(uint address, Type type) => provider.Exist(address, type);
        public Asset? Provide(uint address, uint subAddress, Type type) => fails() ? null : provider.Provide(address, subAddress, type);
        public ZResource.Scene? ProvideScene(string address, LoadSceneMode mode, bool activate, int priority, byte flag) => provider.ProvideScene(address, mode, activate, priority, flag);
        public int GetDependencyIndex(uint key) => provider.GetDependencyIndex(key);
        public ReadOnlySpan<uint> ProvideDependencies(int index) => provider.ProvideDependencies(index);
    }

    [Fact]
    public void Preloaded_instances_wait_for_their_use()
    {
        game.Finish(Loader.PreloadObject("props/box", 3, Token));
        // Preloaded instances count as referenced and not as free, which keeps them from being
        // trimmed.
        Assert.Equal((3, 3, 0), (Box.TotalCount, Box.RefCount, Box.FreeCount));
        var boxes = Enumerable.Range(0, 4).Select(_ => Create()).ToArray();
        // Three of the four come from the preload and one is new. After their release TryTrim
        // removes that surplus one, and the three reserved stay.
        Assert.Equal(4, Box.TotalCount);
        foreach (var box in boxes)
        {
            var given = box;
            Loader.ReleaseInstance(ref given!);
        }
        Loader.GoPool!.TryTrim();
        Assert.Equal(3, Box.TotalCount);
        Loader.ReleasePreloadObject("props/box", 3);
        Assert.Equal(0, Box.RefCount);
        Assert.Throws<ArgumentException>(() => Loader.ReleasePreloadObject("props/box", 0));

        var source = ZCancelSource.Rent();
        var preload = Loader.PreloadObject(new Dictionary<string, int> { ["props/box"] = 2, ["props/none"] = 1 }, source);
        // Cancelling a preload must let it end quietly: Finish would pass on an exception.
        ZCancelSource.Return(ref source!);
        game.Finish(preload);
    }

    [Fact]
    public void Idle_instances_beyond_a_few_go_after_a_while()
    {
        // One box stays in use to keep the template alive, and the other 12 are parked. They are
        // untouched after Pass(29), but after 3 more 8 are left.
        var boxes = Enumerable.Range(0, 13).Select(_ => Create()).ToArray();
        foreach (var box in boxes.Skip(1))
        {
            var given = box;
            Loader.ReleaseInstance(ref given!);
        }
        game.Pass(29);
        Assert.Equal(12, Box.FreeCount);
        game.Pass(3);
        Assert.Equal(8, Box.FreeCount);
    }

    [Fact]
    public void A_template_with_a_cache_level_outlives_its_last_user()
    {
        ResourceManager.MarkObjectCacheLevel(ResourceManager.GetAddressRealHash("props/box"), ECacheLevel.ELow);
        // The later, lower mark does not undo the first: the template keeps a reference after its
        // last box is released.
        ResourceManager.MarkObjectCacheLevel(ResourceManager.GetAddressRealHash("props/box"), ECacheLevel.ENone);
        ResourceManager.UpdateCacheLevelTime(20, 30, 40);
        var box = Create();
        Loader.ReleaseInstance(ref box!);
        Assert.Equal(1, Box.RefCount);
        game.Pass(3);
        Assert.Equal(0, Box.RefCount);
    }

    [Fact]
    public void Copies_of_a_material_are_shared_out_again_while_one_is_in_use()
    {
        var source = new Material(Shader.Find("Velt/UI")!);
        // Both copies are made from one source. Releasing one while the other is in use returns
        // false and keeps it for reuse; the last release returns true, and the copies are
        // destroyed.
        var (first, second) = (Loader.CreateMaterialInstance(source), Loader.CreateMaterialInstance(source));
        var returned = first;
        Assert.False(Loader.ReleaseMaterialInstance(ref first!));
        Assert.Same(returned, first = Loader.CreateMaterialInstance(source));
        Assert.False(Loader.ReleaseMaterialInstance(ref second!));
        Assert.True(Loader.ReleaseMaterialInstance(ref first!));
        game.Step();
        Assert.False(returned);
        // The source itself was never handed out as a copy, so its release logs an error but still
        // returns true.
        var stranger = source;
        Assert.Single(LoggedErrors.During(() => Assert.True(Loader.ReleaseMaterialInstance(ref stranger!))));
    }
}
