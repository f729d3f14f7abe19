namespace Halvor.Rendering;

/// <summary>How characters look that an element has hit.</summary>
[Serializable]
public sealed class ZGlobalSkillElementSettings
{
    public const string ActiveKey = "ELEMENTACTIVE";

    public ZElementEffectData?[] ZElementEffectDatas = [];
}
