using DAraz;
using Halvor;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>A body that is one mesh for each level of detail: creatures, weapons, furniture.</summary>
public sealed class SimpleMeshComp : PieceComp
{
    const string CH_DUMMY = "tmplets/ch_dummy";

    Mesh? mesh, readyMesh;
    ZModelBonesConfig? bones, readyBones;
    ZCancelSource? cancelSource_;

    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    /// <summary>Bodies that differ in their colours and poses only have one mesh between them.</summary>
    public static string GetFinalAddr(string? addr, EModelType modelType)
    {
        var name = addr ?? "";
        if (modelType == EModelType.ESimple)
            return name;
        if (modelType == EModelType.EHouseItem && name.Contains("skm_"))
            return FileName(name);
        if (modelType != EModelType.EWeapon)
        {
            if (modelType == EModelType.EGeneric && name.LastIndexOf('_') is var variant and > 0)
                name = name[..variant];
            if (name.LastIndexOf('-') is var pose and > 0)
                name = name[..pose];
        }
        name = FileName(name);
        for (var i = 1; i <= 10; i++)
            name = name.Replace($"_{i:00}", "");
        for (var i = 2; i <= 6; i++)
            name = name.Replace($"00{i}", "001");
        return name.Replace("_heiying", "");
    }

    static string FileName(string path) => path.LastIndexOf('/') is var slash and > 0 && slash < path.Length - 1 ? path[(slash + 1)..] : path;

    private protected override async VeltTask Prepare()
    {
        Drop();
        var own = cancelSource_ = ZCancelSource.Rent();
        var key = GetFinalAddr(Model.GetAttr<string>(EAttrModelType.EModelSkeleton), Model.ModelType);
        if (key == CH_DUMMY || !ZModelStringPool.Instance.GetMeshLODAddressAndBoneAddress(ZModelStringPool.Instance.GetNameRuntimeHash(key), CurrentLod, out var meshAddress, out var boneAddress,
            Model.IsVehicleModel && !ZModelManager.IsPlayerVehicleModel(Model) ? 1 : 0))
            return;
        readyMesh = await ZResLoader.Instance.LoadAssetAsync<Mesh>(meshAddress, own.CreateToken(), allowFail: true);
        readyBones = await ZResLoader.Instance.LoadAssetAsync<ZModelBonesConfig>(boneAddress, own.CreateToken(), allowFail: true);
        ZCancelSource.Return(ref cancelSource_);
    }

    private protected override void Apply()
    {
        if (readyMesh == null || Model.ModelGoComp?.ModelScenode is not { } body)
            return;
        if (readyBones == null || readyBones.Bones.Count != readyMesh.BindPoses.Length)
        {
            ZDebug.LogError("bones config is null :{0}", readyMesh);
            return;
        }
        var (oldMesh, oldBones) = (mesh, bones);
        (mesh, bones, readyMesh, readyBones) = (readyMesh, readyBones, null, null);
        body.SetMesh(mesh, bones.Bones, body.GetTransCollectOptimize());
        Release(ref oldMesh, ref oldBones);
        Model.RenderComp?.CalRenderHeight();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        Drop();
        if (mesh != null)
            Model.ModelGoComp?.ModelScenode?.SetMesh(null, null, false);
        Release(ref mesh, ref bones);
    }

    void Drop()
    {
        ZCancelSource.Return(ref cancelSource_);
        Release(ref readyMesh, ref readyBones);
    }

    static void Release(ref Mesh? mesh, ref ZModelBonesConfig? bones)
    {
        ZResLoader.Instance.ReleaseAsset(ref mesh);
        ZResLoader.Instance.ReleaseAsset(ref bones);
    }
}
