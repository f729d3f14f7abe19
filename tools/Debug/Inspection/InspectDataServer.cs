/*
 * Sends the character's container data as JSON to all connected tools, and passes their messages
 * to one receiver. A change or a new client only sets hasChanged; LateUpdate then sends the whole
 * data once, however often the flag was set in that frame. NetServer keeps the connections and
 * calls the overrides from its Update.
 */
using DAraz;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Tiderun;
using VeltEngine;
using VeltEngine.UI.Immediate;
using Zservice.WorldNtfEvents;

namespace Orvex.ContainerTool;

/// <summary>Shows tools the data of the character, with each change; or what a window that is bound to it sends.</summary>
public sealed class InspectDataServer : NetServer
{
    /// <summary>
    /// Root is also the topic of each text, so a newer state replaces one still waiting for a slow
    /// tool.
    /// </summary>
    const string Root = "root", Tip = "inspecting ......";
    const int TipDots = 6;
    const float TipSeconds = 0.35f;

    IDisposable? subscription;
    Action<string>? messageReceiver;
    bool hasChanged;
    int tipState;
    double tipTimer;

    public InspectDataType IDT { get; set; }
    public Action<ToolConnection>? OnClientConnectedAction { get; set; }

    public void SetMessageReceiver(Action<string>? msgReceiver) => messageReceiver = msgReceiver;

    public void OnContainerDataChanged()
    {
        if (IDT != InspectDataType.Container || ConnectionCount() == 0)
            return;
        // If any link of this chain is null, an error is logged and nothing is sent. LateUpdate
        // has cleared the flag by then, so the next try needs another change or client.
        if (DIScopeManager.Instance.Resolve<ICharDataObtain>()?.GetArchive.GetDataRef() is not { } data)
        {
            ZDebug.LogError("当前玩家数据未准备好，无法查看容器内容");
            return;
        }
        SendAllMessage(Root, new ContainerItemData(Root, null, data).DeserilaizeDataToJson());
    }

    /// <summary>
    /// "??=" keeps a single subscription when the component is enabled again.
    /// </summary>
    protected override void OnEnable() =>
        subscription ??= GlobalBroker.GetSubscriber<SyncContainerDirtyDataMessageEvent>().Subscribe(_ => hasChanged = true);

    protected override void OnDestroy()
    {
        subscription?.Dispose();
        base.OnDestroy();
    }

    /// <summary>Whoever sees it knows that the game can be looked into.</summary>
    protected override void OnGui(Gui gui)
    {
        gui.Label(Tip.AsSpan(0, Tip.Length - tipState));
        if (Time.RealtimeSinceStartupDouble <= tipTimer)
            return;
        // Goes 0, 6, 5 and down to 0: the full text, then no dots, then one more each time. Seven
        // states of 0.35 seconds make a round of about 2.5 seconds.
        tipState = tipState > 0 ? tipState - 1 : TipDots;
        tipTimer = Time.RealtimeSinceStartupDouble + TipSeconds;
    }

    protected override void OnMessageArrive(string message)
    {
        ZDebug.LogInfo("OnMessageArrive:" + message);
        messageReceiver?.Invoke(message);
    }

    protected override void OnClientConnected(ToolConnection client)
    {
        OnClientConnectedAction?.Invoke(client);
        // Lets a new tool get the present state without waiting for a change; the others receive
        // it again too.
        hasChanged = true;
    }

    /// <summary>A frame may bring many changes.</summary>
    protected override void LateUpdate()
    {
        if (!hasChanged)
            return;
        // Cleared before sending, so a change reported meanwhile still counts for the next frame.
        hasChanged = false;
        OnContainerDataChanged();
    }
}
