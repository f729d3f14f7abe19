/*
 * Switches the game into a talk and back. BeginTalk and EndTalk are counterparts: quest effects,
 * entities, UI layers, HUD and input mask are each set by the one and reset by the other, under
 * the same mask source. A step added to one needs its opposite in the other.
 */
using Orvex.ZGame;
using Orvex.ZInput;
using Orvex.ZUi;

namespace Orvex;

partial class LuaAsyncBridge
{
    /// <summary>Who talks still runs on by itself.</summary>
    const ulong TalkIgnoresInput = uint.MaxValue & ~(1ul << (int)EInputMask.AutoMove);

    const long BeginTalkId = 1, EndTalkId = 2;

    /// <summary>Clears the stage for a talk: no HUD, no other players, no main screen and no steering.</summary>
    public static void BeginTalk()
    {
        Find<IQuestTracking>()?.EnableTrackEffect(false);
        ZEntityMgr.Instance.EnterTalk();
        SetIsOnlyTalkLayer(true, EIgnoreMaskSource.EUITalk);
        SetHudSwitch(false);
        // Zoom and rotation are zeroed while input still counts. Once it is ignored, no later
        // input would end a movement that is under way.
        PlayerInputController.Instance.Zoom(0);
        PlayerInputController.Instance.Rotation(Vector2.Zero);
        ZIgnoreMgr.Instance.SetInputIgnore(TalkIgnoresInput, true, EIgnoreMaskSource.EUITalk, BeginTalkId);
    }

    public static void EndTalk()
    {
        Find<IQuestTracking>()?.EnableTrackEffect(true);
        ZEntityMgr.Instance.ExitTalk();
        SetIsOnlyTalkLayer(false, EIgnoreMaskSource.EUITalk);
        SetHudSwitch(true);
        ZIgnoreMgr.Instance.SetInputIgnore(TalkIgnoresInput, false, EIgnoreMaskSource.EUITalk, EndTalkId);
    }

    public static void SetIsOnlyTalkLayer(bool isTalk, EIgnoreMaskSource src)
    {
        // Asked first so that Instance is not touched before the UI root exists; there are no
        // layers to hide then.
        if (ZUiRoot.IsCreated)
            ZUiRoot.Instance.SetLayersIgnore(UILayerVisibilityRules.TalkHideUILayers, isTalk, src);
    }
}
