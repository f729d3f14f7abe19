using DAraz.Interface;
using DAraz.Pool.Collections;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The body of a human, joined from what it wears: single garments, half a suit, or a whole one.</summary>
public sealed class CombineComp : CombineBase, ILateUpdate
{
    static readonly EAttrModelType[] garments =
    [
        EAttrModelType.EModelClothes, EAttrModelType.EModelGloves, EAttrModelType.EModelPants, EAttrModelType.EModelShoes, EAttrModelType.EModelNeck, EAttrModelType.EModelRing,
        EAttrModelType.EModelSocks, EAttrModelType.EModelUnderWear, EAttrModelType.EModelBodyU, EAttrModelType.EModelBodyD,
    ];

    static readonly Cell[] fullLayout =
    [
        new(EAttrModelType.EModelClothes, 0, 0, 4, 4), new(EAttrModelType.EModelPants, 4, 0, 4, 4), new(EAttrModelType.EModelShoes, 2, 4, 2, 2),
        new(EAttrModelType.EModelGloves, 4, 4, 2, 2), new(EAttrModelType.EModelBodyU, 2, 6, 4, 2), new(EAttrModelType.EModelBodyD, 0, 4, 2, 4),
        new(EAttrModelType.EModelSocks, 6, 4, 2, 2), new(EAttrModelType.EModelUnderWear, 6, 6, 1, 1), new(EAttrModelType.EModelRing, 7, 7, 1, 1),
        new(EAttrModelType.EModelNeck, 6, 7, 1, 1),
    ];

    static readonly Cell[] halfLayout =
        [new(EAttrModelType.EModelHalfSuit, 0, 0, 8, 8), new(EAttrModelType.EModelRing, 7, 7, 1, 1), new(EAttrModelType.EModelNeck, 6, 7, 1, 1)];

    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;

    public ECombineType CombineCompType => (ECombineType)Model.GetAttr<int>(EAttrModelType.EModelCombineType);

    protected override IReadOnlyList<Cell>? Layout => CombineCompType switch { ECombineType.FullCombine => fullLayout, ECombineType.HalfCombine => halfLayout, _ => null };

    ZModelRenderMatBase? Material => Model.RenderComp?.Renderers[(int)EModelRenderPart.Combine];

    /// <summary>Tells bodies apart that look different.</summary>
    public uint CalHashValue()
    {
        var hash = (uint)AppliedMeshKey.GetHashCode();
        for (var type = EAttrModelType.EModelClothesColor; type <= EAttrModelType.EModelHalfSuitColor; type++)
            if (Model.GetAttr<ZList<Vector3>>(type) is { } colors)
                foreach (var color in colors)
                    hash = LookHash.Add(hash, color);
        return hash;
    }

    public void LateUpdate(float deltaTime)
    {
        if (Model.ModelGoComp is { } body)
            Material?.SetBodyMiddle(body.ChestPos);
    }

    protected override void Collect(List<Part> into, EModelLod lod)
    {
        switch (CombineCompType)
        {
            case ECombineType.FullCombine:
                foreach (var type in garments)
                    AddWorn(into, type, lod);
                break;
            case ECombineType.HalfCombine:
                AddWorn(into, EAttrModelType.EModelHalfSuit, lod);
                AddWorn(into, EAttrModelType.EModelNeck, lod);
                AddWorn(into, EAttrModelType.EModelRing, lod);
                break;
            case ECombineType.Suit:
                AddWorn(into, EAttrModelType.EModelSuit, lod);
                break;
        }
    }

    /// <summary>Nobody sees rings and necklaces from afar.</summary>
    void AddWorn(List<Part> into, EAttrModelType type, EModelLod lod)
    {
        if (type == EAttrModelType.EModelRing && lod > EModelLod.ELod1 || type == EAttrModelType.EModelNeck && lod > EModelLod.ELod2)
            return;
        AddPart(into, type, lod);
    }

    protected override ModelMeshKey MeshKeyOf(List<Part> parts) => CombineCompType switch
    {
        ECombineType.Suit => new(MeshOf(parts, EAttrModelType.EModelSuit)),
        ECombineType.HalfCombine => new(MeshOf(parts, EAttrModelType.EModelHalfSuit), MeshOf(parts, EAttrModelType.EModelRing), MeshOf(parts, EAttrModelType.EModelNeck)),
        _ => new(MeshOf(parts, EAttrModelType.EModelClothes), MeshOf(parts, EAttrModelType.EModelGloves), MeshOf(parts, EAttrModelType.EModelPants),
            MeshOf(parts, EAttrModelType.EModelShoes), MeshOf(parts, EAttrModelType.EModelNeck), MeshOf(parts, EAttrModelType.EModelRing)),
    };

    protected override ModelMeshKey TextureKeyOf(List<Part> parts, bool isPlayer)
    {
        if (parts.Count == 0)
            return default;
        var size = isPlayer ? 1u : 0;
        return CombineCompType switch
        {
            ECombineType.Suit => new(NameOf(parts, EAttrModelType.EModelSuit), size),
            ECombineType.HalfCombine => new(NameOf(parts, EAttrModelType.EModelHalfSuit), NameOf(parts, EAttrModelType.EModelNeck), NameOf(parts, EAttrModelType.EModelRing), size),
            _ => new(NameOf(parts, EAttrModelType.EModelClothes), NameOf(parts, EAttrModelType.EModelGloves), NameOf(parts, EAttrModelType.EModelPants),
                NameOf(parts, EAttrModelType.EModelShoes), NameOf(parts, EAttrModelType.EModelBodyU), size, NameOf(parts, EAttrModelType.EModelSocks),
                NameOf(parts, EAttrModelType.EModelNeck), NameOf(parts, EAttrModelType.EModelRing), NameOf(parts, EAttrModelType.EModelUnderWear), NameOf(parts, EAttrModelType.EModelBodyD)),
        };
    }

    protected override void Show(ModelMeshData mesh) => Model.ModelGoComp?.ModelScenode?.SetMesh(mesh.CombinedMesh, mesh.Bones, false);

    protected override void HideMesh() => Model.ModelGoComp?.ModelScenode?.SetMesh(null, null, false);

    protected override void Show(ModelCombineTexData textures)
    {
        for (var i = 0; i < COMBINE_TEX_COUNT; i++)
            Material?.SetTexture(ZShaderParam.Human_Tex[i], textures.CombineTex[i]);
    }

    protected override void ShowColors()
    {
        if (Material is not { } material)
            return;
        material.SetSkinColor(Model.GetAttr<Vector3>(EAttrModelType.EModelSkinColor));
        for (var group = 0; group <= EAttrModelType.EModelSocksColor - EAttrModelType.EModelClothesColor; group++)
            material.SetBodyCombineEquipColor(Model.GetAttr<ZList<Vector3>>(EAttrModelType.EModelClothesColor + group), group);
        if (CombineCompType != ECombineType.FullCombine)
            material.SetBodyCombineEquipColor(Model.GetAttr<ZList<Vector3>>(CombineCompType == ECombineType.Suit ? EAttrModelType.EModelSuitColor : EAttrModelType.EModelHalfSuitColor), 0);
    }
}
