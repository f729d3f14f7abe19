using DAraz;
using DAraz.Interface;
using Halvor.Plugins;
using Orvex.Launch;
using Orvex.SDK;
using VeltEngine;
using ZResource;

namespace Orvex.Core;

/// <summary>
/// Ends the start: compares the packages with their digests once for each build of the resources, and draws all listed
/// materials once for each version of their list. What only play would draw is drawn behind the sign-in screen.
/// </summary>
public sealed class SimpleResourceChecker : ZSingleton<SimpleResourceChecker>, ILifecycle, IInitAsync
{
    const string MaterialsKey = "[MATERIAL_WARMUP_VERSION]";
    const string MaterialsAddress = "svcwarmup/material_collection";

    /// <summary>Resources that came with the program have its build number.</summary>
    static int Build => GameContext.ResourceBuildNumber != 0 ? GameContext.ResourceBuildNumber : GameContext.AppBuildNumber;

    public void Init() { }

    public void UnInit() { }

    /// <summary>A failure keeps nobody from playing.</summary>
    public async VeltTask InitAsync()
    {
        await reportBundle();
        try
        {
            if (!ZDevices.IsCloudGame && Preferences.GetInt(PackageRepair.CheckedBuildKey) != Build)
                await checkResources();
            await warmUp();
            // Where frames wait for what loads nobody minds one that waits for the driver.
            if (GraphicsDevice.Kind != GraphicsKind.Null && !EngineHost.WaitsForLoads)
                new Rehearsal().Run().Forget();
        }
        catch (Exception e)
        {
            ZDebug.LogError(e);
        }
    }

    /// <summary>The log tells what has become of a bundle that could not be loaded the last time.</summary>
    static async VeltTask reportBundle()
    {
        try
        {
            var bundle = Preferences.GetString(ResourceManager.ResourcesNeedCheckBundleIntegrityKey);
            if (bundle.Length == 0)
                return;
            Preferences.DeleteKey(ResourceManager.ResourcesNeedCheckBundleIntegrityKey);
            var text = Language.GetText("VS_ApkUpdateCheckConfig");
            await ResourceManager.SimpleCheckResourceComplete(bundle, done => UpdaterUI.ShowProgressBar(true, text, done, ""));
        }
        catch (Exception e)
        {
            ZDebug.LogError(e);
        }
    }

    static async VeltTask checkResources()
    {
        var text = Language.GetText("VS_ApkUpdateCheckConfig");
        var changed = await ResourceManager.FindChangedPkg(done => UpdaterUI.ShowProgressBar(true, text, done, ""));
        if (changed.Count > 0)
            await PackageRepair.Offer(changed);
        Preferences.SetInt(PackageRepair.CheckedBuildKey, Build);
    }

    static async VeltTask warmUp()
    {
        var list = await ZResLoader.Instance.LoadAssetAsync<WarmupMaterials>(MaterialsAddress, ZCancelSource.NeverCancelToken);
        if (!list)
            return;
        if (list!.CurrentVersion != Preferences.GetInt(MaterialsKey, -1))
        {
            // Stored first: a driver that fails on one of them fails once.
            Preferences.SetInt(MaterialsKey, list.CurrentVersion);
            Preferences.Save();
            using var warmup = new MaterialWarmup(list);
            await warmup.Run();
        }
        ZResLoader.Instance.ReleaseAsset(ref list);
    }
}
