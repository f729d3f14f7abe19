using System.Diagnostics.CodeAnalysis;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

public static class AnimControllerUtil
{
    /// <summary>Also true for one whose body was destroyed.</summary>
    public static bool IsNull([NotNullWhen(false)] this IAnimController? controller) => controller is null || controller is VeltObject body && !body;

    /// <inheritdoc cref="IsNull(IAnimController?)"/>
    public static bool IsNull([NotNullWhen(false)] this IAnimHeadController? controller) => controller is null || controller is VeltObject face && !face;

    /// <summary>Names the model in messages.</summary>
    public static string GetModelInfo(this IAnimController controller) => ZModelManager.Instance.TryGetModel(controller.ModelUuid, out var model)
        ? $"EntId={model.Host?.EntId}, AttrId={model.Host?.BaseId}, EModelID={model.GetAttr<int>(EAttrModelType.EModelID)}" : "";
}
