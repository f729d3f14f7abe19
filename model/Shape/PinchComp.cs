using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>The build of a body: tall or small, broad or slim.</summary>
public sealed class PinchComp : ZModelComp
{
    const string Config = "pinch/modifydatagroupconfig", Root = "Root_J";

    readonly Dictionary<string, Vector3> scales = [];
    ModifyDataGroupConfig? config;
    ZCancelSource? cancelSource_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;

    /// <summary>How tall the body is, compared to the usual one.</summary>
    public float PinchHeight => scales.TryGetValue(Root, out var scale) ? scale.Y : 1;

    /// <summary>The same against the body that things and vehicles are made for.</summary>
    public float HeightFactor => PinchHeight / ZModelHelper.GetStandardRootJScale(Model.ModelGender);

    protected override async VeltTask OnLoading()
    {
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        var loaded = await ZResLoader.Instance.LoadAssetAsync<ModifyDataGroupConfig>(Config, cancelSource_.CreateToken(), allowFail: true);
        ZCancelSource.Return(ref cancelSource_);
        ZResLoader.Instance.ReleaseAsset(ref config);
        config = loaded;
    }

    protected override void OnLoaded() => Refresh();

    /// <summary>Shapes the body as the attributes say.</summary>
    public void Refresh()
    {
        if (config == null || Model.ModelGoComp?.ModelScenode is not { } body)
            return;
        foreach (var bone in scales.Keys)
            scales[bone] = Vector3.One;
        foreach (var group in config.Groups)
            if (Model.GetAttr<float>(group.Attribute) is var value)
                foreach (var bone in group.Bones)
                    scales[bone.Name] = scales.GetValueOrDefault(bone.Name, Vector3.One) + bone.Section * (value * group.Width);
        foreach (var (bone, scale) in scales)
            body.SetLocalScale(bone, scale);
        Model.RenderComp?.CalRenderHeight();
    }

    protected override void OnUnload()
    {
        ZCancelSource.Return(ref cancelSource_);
        // The body goes back to its pool as its template made it.
        if (Model.ModelGoComp?.ModelScenode is { } body)
            foreach (var bone in scales.Keys)
                body.SetLocalScale(bone, Vector3.One);
        scales.Clear();
        ZResLoader.Instance.ReleaseAsset(ref config);
    }
}
