/*
 * Helpers shared by the controllers: they tell whether a controller can still be used, pass state
 * changes on to watchers and describe the model for the log.
 */
using System.Diagnostics.CodeAnalysis;
using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

public static class AnimControllerUtil
{
    /// <summary>Also true for one whose body was destroyed.</summary>
    public static bool IsNull([NotNullWhen(false)] this IAnimController? controller) => controller is null || controller is VeltObject body && !body;

    /// <inheritdoc cref="IsNull(IAnimController?)"/>
    public static bool IsNull([NotNullWhen(false)] this IAnimHeadController? controller) => controller is null || controller is VeltObject face && !face;

    /// <summary>The body goes on, whatever becomes of those who watch it.</summary>
    internal static void Tell(this IAnimController body, List<ZControllerStateCallback> watchers, EAnimLayer layer, bool isLoopEnd, float normalizedTime, float length, string clip)
    {
        // The count is read anew in each round, so a watcher may register another one while it is
        // told; foreach would throw then.
        for (var i = 0; i < watchers.Count; i++)
            try
            {
                // The state is read for each watcher, so a later one sees what an earlier one has
                // changed.
                watchers[i](layer, isLoopEnd, normalizedTime, length, clip, body.ControllerState);
            }
            catch (Exception e)
            {
                // Caught inside the loop, so that after one watcher fails the next is still told.
                ZDebug.LogError(e, "{0} {1}", layer, body.GetModelInfo());
            }
    }

    /// <summary>Names the model in messages.</summary>
    public static string GetModelInfo(this IAnimController controller) => ZModelManager.Instance.TryGetModel(controller.ModelUuid, out var model)
        ? $"EntId={model.Host?.EntId}, AttrId={model.Host?.BaseId}, EModelID={model.GetAttr<int>(EAttrModelType.EModelID)}" : "";
}
