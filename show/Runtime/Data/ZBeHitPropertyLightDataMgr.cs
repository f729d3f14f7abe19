/*
 * Keeps one material asset for each damage property, in an array whose index is both the enum
 * value and the file's name in the folder. InitAsync loads and prepares them one after another,
 * TryGetMaterialData hands them out and UnInit releases them.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using DAraz.Interface;
using VeltEngine;
using ZResource;
using Zproto;

namespace Orvex.ZGame;

/// <summary>How bodies light up that were struck with fire, water and so on.</summary>
public sealed class ZBeHitPropertyLightDataMgr : ZSingleton<ZBeHitPropertyLightDataMgr>, ILifecycle, IInitAsync
{
    const string Folder = "datas/zbehitlight/";

    readonly HeldAsset<ZBehitMaterialLightData>[] assetDatas_ = [.. Enumerable.Range(0, (int)EDamageProperty.Count).Select(_ => new HeldAsset<ZBehitMaterialLightData>())];

    public void Init() { }

    public async VeltTask InitAsync()
    {
        // The try stands inside the loop, so an asset that fails is logged and the next ones still
        // load.
        for (var i = 0; i < assetDatas_.Length; i++)
            try
            {
                await assetDatas_[i].Load(Folder + i);
                assetDatas_[i].Value?.InitData();
            }
            catch (Exception e)
            {
                ZDebug.LogError(e, "[ZBeHitPropertyLightDataMgr][InitAsync] load error");
            }
    }

    public VeltTask Reload()
    {
        UnInit();
        return InitAsync();
    }

    public void UnInit()
    {
        foreach (var asset in assetDatas_)
            asset.Release();
    }

    /// <summary>
    /// As a uint a negative property becomes a huge number, so one comparison guards both ends of
    /// the array.
    /// </summary>
    public bool TryGetMaterialData(EDamageProperty property, [NotNullWhen(true)] out MaterialData? data) =>
        (data = (uint)property < assetDatas_.Length ? assetDatas_[(int)property].Value?.Material : null) != null;
}
