/*
 * Counts how many requests want each group of content hidden, and acts only when a count leaves or
 * reaches zero. SetHidingFlags keeps the counts and calls Show, which passes the change to
 * whatever draws the group. Each hiding needs one showing with the same flags, or the count never
 * returns to zero.
 */
using System.Numerics;
using Orvex.Hud;
using Orvex.Utility;
using Orvex.ZUi;
using Weftwright.Logic;
using static Orvex.ZGame.Timeline.ContentHidingFlags;

namespace Orvex.ZGame.Timeline;

// Stories overlap: the first that hides a group takes it away, the last brings it back.
partial class CutsceneManager
{
    /// <summary>
    /// A flag that is not listed is ignored. The counters end at the bit of Zone, so a flag with a
    /// higher bit needs a longer array.
    /// </summary>
    static readonly ContentHidingFlags[] order = [Player, NPC, Monster, Character, Zone, SceneObject, UI, HUD, Weapon];

    /// <summary>How many want each group hidden, by the number of its bit.</summary>
    readonly int[] hidingFlags_ = new int[BitOperations.Log2((uint)Zone) + 1];

    /// <summary>
    /// One shared bit is enough; has need not be contained whole.
    /// </summary>
    public static bool hasHiding(ContentHidingFlags flag, ContentHidingFlags has) => (flag & has) != 0;

    public void SetHidingFlags(ContentHidingFlags hidingFlags, bool hide, CameraManager.ECameraCullingType cullingType)
    {
        foreach (var flag in order)
        {
            if (!hasHiding(hidingFlags, flag))
                continue;
            // By reference, so that the sum lands in the array and not in a copy.
            ref var count = ref hidingFlags_[BitOperations.Log2((uint)flag)];
            count += hide ? 1 : -1;
            // Two hidings and two showings count 1, 2, 1, 0: the first hides, the last shows,
            // those between do nothing.
            if (count == (hide ? 1 : 0))
                Show(flag, !hide, cullingType);
        }
    }

    static void Show(ContentHidingFlags flag, bool isShown, CameraManager.ECameraCullingType cullingType)
    {
        switch (flag)
        {
            // Without a player entity no case matches and nothing is called.
            case Player when ZEntityMgr.Instance.PlayerEnt is { } player:
                ZEntityHelper.SetModelRenderVisible(player, isShown, EVisibleSource.ECutScene);
                break;
            case NPC:
                ZEntityMgr.Instance.SetRenderVisibleByType(EntityRenderLayerHideType.Npc, isShown);
                break;
            case Monster:
                ZEntityMgr.Instance.SetRenderVisibleByType(EntityRenderLayerHideType.Monster, isShown);
                break;
            case Character:
                ZEntityMgr.Instance.SetRenderVisibleByType(EntityRenderLayerHideType.OtherPlayer, isShown);
                break;
            case Zone:
                ZEntityMgr.Instance.SetRenderVisibleByType(EntityRenderLayerHideType.Zone, isShown);
                break;
            case SceneObject:
                ShowLayers(ZLayerUtils.LAYER_MASK_SCENE_OBJECT, isShown, cullingType);
                break;
            case UI:
                // This call and the next take whether to hide, hence the negation.
                IScreens.Current?.SetLayersIgnore(UILayerVisibilityRules.CutSceneHideUILayers, !isShown, EIgnoreMaskSource.ECutScene);
                EPFlowCallLuaBridge.CustSceneHideUI(!isShown);
                break;
            case HUD:
                HudMgr.Instance.SetHudSwitch(isShown, EHudAvailableSource.ECutScene);
                break;
            case Weapon:
                ShowLayers(ZLayerUtils.LAYER_MASK_BULLET, isShown, cullingType);
                break;
        }
    }

    /// <summary>
    /// Only groups hidden by camera layers use cullingType.
    /// </summary>
    static void ShowLayers(int layers, bool isShown, CameraManager.ECameraCullingType cullingType)
    {
        if (isShown)
            CameraManager.Instance.OpenCullingMask(layers, cullingType);
        else
            CameraManager.Instance.CloseCullingMask(layers, cullingType);
    }
}
