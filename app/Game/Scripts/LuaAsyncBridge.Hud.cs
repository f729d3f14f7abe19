/*
 * Passes HUD switches from scripts to the IHudSwitches that Find yields, and publishes talk and
 * emotion events for entities given by uuid. Without such an object or entity a call does nothing.
 */
using Orvex.ZGame;
using Tiderun;

namespace Orvex;

partial class LuaAsyncBridge
{
    /// <summary>
    /// Looked up at each use and not kept, so callers must allow for null each time.
    /// </summary>
    static IHudSwitches? Hud => Find<IHudSwitches>();

    public static void SetHudSwitch(bool isEnabled, EHudAvailableSource source = EHudAvailableSource.EUi) => Hud?.SetHudSwitch(isEnabled, source);

    public static void RefreshHudSetting() => Hud?.RefreshLoadHudSetting(false);

    /// <summary>
    /// Only 0 switches off; 1, 2 and -1 all switch on.
    /// </summary>
    public static void SwitchHudGM(int state)
    {
        if (Hud is { } hud)
            hud.IsGmRenderEnabled = state != 0;
    }

    public static void SetHudNumberClose(bool isClose) => Hud?.SetNumberIsClose(isClose);

    public static void SetHudNumberSimple(bool isSimple) => Hud?.SetNumberIsSimple(isSimple);

    public static void SetHudCharTalk(long uuid, string? talkStr)
    {
        // Empty text publishes nothing, so it cannot be used to clear a talk. Members not named
        // here keep the values of Default.
        if (!string.IsNullOrEmpty(talkStr) && ZEntityMgr.Instance.GetEntity(uuid) is { } speaker)
            GlobalBroker.GetPublisher<OnHudTalkEvent>().Publish(OnHudTalkEvent.Default with
            {
                Target = speaker,
                TalkData = OnHudTalkData.Default with { TalkType = EHudTalkType.CharTalk, StringParam = talkStr },
            });
    }

    public static void SetHudCharEmotion(long uuid, int emoteId)
    {
        // An id of 0 stands for no emotion and is dropped.
        if (emoteId != 0 && ZEntityMgr.Instance.GetEntity(uuid) is { } actor)
            GlobalBroker.GetPublisher<OnHudCharEmote>().Publish(new(actor, emoteId));
    }
}
