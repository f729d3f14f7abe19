/*
 * Carries the light, shader, terrain, vegetation and texture streaming values of one scene detail
 * grade as plain data; listeners of SceneDetail share the one object.
 */
namespace Orvex.Utility.Quality;

[Serializable]
public sealed class QualitySceneDetail : IQualityRecord<ESceneDetailGrade>
{
    public ESceneDetailGrade grade;
    public EMultiLightQuality lightQuality;
    public EShaderQuality shaderQuality;
    /// <summary>The graphics device makes the ground. Where the processor draws, meshes of it cost less.</summary>
    public bool terrainGpu;
    public float terrainVTCenterSize, terrainVTHeightCenterSize;
    public ETerrainVTResolution terrainVTColorSize, terrainVTHeightSize;
    /// <summary>
    /// A new record starts at 1 here, while the other numbers start at 0.
    /// </summary>
    public float lodBias = 1;
    public int indirectVegetationLod;
    public ETerrainBlocks terrainBlocks;
    public EVegetationBlocks VegetationBlocks;
    public bool enableStreamingMipmap;
    public int memoryBudget, maxLevelReduction;

    ESceneDetailGrade IQualityRecord<ESceneDetailGrade>.Grade => grade;
}
