/*
 * Forwards scene notifications: switching, entering, loading and teleporting go to sceneSwitch,
 * scene attributes to world, and scene events to ZEventParser. Nothing is decided or kept here,
 * and messages that may be null are passed on as they are. The order in which the handlers run is
 * therefore the order of the calls.
 */
using DAraz;
using Orvex.ZGame;
using Quilmet.ZRpc;
using Zproto;

namespace Zservice;

public sealed partial class WorldNtfImpl
{
    public void NotifySwitchScene(IStubCall call, NotifySwitchSceneRequest? request)
    {
        // Logged before it is handled, here and in the handlers below, so that the message is on
        // record even if handling it throws.
        Log("[Ntf][NotifySwitchScene]NotifySwitchSceneRequest=", request);
        sceneSwitch.HandleNotifySwitchScene(request);
    }

    public void NotifySwitchSceneEnd(IStubCall call, SwitchSceneResponse? resp)
    {
        Log("[Ntf][NotifySwitchSceneEnd]SwitchSceneResponse=", resp);
        sceneSwitch.HandleNotifySwitchSceneEnd(resp);
    }

    public void EnterScene(IStubCall call, EnterSceneInfo? enterSceneInfo)
    {
        // Logs just the two ids instead of the whole message, and copes with null.
        ZDebug.LogProduct($"[Ntf][EnterScene]SceneGuid={enterSceneInfo?.SceneGuid}, ConnectGuid={enterSceneInfo?.ConnectGuid}");
        sceneSwitch.HandleEnterScene(enterSceneInfo);
    }

    public void NotifyLoadSceneEnd(IStubCall call, NotifyLoadSceneEndResponse? resp)
    {
        Log("[Ntf][NotifyLoadSceneEnd]NotifyLoadSceneEndResponse=", resp);
        sceneSwitch.HandleNotifyLoadSceneEnd(resp);
    }

    public void Teleport(IStubCall call, TeleportParams? teleportParams)
    {
        Log("[Ntf][Teleport]TeleportParams=", teleportParams);
        sceneSwitch.HandleTeleport(teleportParams);
    }

    public void SyncSceneAttrs(IStubCall call, AttrCollection? attrs) => world.ParseAttrProto(attrs);

    public void SyncSubSceneAttrs(IStubCall call, AttrCollection? attrs, bool isFirstEnter) => world.ParseVisualLayerProto(attrs, isFirstEnter);

    public void SyncSceneEvents(IStubCall call, EventDataList? evt) => ZEventParser.FireSceneEvents(evt);

    static void Log(string text, IBufferMessage? message) => ZDebug.LogProduct(text + MessageInspectBridge.GetMessageJsonString(message));
}
