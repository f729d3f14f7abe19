/*
 * Holds the settings of a cooldown as public fields, with no behaviour of its own. ClearAll brings
 * them back to their starting values: all 0, but one layer.
 */
using Zproto;

namespace Orvex.ZUi;

/// <summary>A cooldown as a script describes it.</summary>
public sealed class ZUICountDownData : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "CDData";
    public const string SHORT_NAME = "cdData";

    public float CDLen, Progress;
    public ESkillCDType SkillCDType;
    public ECdAttrPackType CdAttrPackType;
    public int MaxLayer = 1;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init() { }

    public void UnInit() { }

    public void ClearAll() => (CDLen, SkillCDType, CdAttrPackType, Progress, MaxLayer) = (0, 0, 0, 0, 1);
}
