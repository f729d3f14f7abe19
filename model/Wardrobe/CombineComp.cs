/*
 * Builds the mesh and textures of a human body and puts them on the model. The combine type picks
 * a layout, which decides what parts are collected, what goes into the keys and where the textures
 * lie. Prepare derives both keys and starts work for those not at hand; Apply then swaps in what
 * is ready and repaints. The two Joined fields carry the results from one to the other, and
 * OnUnload gives both up.
 */
using DAraz.Interface;
using DAraz.Pool.Collections;
using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The body of a human, joined from what it wears: single garments, half a suit, or a whole one.</summary>
public sealed partial class CombineComp : WardrobeComp, ILateUpdate
{
    const string Name = "Model Combined ";

    /// <summary>Where garments lie in the textures of the body, in eighths of the side.</summary>
    static readonly (EAttrModelType Type, int X, int Y, int Width, int Height)[]
        fullLayout =
        [
            (EAttrModelType.EModelClothes, 0, 0, 4, 4), (EAttrModelType.EModelPants, 4, 0, 4, 4), (EAttrModelType.EModelShoes, 2, 4, 2, 2),
            (EAttrModelType.EModelGloves, 4, 4, 2, 2), (EAttrModelType.EModelBodyU, 2, 6, 4, 2), (EAttrModelType.EModelBodyD, 0, 4, 2, 4),
            (EAttrModelType.EModelSocks, 6, 4, 2, 2), (EAttrModelType.EModelUnderWear, 6, 6, 1, 1), (EAttrModelType.EModelRing, 7, 7, 1, 1),
            (EAttrModelType.EModelNeck, 6, 7, 1, 1),
        ],
        halfLayout = [(EAttrModelType.EModelHalfSuit, 0, 0, 8, 8), (EAttrModelType.EModelRing, 7, 7, 1, 1), (EAttrModelType.EModelNeck, 6, 7, 1, 1)],
        suitLayout = [(EAttrModelType.EModelSuit, 0, 0, 8, 8)];

    readonly Joined<ModelMeshData> mesh = new(() => ZModelMeshMgr.Instance.Meshes);
    readonly Joined<ModelCombineTexData> textures = new(() => ZModelCombineTexMgr.Instance.Textures);

    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public ECombineType CombineCompType => (ECombineType)Model.GetAttr<int>(EAttrModelType.EModelCombineType);

    (EAttrModelType Type, int X, int Y, int Width, int Height)[] Layout => CombineCompType switch
    {
        ECombineType.Suit => suitLayout,
        ECombineType.HalfCombine => halfLayout,
        _ => fullLayout,
    };

    /// <summary>
    /// Null while the model has no render component, so users check it first.
    /// </summary>
    ZModelRenderMatBase? Material => Model.RenderComp?.Renderers[(int)EModelRenderPart.Combine];

    /// <summary>Tells bodies apart that look different.</summary>
    public uint CalHashValue()
    {
        // Starts from the shape and adds the dyes in enum order. The loop takes in what lies
        // between its two end attributes, so their places in the enum decide what counts.
        var hash = (uint)mesh.Key.GetHashCode();
        for (var type = EAttrModelType.EModelClothesColor; type <= EAttrModelType.EModelHalfSuitColor; type++)
            if (Model.GetAttr<ZList<Vector3>>(type) is { } colors)
                foreach (var color in colors)
                    hash = LookHash.Add(hash, color);
        return hash;
    }

    public void LateUpdate(float deltaTime)
    {
        // The chest moves with the body, so its position goes to the material anew on each late
        // update.
        if (Model.ModelGoComp is { } body)
            Material?.SetBodyMiddle(body.ChestPos);
    }

    private protected override async VeltTask Prepare(LoadTurn turn)
    {
        var (worn, isPlayer) = (Collect(CurrentLod), Model.IsPlayerOrShow);
        // The shape depends on the level of detail but the look doesn't, so a change of level
        // alone needs no new textures.
        var (shape, look) = (MeshKeyOf(worn), TextureKeyOf(isPlayer));
        // Mesh and textures are both started before either is awaited, so they can load side by
        // side. Disposal also covers a wait that throws.
        using var loads = new PartLoads(turn);
        if (!mesh.IsAtHand(shape))
            loads.Add(mesh.Make(shape, new MeshJoin(Name + "Mesh", [.. worn]), turn));
        // The player's own model also passes on the key of its shape at ELod0. When that is the
        // current level, shape is already the right key and the parts needn't be collected twice.
        if (Model.IsPlayer)
            mesh.Hold(CurrentLod > EModelLod.ELod0 ? MeshKeyOf(Collect(EModelLod.ELod0)) : shape);
        if (!textures.IsAtHand(look))
            loads.Add(textures.Make(look, new WithDefaults(TexturesOf(isPlayer), [.. Layout.Select(part => (part.Type, NameOf(part.Type)))]), turn));
        await loads.WaitForAll();
    }

    private protected override void Apply()
    {
        // The new mesh has to be on the model before others hear of the change and the armband
        // refits itself.
        if (mesh.Apply() && mesh.Shown is { } shown)
        {
            Model.ModelGoComp?.ModelScenode?.SetMesh(shown.CombinedMesh, shown.Bones, false);
            TellShapeChanged();
            // Sleeves are thinner or thicker now.
            Model.ArmbandComp?.RefreshMountAdapter();
        }
        Model.GetZModelComp<DiePiercingComp>()?.setMatDiePiering();
        if (textures.Apply())
        {
            ShowTextures();
            ApplyDynamicBoneConfig();
        }
        // Runs even if mesh and textures stayed the same, since dyes and effects can change alone.
        ShowLook();
        loadEffect();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        removeAllEffect();
        // The model lets go of the mesh before Unload gives it up.
        if (mesh.Shown != null)
            Model.ModelGoComp?.ModelScenode?.SetMesh(null, null, false);
        mesh.Unload();
        textures.Unload();
    }

    /// <summary>What has a mesh, in the order of the attributes. Nobody sees rings and necklaces from afar.</summary>
    List<WornPart> Collect(EModelLod lod)
    {
        var worn = WornPart.Collect();
        // At ELod2, for instance, the ring is left out and the necklace stays; beyond that level
        // both are gone.
        foreach (var (type, _, _, _, _) in Layout)
            if (!(type == EAttrModelType.EModelRing && lod > EModelLod.ELod1 || type == EAttrModelType.EModelNeck && lod > EModelLod.ELod2))
                WornPart.Add(worn, Model, type, lod);
        // These are only painted on.
        worn.RemoveAll(static part => part.Type is EAttrModelType.EModelSocks or EAttrModelType.EModelUnderWear or EAttrModelType.EModelBodyU or EAttrModelType.EModelBodyD);
        // The layouts list parts in an order of their own. A type occurs once in a layout, so the
        // sort has no ties and the parts are joined in a fixed order.
        worn.Sort(static (a, b) => (int)a.Type - (int)b.Type);
        return worn;
    }

    ModelMeshKey MeshKeyOf(List<WornPart> worn)
    {
        // Built from the mesh addresses of the collected parts, so leaving out the ring at a
        // distance can change the key.
        return CombineCompType switch
        {
            ECombineType.Suit => new(Of(worn, EAttrModelType.EModelSuit)),
            ECombineType.HalfCombine => new(Of(worn, EAttrModelType.EModelHalfSuit), Of(worn, EAttrModelType.EModelRing), Of(worn, EAttrModelType.EModelNeck)),
            _ => new(Of(worn, EAttrModelType.EModelClothes), Of(worn, EAttrModelType.EModelGloves), Of(worn, EAttrModelType.EModelPants), Of(worn, EAttrModelType.EModelShoes),
                Of(worn, EAttrModelType.EModelNeck), Of(worn, EAttrModelType.EModelRing)),
        };

        static uint Of(List<WornPart> worn, EAttrModelType type) => WornPart.Of(worn, type).Mesh;
    }

    ModelMeshKey TextureKeyOf(bool isPlayer)
    {
        // Without this check, a player wearing nothing would get a key that differs from default
        // through size alone.
        if (!Layout.Any(part => NameOf(part.Type) != 0))
            return default;
        // Texture size and addresses depend on isPlayer, so the two kinds must not share a set
        // even in the same clothes.
        var size = isPlayer ? 1u : 0;
        return CombineCompType switch
        {
            ECombineType.Suit => new(NameOf(EAttrModelType.EModelSuit), size),
            ECombineType.HalfCombine => new(NameOf(EAttrModelType.EModelHalfSuit), NameOf(EAttrModelType.EModelNeck), NameOf(EAttrModelType.EModelRing), size),
            _ => new(NameOf(EAttrModelType.EModelClothes), NameOf(EAttrModelType.EModelGloves), NameOf(EAttrModelType.EModelPants), NameOf(EAttrModelType.EModelShoes),
                NameOf(EAttrModelType.EModelBodyU), size, NameOf(EAttrModelType.EModelSocks), NameOf(EAttrModelType.EModelNeck), NameOf(EAttrModelType.EModelRing),
                NameOf(EAttrModelType.EModelUnderWear), NameOf(EAttrModelType.EModelBodyD)),
        };
    }

    /// <summary>
    /// An attribute that is unset or empty counts as 0.
    /// </summary>
    uint NameOf(EAttrModelType type) => Model.GetAttr<string>(type) is { Length: > 0 } name ? ZModelStringPool.Instance.GetNameRuntimeHash(name) : 0;

    Join<ModelCombineTexData> TexturesOf(bool isPlayer)
    {
        var names = ZModelStringPool.Instance;
        // One garment covers the whole picture, so its textures are used without joining.
        if (CombineCompType == ECombineType.Suit)
        {
            names.GetTextureConf(NameOf(EAttrModelType.EModelSuit), isPlayer, out var details, out var colors, out var dyes);
            return new TexturesAsTheyAre(details, colors, dyes);
        }
        var patches = new List<Patch>();
        // Parts without a texture entry add no patch. Skin adds one and the others three, so a
        // full set of ten parts makes 8 * 3 + 2 = 26.
        foreach (var (type, x, y, width, height) in Layout)
            if (names.GetTextureConf(NameOf(type), isPlayer, out var details, out var colors, out var dyes))
            {
                patches.Add(new(type, Patch.Colors, colors, x, y, width, height));
                // Skin has nothing but its colour.
                if (type is EAttrModelType.EModelBodyU or EAttrModelType.EModelBodyD)
                    continue;
                patches.Add(new(type, Patch.Details, details, x, y, width, height));
                patches.Add(new(type, Patch.Dyes, dyes, x, y, width, height));
            }
        return new TextureJoin(Name + "Texture ", ZModelCombineTexMgr.GetTextureSize(isPlayer).EQUIP_TEX_LEN, hasLinearDyes: true, patches);
    }
}
