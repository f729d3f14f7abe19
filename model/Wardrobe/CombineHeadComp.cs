/*
 * Joins the parts of a head into one mesh and its pictures into one texture set, then puts both on
 * the face renderer. Prepare works out a key for each from the model's attributes and loads what
 * is not at hand; Apply turns the prepared results into the shown ones and hands them on through
 * ShowMesh and ShowTextures. Paintings live in two arrays, ready and painted, which lets Prepare
 * load new ones while the old stay referenced. ShowAgain repeats the last step without loading,
 * and OnUnload takes the mesh off and releases what both arrays hold.
 */
using DAraz.Pool.Collections;
using DAraz;
using Orvex.Utility;
using VeltEngine;
using ZResource;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The face of a human: its parts joined to one mesh, its eyes, lips and earrings in one set of textures, and what is painted on it.</summary>
public sealed class CombineHeadComp : WardrobeComp
{
    const string Name = "Model Combined Head ";
    const string FACE_DI = "ch_f_face_01", MOUTH = "ch_f_mouth_01", EYE = "ch_f_eye_01", LASH_D = "ch_f_lash_f000_01", BEAR_DI = "ch_m_beard_elder_m300_00";
    const int BeardStyle = 3, EarsGroup = 7;

    /// <summary>Pictures that lie on the face, each with a place of its own.</summary>
    static readonly (EAttrModelType Type, int Property)[] paintings =
        [(EModelHeadTexLash, ZShaderParam.LashTex), (EModelHeadTexFeature, ZShaderParam.FeatureTex), (EModelHeadTexDecal, ZShaderParam.DecalTex)];

    /// <summary>
    /// Shared by the heads of all models, from full beard name to hash, so the name is cut and
    /// joined only once per beard.
    /// </summary>
    static readonly Dictionary<string, uint> beards = [];

    readonly Joined<ModelMeshData> mesh = new(() => ZModelMeshMgr.Instance.Meshes);
    readonly Joined<ModelCombineTexData> textures = new(() => ZModelCombineTexMgr.Instance.Textures);
    /// <summary>
    /// Both run parallel to paintings, index by index. A texture belongs to the ready array until
    /// Apply moves it to the painted one.
    /// </summary>
    readonly Texture2D?[] painted = new Texture2D?[paintings.Length], readyPaintings = new Texture2D?[paintings.Length];
    readonly string[] paintedNames = new string[paintings.Length], readyNames = new string[paintings.Length];

    public override EModelLodCheckType LodType => EModelLodCheckType.EHead;

    private protected override string LoadError => "load head mesh error";

    ZModelRenderMatBase? Material => Model.RenderComp?.Renderers[(int)EModelRenderPart.Face];
    ZModelScenodeBase? Head => Model.HeadComp?.HeadScenode;

    /// <summary>
    /// Sums up the whole look in one number: the keys of mesh and textures first, then colours and
    /// sticker placements, which the keys leave out. The multiplication may overflow, and only its
    /// low 32 bits count.
    /// </summary>
    public uint CalHashValue()
    {
        var hash = unchecked((uint)mesh.Key.GetHashCode() * 33 + (uint)textures.Key.GetHashCode());
        // Walks a range of the enum, so each value between the two ends must hold a Vector3. The
        // eye arrays lie in that range but hold lists; they are left out here and read below.
        for (var type = EModelSkinColor; type <= EModelDecalColor; type++)
            if (type is not (EModelLEyeArrColor or EModelREyeArrColor))
                hash = LookHash.Add(hash, Model.GetAttr<Vector3>(type));
        foreach (var type in (ReadOnlySpan<EAttrModelType>)[EModelLEyeArrColor, EModelREyeArrColor, EModelEarsColor, EModelFaceWearColor, EModelMouthWearColor])
            if (Model.GetAttr<ZList<Vector3>>(type) is { } colors)
                foreach (var color in colors)
                    hash = LookHash.Add(hash, color);
        foreach (var type in (ReadOnlySpan<EAttrModelType>)[EModelFaceDecalData, EModelFaceFeatureData])
            hash = LookHash.Add(hash, Model.GetAttr<ModelFaceHandleData>(type));
        return hash;
    }

    /// <summary>The face got another object to show itself on.</summary>
    public void ShowAgain()
    {
        // Apply ends in the same two steps, so a load that is still running needs nothing from
        // here.
        if (!IsLoadFinished)
            return;
        ShowMesh();
        ShowTextures();
    }

    private protected override async VeltTask Prepare(LoadTurn turn)
    {
        // The flag is also true for show models, while the Hold below asks for the player alone.
        // It is part of the texture key because it decides which pictures and which size
        // TexturesOf picks.
        var (parts, isPlayer) = (Collect(CurrentLod), Model.IsPlayerOrShow);
        var (shape, look) = (MeshKeyOf(parts), TextureKeyOf(isPlayer));
        using var loads = new PartLoads(turn);
        if (!mesh.IsAtHand(shape))
            loads.Add(mesh.Make(shape, new MeshJoin(Name + "Mesh", [.. parts]), turn));
        // For the player the key of the finest level is held as well. At ELod0 that is the shape
        // itself; at a higher level the parts are collected a second time to get it.
        if (Model.IsPlayer)
            mesh.Hold(CurrentLod > EModelLod.ELod0 ? MeshKeyOf(Collect(EModelLod.ELod0)) : shape);
        // Earrings are named as a default here because ShowTextures later looks up their base
        // colour under the same type.
        if (!textures.IsAtHand(look))
            loads.Add(textures.Make(look, new WithDefaults(TexturesOf(isPlayer), [(EModelHeadEars, HashOf(EModelHeadEars))]), turn));
        // After an Apply this array is empty. It holds textures only if an earlier Prepare was not
        // followed by one, and those would be lost when the loop overwrites them.
        PartLoads.Release(readyPaintings);
        for (var i = 0; i < paintings.Length; i++)
        {
            readyNames[i] = NameOf(paintings[i].Type);
            loads.Add(readyPaintings, i, ResourceManager.GetAddressRealHash(readyNames[i]));
            // A sticker that is taken off goes at once. Without lashes eyes look bare.
            if (readyNames[i] != paintedNames[i] && paintings[i].Type != EModelHeadTexLash)
                Material?.SetTexture(paintings[i].Property, Texture2D.Black);
        }
        await loads.WaitForAll();
    }

    private protected override void Apply()
    {
        // The mesh goes to the head only if Apply reports true, whereas textures are set each
        // time, since colours and paintings can differ under the same key.
        if (mesh.Apply())
            ShowMesh();
        Model.RenderComp?.SetRenderLod(CurrentLod, (uint)EModelRenderMask.Face);
        TellShapeChanged();
        textures.Apply();
        // The order matters: old paintings are released before they are overwritten, and the ready
        // array is emptied after the copy, so that one texture is not released from both.
        PartLoads.Release(painted);
        readyPaintings.CopyTo(painted, 0);
        readyNames.CopyTo(paintedNames, 0);
        Array.Clear(readyPaintings);
        ShowTextures();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        // The head lets go of the mesh before the mesh itself is unloaded, or it would go on
        // drawing something that is given up.
        if (mesh.Shown != null)
            Head?.SetMesh(null, null, false);
        mesh.Unload();
        textures.Unload();
        PartLoads.Release(painted);
        PartLoads.Release(readyPaintings);
        // With the names gone, the next Prepare finds each painting changed, even if the same one
        // is chosen again.
        Array.Clear(paintedNames);
    }

    void ShowMesh()
    {
        // Mesh and head object can arrive in either order. If one is missing nothing happens, and
        // ShowAgain makes up for it.
        if (mesh.Shown is { } shown && Head is { } head)
            head.SetMesh(shown.CombinedMesh, shown.Bones, head.GetTransCollectOptimize());
    }

    void ShowTextures()
    {
        if (Material is not { } material)
            return;
        if (textures.Shown is { } set)
        {
            material.SetTextures(ZShaderParam.Human_Tex, set.CombineTex);
            if (set.ModelMatDefaultPropertyConfig.TryGetValue(EModelHeadEars, out var earrings))
                material.SetHeadBaseColor(earrings.BaseColor, EarsGroup);
            material.SetCombineEquipColor(Model.GetAttr<ZList<Vector3>>(EModelEarsColor), EarsGroup);
        }
        for (var i = 0; i < paintings.Length; i++)
            material.SetTexture(paintings[i].Property, painted[i]);
        Model.HeadComp?.ShowDecal();
    }

    List<WornPart> Collect(EModelLod lod)
    {
        var parts = WornPart.Collect();
        // Relies on the enum keeping the head parts together, from beard to ears.
        for (var type = EModelHeadBeard; type <= EModelHeadEars; type++)
            WornPart.Add(parts, Model, type, lod);
        return parts;
    }

    static ModelMeshKey MeshKeyOf(List<WornPart> parts)
    {
        // Position gives each hash its meaning, so swapping two parts would make a different key
        // for the same face.
        return new(Of(parts, EModelHeadBeard), Of(parts, EModelHeadBrow), Of(parts, EModelHeadEye), Of(parts, EModelHeadFace), Of(parts, EModelHeadMouth), Of(parts, EModelHeadNose),
            Of(parts, EModelHeadEars));

        static uint Of(List<WornPart> parts, EAttrModelType type) => WornPart.Of(parts, type).Mesh;
    }

    // Scripts keep pictures of faces under numbers that are made of this one.
    ModelMeshKey TextureKeyOf(bool isPlayer) => new(BeardHash, HashOf(EModelHeadTexLash), HashOf(EModelHeadTexEye_d), HashOf(EModelHeadTexFeature), HashOf(EModelHeadTexEye_Shadow),
        HashOf(EModelHeadTexLip), HashOf(EModelHeadTexDecal), HashOf(EModelHeadEars), isPlayer ? 1u : 0);

    /// <summary>Beards of one style have one picture; their names end in it.</summary>
    uint BeardHash
    {
        get
        {
            // A name of fewer than three characters has no style to cut off, and the slice below
            // would throw.
            if (Model.GetAttr<string>(EModelHeadBeard) is not { Length: >= BeardStyle } beard)
                return 0;
            // Only the last three characters count: a name that ends in "_02" gives BEAR_DI
            // followed by "_02", whatever stands before.
            if (!beards.TryGetValue(beard, out var hash))
                beards[beard] = hash = ZModelStringPool.Instance.GetNameRuntimeHash(BEAR_DI + beard[^BeardStyle..]);
            return hash;
        }
    }

    uint HashOf(EAttrModelType type) => ZModelStringPool.Instance.GetNameRuntimeHash(NameOf(type));

    /// <summary>
    /// An empty name counts as none. Lashes and eyes then fall back to a default picture, the rest
    /// to an empty name.
    /// </summary>
    string NameOf(EAttrModelType type) => Model.GetAttr<string>(type) is { Length: > 0 } name ? name : type switch
    {
        EModelHeadTexLash => LASH_D,
        EModelHeadTexEye_d or EModelHeadTexEye_id => EYE,
        _ => "",
    };

    /// <summary>
    /// Places are cells, and the patches reach up to 8 in both directions. Lip and eye shadow, each
    /// 4 by 2, lie one above the other and cover in the details the same 4 by 4 cells that the face
    /// fills in the colours.
    /// </summary>
    TextureJoin TexturesOf(bool isPlayer)
    {
        var patches = new List<Patch>();
        var names = ZModelStringPool.Instance;
        Add(EModelHeadTexLip, HashOf(EModelHeadTexLip), Patch.Details, 0, 0, 4, 2);
        Add(EModelHeadTexEye_Shadow, HashOf(EModelHeadTexEye_Shadow), Patch.Details, 0, 2, 4, 2);
        Add(EModelHeadFace, names.GetNameRuntimeHash(FACE_DI), Patch.Colors, 0, 0, 4, 4);
        Add(EModelHeadBeard, BeardHash, Patch.Colors, 6, 4, 2, 2);
        Add(EModelHeadTexEye_d, HashOf(EModelHeadTexEye_d), Patch.Details, 4, 4, 2, 2);
        Add(EModelHeadEye, names.GetNameRuntimeHash(EYE), Patch.Colors, 4, 4, 2, 2);
        Add(EModelHeadTexEye_id, HashOf(EModelHeadTexEye_id), Patch.Dyes, 4, 4, 2, 2);
        Add(EModelHeadMouth, names.GetNameRuntimeHash(MOUTH), Patch.Details, 6, 6, 2, 2);
        Add(EModelHeadMouth, names.GetNameRuntimeHash(MOUTH), Patch.Dyes, 6, 6, 2, 2);
        // Earrings bring all three kinds of picture to the same place; the loop needs the kinds to
        // be consecutive numbers.
        for (var kind = Patch.Details; kind <= Patch.Dyes; kind++)
            Add(EModelHeadEars, HashOf(EModelHeadEars), kind, 4, 6, 2, 2);
        return new(Name + "Texture ", ZModelCombineTexMgr.GetTextureSize(isPlayer).HEAD_TEX_LEN, hasLinearDyes: false, patches);

        void Add(EAttrModelType type, uint name, int kind, int x, int y, int width, int height)
        {
            // A name without a texture configuration adds no patch, so its cells are left out of
            // the join.
            if (names.GetTextureConf(name, isPlayer, out var details, out var colors, out var dyes))
                patches.Add(new(type, kind, kind switch { Patch.Details => details, Patch.Colors => colors, _ => dyes }, x, y, width, height));
        }
    }
}
