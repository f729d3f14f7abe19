/*
 * Loads an armband with its picture, places it on the arm, and shows the picture on the armband's
 * own material or on one it switches to. Prepare loads the object and the picture without touching
 * what is shown; Apply then swaps them in and starts ShowPicture, which may have to wait for the
 * material. The attribute read in Prepare is kept in wanted, so that the later steps work from the
 * same data.
 */
using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>An armband on the left arm, with a picture and a material of its own. Nobody sees it from afar.</summary>
public abstract class ArmbandCompBase : WardrobeComp
{
    const string ArmPoint = "cfg_ep_sd_l_arm_j_point";

    static readonly int ARM_TEX = Shader.PropertyId("_ArmTex");

    ModelPiece? piece;
    /// <summary>
    /// This component owns both: picture is the one in use, readyPicture is loaded but waits for
    /// Apply.
    /// </summary>
    Texture2D? picture, readyPicture;
    ModelArmbandEffectData wanted;

    public override EModelLod CullLod => EModelLod.ELod2;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public ZModelScenodeBase? ArmbandUsed => piece?.Body;

    ZModelRenderMatBase? Material => Model.RenderComp?.Renderers[(int)EModelRenderPart.ArmBand];

    /// <summary>The body wears other clothes below it.</summary>
    public void RefreshMountAdapter() => piece?.Put(Place);

    AdaterParam Place => ZModelStringPool.GetAdaterParam(Model, EAttrModelType.EModelCMountArmBand);

    private protected override async VeltTask Prepare(LoadTurn turn)
    {
        // Lets go of a picture that an earlier Prepare loaded but Apply never took over.
        ZResLoader.Instance.ReleaseAsset(ref readyPicture);
        wanted = Model.GetAttr<ModelArmbandEffectData>(EAttrModelType.EModelCMountArmBand);
        await (piece ??= new(Model, EModelRenderPart.ArmBand)).Prepare(wanted.ArmbandAddress, CurrentLod, turn);
        if (!string.IsNullOrEmpty(wanted.TextureAddress))
            readyPicture = await ZResLoader.Instance.LoadAssetAsync<Texture2D>(wanted.TextureAddress, turn.NewToken(), allowFail: true);
    }

    private protected override void Apply()
    {
        piece!.Apply(ArmPoint, Place);
        // The old picture leaves the material before it is released, so that the material does not
        // point to a released texture.
        Material?.SetTexture(ARM_TEX, null, 0);
        ZResLoader.Instance.ReleaseAsset(ref picture);
        (picture, readyPicture) = (readyPicture, null);
        ShowPicture().Forget();
    }

    protected override void OnLodChanged(EModelLod lastLod) { }

    protected override void OnUnload()
    {
        base.OnUnload();
        Material?.ResetSwitchMat();
        piece?.Unload();
        ZResLoader.Instance.ReleaseAsset(ref picture);
        ZResLoader.Instance.ReleaseAsset(ref readyPicture);
    }

    /// <summary>The picture belongs on the material that is switched to.</summary>
    async VeltTask ShowPicture()
    {
        if (Material is not { } material)
            return;
        // Without a material address the armband goes back to its own material. If the switch does
        // not succeed, no picture is set.
        if (string.IsNullOrEmpty(wanted.TexMatAddress))
            material.ResetSwitchMat();
        else if (!await material.SwitchMat([wanted.TexMatAddress]))
            return;
        // Read after the wait, so it is the picture held now and not the one held when the switch
        // began.
        material.SetTexture(ARM_TEX, picture, 0);
    }
}
