/*
 * Holds the limits of one character detail grade as plain data, without checks of its own.
 * Listeners of CharDetail are handed the same object, so writing to a field changes it for all who
 * hold it.
 */
namespace Orvex.Utility.Quality;

/// <summary>How many characters have which detail, and how far. What shows them reads it.</summary>
[Serializable]
public sealed class QualityCharDetail : IQualityRecord<ECharDetailGrade>
{
    public ECharDetailGrade grade;
    public int modelLod0Count, modelLod1Count, modelLod2Count;
    public float modelLod0Distance, modelLod1Distance, modelLod2Distance, modelCullDistance, npcCullDistance;
    public float headLod0RelativeHeight, headLod1RelativeHeight, headLod2RelativeHeight, bodyLod0RelativeHeight, bodyLod1RelativeHeight, bodyLod2RelativeHeight;
    public int dynamicboneLodLimit, homeLod0Count, homeLod1Count, homeLod2Count;
    public float homeLod0Distance, homeLod1Distance, homeLod2Distance, homeCullDistance;

    /// <summary>
    /// Explicit, so it is reached only through the interface.
    /// </summary>
    ECharDetailGrade IQualityRecord<ECharDetailGrade>.Grade => grade;
}
