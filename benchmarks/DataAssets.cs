/*
 * Measures what it costs to ask for an asset by address and to release it again, without any file
 * being read. ReadyAssets takes the place of the resource provider and hands out a ReadyAsset,
 * which reports a new Thing as soon as it is loaded. What remains is the bookkeeping of the loader
 * and the manager. The peer does the least possible: a dictionary lookup and a counter that goes
 * up and down.
 */
using DAraz;
using VeltEngine;
using ZResource;

namespace Benchmarks;

static class DataAssets
{
    const int Assets = 1000, Rounds = 20;

    sealed class Thing : DataAsset;

    sealed class ReadyAsset : Asset
    {
        /// <summary>
        /// Reports the result within the call itself, so a request has nothing to wait for.
        /// </summary>
        protected override void OnLoad() => OnLoaded(new Thing());

        public override void OnUpdate() { }

        public override void Recycle() { }
    }

    /// <summary>Has every asset, and has it at once.</summary>
    sealed class ReadyAssets : IResourceProvider
    {
        /// <summary>
        /// Nothing on the measured path may ask for the catalog, or the benchmark stops here.
        /// </summary>
        public ICatalog Catalog => throw new NotSupportedException();

        public VeltTask InitAsync() => default;

        public bool Exist(uint address, Type type) => true;

        public Asset Provide(uint address, uint subAddress, Type type)
        {
            var asset = new ReadyAsset();
            asset.Init(new(null, subAddress, address, 0), type);
            return asset;
        }

        public ZResource.Scene? ProvideScene(string address, LoadSceneMode loadMode, bool activateOnLoad, int priority, byte externalFlag) => null;

        /// <summary>
        /// The -1 goes with the empty span below: no asset has dependencies to be loaded first.
        /// </summary>
        public int GetDependencyIndex(uint key) => -1;

        public ReadOnlySpan<uint> ProvideDependencies(int index) => default;
    }

    sealed class Counted(Thing thing)
    {
        public Thing Thing => thing;
        public int Count;
    }

    [Measure("data/asset-requests")]
    public static Result Requests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        ResourceManager.Init();
        // The provider has to be in place before the first request, as it is what answers for
        // these made-up addresses.
        ResourceManager.Provider = new ReadyAssets();
        var loader = ZResLoader.Instance;
        var addresses = Enumerable.Range(0, Assets).Select(i => $"ui/icons/item_{i}").ToArray();
        // The keys are copies, so a lookup has to compare the characters and cannot stop at
        // finding the same string object.
        var peer = addresses.ToDictionary(address => new string(address), _ => new Counted(new()));

        var result = Result.Compare(() =>
        {
            for (var round = 0; round < Rounds; round++)
                foreach (var address in addresses)
                {
                    // The result is taken without awaiting, which relies on the asset being ready
                    // at once.
                    var thing = loader.LoadAssetAsync<Thing>(address, ZCancelSource.NeverCancelToken).GetAwaiter().GetResult();
                    // Each asset is given back before the next is asked for, so this loop never
                    // holds more than one.
                    loader.ReleaseAsset(ref thing);
                }
        }, () =>
        {
            for (var round = 0; round < Rounds; round++)
                foreach (var address in addresses)
                {
                    var counted = peer[address];
                    counted.Count++;
                    // Makes the read of Thing count as a use, so that it is not dropped as dead
                    // code.
                    GC.KeepAlive(counted.Thing);
                    counted.Count--;
                }
        }, Assets * Rounds);
        ResourceManager.UnInit();
        EngineHost.Stop();
        return result;
    }
}
