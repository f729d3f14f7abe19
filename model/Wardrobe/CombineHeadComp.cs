using DAraz.Pool.Collections;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The face of a human, joined from its parts. Its textures are those of the face's shape.</summary>
public sealed class CombineHeadComp : CombineBase
{
    static readonly EAttrModelType[] features =
    [
        EAttrModelType.EModelHeadBeard, EAttrModelType.EModelHeadBrow, EAttrModelType.EModelHeadEye, EAttrModelType.EModelHeadFace,
        EAttrModelType.EModelHeadMouth, EAttrModelType.EModelHeadNose, EAttrModelType.EModelHeadEars,
    ];

    public override EModelLodCheckType LodType => EModelLodCheckType.EHead;

    protected override IReadOnlyList<Cell>? Layout => null;

    ZModelRenderMatBase? Material => Model.RenderComp?.Renderers[(int)EModelRenderPart.Face];
    ZModelScenodeBase? Head => Model.GetZModelComp<HeadComp>()?.HeadScenode;

    public uint CalHashValue()
    {
        var hash = unchecked((uint)AppliedMeshKey.GetHashCode() * 33 + (uint)AppliedTexKey.GetHashCode());
        for (var type = EAttrModelType.EModelSkinColor; type <= EAttrModelType.EModelDecalColor; type++)
            if (type is not (EAttrModelType.EModelLEyeArrColor or EAttrModelType.EModelREyeArrColor))
                hash = LookHash.Add(hash, Model.GetAttr<Vector3>(type));
        foreach (var type in (ReadOnlySpan<EAttrModelType>)[EAttrModelType.EModelLEyeArrColor, EAttrModelType.EModelREyeArrColor, EAttrModelType.EModelEarsColor,
            EAttrModelType.EModelFaceWearColor, EAttrModelType.EModelMouthWearColor])
            if (Model.GetAttr<ZList<Vector3>>(type) is { } colors)
                foreach (var color in colors)
                    hash = LookHash.Add(hash, color);
        return hash;
    }

    protected override void Collect(List<Part> into, EModelLod lod)
    {
        foreach (var type in features)
            AddPart(into, type, lod);
    }

    protected override ModelMeshKey MeshKeyOf(List<Part> parts) => new(MeshOf(parts, features[0]), MeshOf(parts, features[1]), MeshOf(parts, features[2]),
        MeshOf(parts, features[3]), MeshOf(parts, features[4]), MeshOf(parts, features[5]), MeshOf(parts, features[6]));

    protected override ModelMeshKey TextureKeyOf(List<Part> parts, bool isPlayer) => new(NameOf(parts, EAttrModelType.EModelHeadFace));

    protected override void Show(ModelMeshData mesh) => Head?.SetMesh(mesh.CombinedMesh, mesh.Bones, Head.GetTransCollectOptimize());

    protected override void HideMesh() => Head?.SetMesh(null, null, false);

    protected override void Show(ModelCombineTexData textures)
    {
        for (var i = 0; i < COMBINE_TEX_COUNT; i++)
            Material?.SetTexture(ZShaderParam.Human_Tex[i], textures.CombineTex[i]);
    }

    protected override void ShowColors() => Material?.SetFaceSkinColor(Model.GetAttr<Vector3>(EAttrModelType.EModelSkinColor));
}
