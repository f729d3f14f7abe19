/*
 * Loads and shows a model's hair together with its headwear. Prepare decides whether the hair is a
 * single object or is joined from parts, loads the objects, and has a joined mesh and texture made
 * where they are not at hand. Apply puts them on the head, hands over the joined mesh and
 * textures, and renews what depends on the objects, such as swinging and colours. ModelHairType
 * carries the decision between these steps, so it must be set before ObjectOf and ShowJoined use
 * it. The kind of headwear changes which form of the hair is taken in both cases.
 */
using DAraz.Pool.Collections;
using DAraz;
using Halvor;
using Orvex.Utility;
using VeltEngine;
using ZResource;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Hair, in one piece or joined from a front, a back and what lies between them, and what is worn on the head above it.</summary>
public abstract class HairCompBase : WardrobeComp, IInCutsceneChanged
{
    const string HeadPoint = "dp_head_point", Name = "Hair Combined ";
    const string COMBINE_HAIR_SKELETON_F = "ch_f_hair_skeleton", COMBINE_HAIR_SKELETON_M = "ch_m_hair_skeleton";

    // Hair that fits below hats of a kind, where there is such a form.
    static readonly string[] adapterHair = ["_a", "_b", "_c"];

    /// <summary>The places of the parts in the textures. What lies between comes last, over the back.</summary>
    static readonly (EAttrModelType Type, int X, int Y, int Width, int Height)[] layout = [(EModelFrontHair, 0, 0, 8, 4), (EModelBackHair, 0, 4, 8, 4), (EModelDullHair, 6, 4, 2, 4)];

    readonly Joined<ModelMeshData> mesh = new(() => ZModelMeshMgr.Instance.Meshes);
    readonly Joined<ModelCombineTexData> textures = new(() => ZModelCombineTexMgr.Instance.Textures);
    readonly BonePose pose = new();
    ModelPiece? hair, headWear;

    public override EModelLodCheckType LodType => EModelLodCheckType.EHead;

    private protected override string LoadError => "prepareCover error";

    public ZModelScenodeBase? HairScenode => hair?.Body;
    public ZModelScenodeBase? HeadWearScenode => headWear?.Body;
    /// <summary>
    /// Decided in Prepare, for humans only, and set back to ENone on unloading.
    /// </summary>
    public EModelHairType ModelHairType { get; private set; }

    /// <summary>The object that joined hair is shown on.</summary>
    public string CombinedSkeleton => Model.ModelGender == EModelGender.EF ? COMBINE_HAIR_SKELETON_F : COMBINE_HAIR_SKELETON_M;

    /// <summary>The form of hair, or of a part of it, that fits below what the model wears on its head.</summary>
    /// <returns>the runtime hash of its name; 0 for none</returns>
    public static uint GetCombineHair(ZModel model, string hairName) => HeadWearTypeOf(model) switch
    {
        0 => ZModelStringPool.Instance.GetNameRuntimeHash(hairName),
        var type when ZModelStringPool.Instance.GetMeshHairKey(ZModelStringPool.Instance.GetNameRuntimeHash(hairName), out var a, out var b, out var c) => type switch { 1 => a, 2 => b, _ => c },
        _ => ZModelStringPool.Instance.GetNameRuntimeHash(hairName),
    };

    /// <summary>Hats cover hair in three ways; 0 leaves it as it is.</summary>
    static int HeadWearTypeOf(ZModel model) =>
        model.GetAttr<SingleWearData>(EModelCMountHeadWearWearData) is { FashionID: > 0 } worn && FashionTableBase.Rows.TryGetValue(worn.FashionID, out var row)
            && row.HeadwearType <= adapterHair.Length ? Math.Max(row.HeadwearType, 0) : 0;

    public void InCutsceneChanged(bool inCutscene)
    {
        // Just the end of a cutscene loads the data anew; its start changes nothing here.
        if (!inCutscene)
            RefreshData();
    }

    /// <summary>Remembers how the hair's bones stand, for <see cref="ResetBody"/>.</summary>
    public void ReadBody() => pose.Read(HairScenode);

    public void ResetBody() => pose.Reset();

    private protected override async VeltTask Prepare(LoadTurn turn)
    {
        var single = Model.GetAttr<string>(EModelHair) ?? "";
        // A single hair wins: parts are joined only when no single name is set. This has to come
        // before ObjectOf, which reads the result.
        if (Model.ModelType == EModelType.EHuman)
            ModelHairType = single == "" && HasParts() ? EModelHairType.ECombineHair : EModelHairType.ENone;
        await (hair ??= new(Model, EModelRenderPart.Hair)).Prepare(ObjectOf(single), CurrentLod, turn);
        var (isJoined, isPlayer) = (ModelHairType == EModelHairType.ECombineHair, Model.IsPlayerOrShow);
        var parts = isJoined ? Collect() : WornPart.Collect();
        // The player's mesh of the finest level is held too, whatever level is current.
        if (Model.IsPlayer)
            mesh.Hold(MeshKeyOf(parts, EModelLod.ELod0));
        // Hair that is not joined gets default keys for both.
        var (shape, look) = isJoined ? (MeshKeyOf(parts, CurrentLod), TextureKeyOf(isPlayer)) : default;
        using (var loads = new PartLoads(turn))
        {
            // Making a mesh or a texture is costly, so each is started only if it is not at hand
            // already. Both then run side by side until WaitForAll.
            if (!mesh.IsAtHand(shape))
                loads.Add(mesh.Make(shape, new MeshJoin(Name + "Mesh", [.. parts]), turn));
            if (!textures.IsAtHand(look))
                loads.Add(textures.Make(look, TexturesOf(isPlayer), turn));
            await loads.WaitForAll();
        }
        await (headWear ??= new(Model, EModelRenderPart.HeadWear)).Prepare(Model.GetAttr<string>(EModelCMountHeadWear), CurrentLod, turn);
    }

    private protected override void Apply()
    {
        // Both results are stored before they are tested, because a call within the condition
        // below could be skipped by the short circuit.
        var isOther = hair!.Apply(HeadPoint, AdaterParam.Default);
        var isOtherWear = headWear!.Apply(HeadPoint, ZModelStringPool.GetAdaterParam(Model, EModelCMountHeadWear));
        // ShowJoined stands first because it must run each time: behind a true isOther it would be
        // skipped, and a new object would get no mesh.
        if (ShowJoined(isOther) || isOther || isOtherWear)
            TellShapeChanged();
        // The hidden state was set on the former objects, so new ones need it again.
        if ((isOther || isOtherWear) && Model.TryGetAttr<bool>(EModelFashionHideHead, out var isHidden))
            ZModelHelper.HideHeadSetRenderLayerMask(Model, isHidden);
        if (isOther)
            Model.AnimHairComp?.InitAnim();
        LetSwing(EModelHair, HairScenode);
        LetSwing(EModelCMountHeadWear, HeadWearScenode);
        ShowColors();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        // Swinging is ended while the objects still exist; they are unloaded further below.
        LetSwing(EModelHair, null);
        LetSwing(EModelCMountHeadWear, null);
        Model.AnimHairComp?.ReleaseAnim();
        // The object must let go of the joined mesh before that mesh is given up.
        if (mesh.Shown != null)
            HairScenode?.SetMesh(null, null, false);
        hair?.Unload();
        headWear?.Unload();
        mesh.Unload();
        textures.Unload();
        pose.Clear();
        ModelHairType = EModelHairType.ENone;
    }

    /// <returns>whether the joined hair has another shape</returns>
    bool ShowJoined(bool isOtherObject)
    {
        // Whoever changes from joined to single hair gives up the joined mesh and textures here.
        // The change of object is reported by the caller's own test.
        if (ModelHairType != EModelHairType.ECombineHair)
        {
            mesh.Unload();
            textures.Unload();
            return false;
        }
        var isOtherShape = mesh.Apply();
        // A new object has no joined mesh yet, so it gets one even if the shape is the same as
        // before.
        if ((isOtherShape || isOtherObject) && mesh.Shown is { } shown)
            HairScenode?.SetMesh(shown.CombinedMesh, shown.Bones, false);
        textures.Apply();
        if (textures.Shown is { } set)
            Model.RenderComp?.Renderers[(int)EModelRenderPart.Hair]?.SetTextures(ZShaderParam.Human_Tex, set.CombineTex);
        return isOtherShape;
    }

    void ShowColors()
    {
        if (Model.RenderComp is not { } render)
            return;
        // Headwear without a list of colours keeps what it has, while the hair's colours are
        // passed on below in any case.
        if (Model.GetAttr<ZList<Vector3>>(EModelCMountHeadWearColor) is { } wearColors)
        {
            render.SetMountColor(wearColors, (uint)EModelRenderMask.HeadWear);
            render.SetMountColorIntensity(ZModelStringPool.Instance.GetEquipColorIntensityByName(Model.GetAttr<string>(EModelCMountHeadWear)), (uint)EModelRenderMask.HeadWear);
        }
        render.SetMountColor(Model.GetAttr<ZList<Vector3>>(EModelCMountHairColor), (uint)EModelRenderMask.Hair);
        if (Model.TryGetAttr<ModelHairMatData>(EModelCHairGradient, out var gradient))
            render.SetHairGradientColor(gradient, (uint)EModelRenderMask.Hair);
    }

    /// <summary>The object that shows the hair.</summary>
    string ObjectOf(string single)
    {
        if (ModelHairType == EModelHairType.ECombineHair)
            return CombinedSkeleton;
        // The plain name is kept when there is no hair or no headwear that covers it; otherwise
        // type is 1 to 3.
        if (single == "" || HeadWearTypeOf(Model) is not (> 0 and var type))
            return single;
        // Type 2, for instance, takes adapterHair[1] and appends "_b". Not every hair has such a
        // form, hence the check that the asset exists.
        var adapted = single + adapterHair[type - 1];
        return ZResLoader.Instance.ExistAsset<Scenode>(adapted) ? adapted : single;
    }

    bool HasParts()
    {
        foreach (var (type, _, _, _, _) in layout)
            if (!string.IsNullOrEmpty(Model.GetAttr<string>(type)))
                return true;
        return false;
    }

    List<WornPart> Collect()
    {
        var parts = WornPart.Collect();
        // Walks the enum itself, so EModelBackHair must stand before EModelFrontHair, and whatever
        // lies between them counts as a part of hair.
        for (var type = EModelBackHair; type <= EModelFrontHair; type++)
            if (Model.GetAttr<string>(type) is { Length: > 0 } name)
                WornPart.Add(parts, type, name, GetCombineHair(Model, name), CurrentLod);
        return parts;
    }

    static ModelMeshKey MeshKeyOf(List<WornPart> parts, EModelLod lod)
    {
        // No parts give the default key, the same that Prepare uses for hair that is not joined.
        // The level is part of the key because each level has its own mesh.
        return parts.Count == 0 ? default : new(Of(parts, EModelFrontHair), Of(parts, EModelBackHair), Of(parts, EModelDullHair), (uint)lod);

        static uint Of(List<WornPart> parts, EAttrModelType type) => WornPart.Of(parts, type).Name;
    }

    /// <summary>
    /// Uses the plain names and not the forms below hats, so putting on a hat leaves this key as it
    /// is. The last number keeps the player's larger textures apart from the common ones.
    /// </summary>
    ModelMeshKey TextureKeyOf(bool isPlayer) => new(NameOf(EModelFrontHair), NameOf(EModelBackHair), NameOf(EModelDullHair), isPlayer ? 1u : 0);

    /// <summary>
    /// A missing part counts as 0, so that it is not looked up under the hash of an empty name.
    /// </summary>
    uint NameOf(EAttrModelType type) => Model.GetAttr<string>(type) is { Length: > 0 } name ? ZModelStringPool.Instance.GetNameRuntimeHash(name) : 0;

    TextureJoin TexturesOf(bool isPlayer)
    {
        var patches = new List<Patch>();
        // Each part with a texture record gives three patches at the same place, one for each kind
        // of texture; a part without a record is left out. The order of layout matters:
        // EModelDullHair covers columns 6 and 7 of rows 4 to 7, which the back hair fills as well.
        foreach (var (type, x, y, width, height) in layout)
            if (ZModelStringPool.Instance.GetTextureConf(NameOf(type), isPlayer, out var details, out var colors, out var dyes))
                patches.AddRange([new(type, Patch.Details, details, x, y, width, height), new(type, Patch.Colors, colors, x, y, width, height), new(type, Patch.Dyes, dyes, x, y, width, height)]);
        return new(Name + "Texture ", ZModelCombineTexMgr.GetTextureSize(isPlayer, isUpId: true).HEAD_TEX_LEN, hasLinearDyes: false, patches);
    }
}
