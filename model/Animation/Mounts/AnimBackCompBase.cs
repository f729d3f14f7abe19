/*
 * Picks the template address and scenode of the mount in slot EModelCMountBack; an empty or
 * missing attribute gives a null address.
 */
namespace Orvex.ZGame;

/// <summary>Wings and the like.</summary>
public abstract class AnimBackCompBase(MountTemplate template) : AnimMountCompBase(template)
{
    private protected override string? TemplateAddress => Model.GetAttr<string>(EAttrModelType.EModelCMountBack) is { Length: > 0 } back ? "animtpl/" + back : null;
    private protected override ZModelScenodeBase? Part => Model.MountComp?.GetModelScenode(EAttrModelType.EModelCMountBack);
}
