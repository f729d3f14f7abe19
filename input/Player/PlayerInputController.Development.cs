/*
 * Looks at raw keys and touches once a frame, past the actions and masks that the rest of the
 * controller uses, and does nothing in an official version. Update calls handleGM, which sends
 * names of events to the scripts and hands over to HandleShifted while the right shift is held.
 * The one state kept between frames is whether enough fingers were down.
 */
using Orvex.Core;
using Orvex.Hud;
using Orvex.ZGame;
using Quilmet.ZRpc;
using VeltEngine;
using ZResource;

namespace Orvex.ZInput;

partial class PlayerInputController
{
    const int FingersForTools = 5;

    bool hasFingersForTools_;

    /// <summary>Keys for those who work on the game. What they open belongs to the scripts.</summary>
    void handleGM()
    {
        if (GameContext.IsOfficalVersion)
            return;
        var hadFingers = hasFingersForTools_;
        hasFingersForTools_ = ZTouchManager.Instance.TouchCount >= FingersForTools;
        // Only the step up to five fingers counts: from 4 to 5 sends the event, from 5 to 6
        // doesn't, and the hand must lift before it works again.
        if (hasFingersForTools_ && !hadFingers || Input.GetKeyDown(KeyCode.F12))
            CallLuaBridge.SendEvent("ON_GMMAIN_VISIBLE");
        // Stands below the check of the fingers, which have to work without a key.
        if (!Input.AnyKeyDown)
            return;
        // Doesn't end the method, so F7 with shift switches the HUD and also sends
        // ON_GMBUTTON_VISIBLE below.
        if (Input.GetKey(KeyCode.RightShift))
            HandleShifted();
        if (Input.GetKeyDown(KeyCode.F9) && ZTransformUtility.View?.RectTransformUIRoot is { } root)
            root.Scenode.SetActive(!root.Scenode.ActiveSelf);
        Tell(KeyCode.UpArrow, "ON_GM_INPUTUP");
        Tell(KeyCode.DownArrow, "ON_GM_INPUTDOWN");
        Tell(KeyCode.Tab, "ON_GM_INPUTTAB");
        Tell(KeyCode.F7, "ON_GMBUTTON_VISIBLE");
    }

    void HandleShifted()
    {
        Tell(KeyCode.F2, "ON_GM_VISIBLE");
        // F5 is in this condition and in the next, so it cuts both channels, while F3 and F4 cut
        // one each.
        if (Input.GetKeyDown(KeyCode.F3) || Input.GetKeyDown(KeyCode.F5))
            ZRpcCtrl.Instance.Disconnect(ChannelType.Gateway, false);
        if (Input.GetKeyDown(KeyCode.F4) || Input.GetKeyDown(KeyCode.F5))
            ZRpcCtrl.Instance.Disconnect(ChannelType.World, false);
        if (Input.GetKeyDown(KeyCode.Z))
            ZRpcCtrl.Instance.SetWorldConnectionType(ConnectionType.ZUdp);
        if (Input.GetKeyDown(KeyCode.T))
            ZRpcCtrl.Instance.SetWorldConnectionType(ConnectionType.Tcp);
        if (Input.GetKeyDown(KeyCode.F6))
            ZResLoader.Instance.OnLowMemory();
        if (Input.GetKeyDown(KeyCode.F7))
            HudMgr.Instance.SetHudSwitch(!HudMgr.Instance.IsEnabled, EHudAvailableSource.EGm);
        if (Input.GetKeyDown(KeyCode.F8))
            GameContext.IsCloseLockEffect = !GameContext.IsCloseLockEffect;
    }

    static void Tell(KeyCode key, string script)
    {
        if (Input.GetKeyDown(key))
            CallLuaBridge.SendEvent(script);
    }
}
