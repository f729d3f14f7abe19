namespace Halvor.Rendering;

/// <summary>What the materials of a plant call their pictures and colours, the first that one has counts, and how it is captured.</summary>
[Serializable]
public sealed class BakeSettings
{
    public string mappingAlbedo = "_BaseMap,_MainTexture", mappingNormal = "_BumpMap,_NormalMap,_AttributesMap", mappingColor = "_BaseColor", mappingEmissive = "_EmissiveMap",
        mappingEmissiveColors = "_EmissiveColor";
    /// <summary>Room round the plant, and how high the camera stands in it.</summary>
    public float sizeExt = 1.05f, sizeOff = 0.95f;
    public float normalLerp = 0.5f;
    public int maxVertexCount = 8;
    public Vector4 smoothAOAndVolumn = new(0, 1, 0, 1), norCenterAndScale = new(0.5f, 0.5f, 1, 1);
}
