/*
 * Describes the shadows of one grade as plain data, with separate switches and values for the
 * different methods. QualityData names its row by shadowGrade, so several quality grades can share
 * one.
 */
namespace Orvex.Utility.Quality;

[Serializable]
public sealed class QualityShadow : IQualityRecord<EShadowGrade>
{
    public EShadowGrade grade;
    /// <summary>
    /// The first switch turns shadows off, the others turn something on; all are false in a new
    /// record.
    /// </summary>
    public bool disabled, supportSoftShadow, csmEnableShadow, asmEnableShadow, asmEnableMRF, asmEnableParallax, characterEnableShadow, additionalShadow;
    /// <summary>In place of the cascades.</summary>
    public bool cacheEnableShadow;
    public ECascadeResolution cacheResolution;
    public float cascadeDistance;
    public int cascadeCount;
    public ECascadeResolution cascadeResolution;
    public bool cascadeUseDiffFrameUpdate;
    public int cascadesUpdateConfig01, cascadesUpdateConfig02, cascadesUpdateConfig03, cascadesMaxUpdateCount;
    public int asmShadowSliceCount, asmTileSize, asmLargestTileDistance, asmMaxRefinement;
    public float asmDistance;
    public int asmRenderTilePerPass;
    public float characterDistance;
    public ECharacterResolution characterResolution;
    public int characterMaxLod;
    /// <summary>
    /// Set apart for each kind of character, so one grade can treat the player differently from
    /// monsters.
    /// </summary>
    public EShadowType monsterShadow, bossShadow, npcShadow, roleShadow, playerShadow;

    EShadowGrade IQualityRecord<EShadowGrade>.Grade => grade;
}
